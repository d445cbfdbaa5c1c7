namespace Farlane.Game;

/// <summary>The water's colours at one hour in one zone.</summary>
public sealed class WaterConfigurationSource : LookOfHour<WaterConfigurationSource>
{
    [Authored] public Colour Deep { get; set; } = Colour.Parse("#1B7FB4");
    [Authored] public Colour Shallow { get; set; } = Colour.Parse("#6FE0D6");

    /// <summary>How much of the reef shows through the water when one looks down, 0 to 1.</summary>
    [Authored] public float Clarity { get; set; }

    public Colour Middle => Colour.Lerp(Deep, Shallow, .5f);

    internal void Show()
    {
        Shine("waterDeep", Deep);
        Shine("waterShallow", Shallow, Clarity);
    }

    protected override void Approach(WaterConfigurationSource other, float share)
    {
        Deep = Colour.Lerp(Deep, other.Deep, share);
        Shallow = Colour.Lerp(Shallow, other.Shallow, share);
        Clarity = float.Lerp(Clarity, other.Clarity, share);
    }
}
