namespace Farlane.Engine;

/// <summary>
/// What a clip does to the object of one name, counted from its rest. Keys are spread evenly from the clip's start to its end;
/// a single key holds throughout, and what has none is left alone.
/// </summary>
public sealed record ClipTrack(string Part, Quaternion[] Turns, Vector3[] Moves, Vector3[] Sizes)
{
    /// <summary>The name by which a track means the playing object itself.</summary>
    public const string Self = "self";

    internal Posture At(float share) => new(TurnAt(share), At(Moves, share, Vector3.Zero), At(Sizes, share, Vector3.One));

    Quaternion TurnAt(float share)
    {
        if (Turns.Length < 2)
            return Turns.Length == 0 ? Quaternion.Identity : Turns[0];
        (int key, float beyond) = Locate(Turns.Length, share);
        return Posture.Mix(Turns[key], Turns[key + 1], beyond);
    }

    static Vector3 At(Vector3[] keys, float share, Vector3 rest)
    {
        if (keys.Length < 2)
            return keys.Length == 0 ? rest : keys[0];
        (int key, float beyond) = Locate(keys.Length, share);
        return Vector3.Lerp(keys[key], keys[key + 1], beyond);
    }

    static (int Key, float Beyond) Locate(int keys, float share)
    {
        float at = share * (keys - 1);
        int key = Math.Min((int)at, keys - 2);
        return (key, at - key);
    }
}
