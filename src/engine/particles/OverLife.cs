namespace Farlane.Engine;

/// <summary>Numbers spread evenly over a particle's life, straight lines between them.</summary>
readonly struct OverLife(params float[] values)
{
    public float At(float share)
    {
        (int key, float beyond) = Find(share, values.Length);
        return beyond > 0 ? float.Lerp(values[key], values[key + 1], beyond) : values[key];
    }

    /// <summary>The last of so many keys that a share of the life has reached, and how far it is on the way to the next.</summary>
    public static (int Key, float Beyond) Find(float share, int keys)
    {
        float place = Math.Clamp(share, 0, 1) * (keys - 1);
        return ((int)place, place - (int)place);
    }
}
