namespace Farlane.Game;

/// <summary>
/// Everything that light does at one hour in one zone; left alone it is a clear day. The one that is awake lights the world, those
/// in the templates below world/light are what it is blended to. Colours are picked colours.
/// </summary>
public sealed partial class Daylight : Component
{
    /// <summary>Towards the key light. It comes over the runner's shoulder, whatever the disc in the sky does: walls must be lit from our side.</summary>
    [Authored] public Vector3 SunDirection { get; set; } = new(-.50f, .68f, -.54f);

    /// <summary>Where sun or moon is seen.</summary>
    [Authored] public Vector3 DiscDirection { get; set; } = new(.27f, .50f, 1);

    [Authored] public Colour Sun { get; set; } = Colour.Parse("#FFF0D0");
    [Authored] public Colour SkyLight { get; set; } = Colour.Parse("#A6C2F2");
    [Authored] public Colour GroundLight { get; set; } = Colour.Parse("#94909E");
    [Authored] public Colour Fill { get; set; } = Colour.Parse("#7A78B0");
    [Authored] public Colour Rim { get; set; } = Colour.Parse("#CFE8FF");
    [Authored] public Colour Horizon { get; set; } = Colour.Parse("#C4EEF6");
    [Authored] public Colour MiddleSky { get; set; } = Colour.Parse("#66C2F4");
    [Authored] public Colour Zenith { get; set; } = Colour.Parse("#1F6FD8");
    [Authored] public Colour Disc { get; set; } = Colour.Parse("#FFF6D8");
    [Authored] public Colour CloudLight { get; set; } = Colour.Parse("#FFFFFF");
    [Authored] public Colour CloudShade { get; set; } = Colour.Parse("#A9CDF2");
    [Authored] public Colour WaterDeep { get; set; } = Colour.Parse("#1B7FB4");
    [Authored] public Colour WaterShallow { get; set; } = Colour.Parse("#6FE0D6");

    [Authored] public float SunStrength { get; set; } = .92f;
    [Authored] public float ShadowDepth { get; set; } = .8f;
    [Authored] public float Stars { get; set; }

    /// <summary>Light that characters carry with them, so that the runner stays the brightest thing at night.</summary>
    [Authored] public float OwnLight { get; set; } = .06f;

    /// <summary>How brightly the lamps by the road burn, 0 to 1.</summary>
    [Authored] public float Lamps { get; set; }

    /// <summary>How much of the reef shows through the water when one looks down, 0 to 1.</summary>
    [Authored] public float Clarity { get; set; }

    /// <summary>Goes a share of the way to another light.</summary>
    public void Approach(Daylight other, float share)
    {
        SunDirection = Vector3.Lerp(SunDirection, other.SunDirection, share);
        DiscDirection = Vector3.Lerp(DiscDirection, other.DiscDirection, share);
        Sun = Colour.Lerp(Sun, other.Sun, share);
        SkyLight = Colour.Lerp(SkyLight, other.SkyLight, share);
        GroundLight = Colour.Lerp(GroundLight, other.GroundLight, share);
        Fill = Colour.Lerp(Fill, other.Fill, share);
        Rim = Colour.Lerp(Rim, other.Rim, share);
        Horizon = Colour.Lerp(Horizon, other.Horizon, share);
        MiddleSky = Colour.Lerp(MiddleSky, other.MiddleSky, share);
        Zenith = Colour.Lerp(Zenith, other.Zenith, share);
        Disc = Colour.Lerp(Disc, other.Disc, share);
        CloudLight = Colour.Lerp(CloudLight, other.CloudLight, share);
        CloudShade = Colour.Lerp(CloudShade, other.CloudShade, share);
        WaterDeep = Colour.Lerp(WaterDeep, other.WaterDeep, share);
        WaterShallow = Colour.Lerp(WaterShallow, other.WaterShallow, share);
        SunStrength = float.Lerp(SunStrength, other.SunStrength, share);
        ShadowDepth = float.Lerp(ShadowDepth, other.ShadowDepth, share);
        Stars = float.Lerp(Stars, other.Stars, share);
        OwnLight = float.Lerp(OwnLight, other.OwnLight, share);
        Lamps = float.Lerp(Lamps, other.Lamps, share);
        Clarity = float.Lerp(Clarity, other.Clarity, share);
    }
}
