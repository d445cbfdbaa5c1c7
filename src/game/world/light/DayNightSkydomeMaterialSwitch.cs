namespace Farlane.Game;

/// <summary>The sky and the mist of one hour in one zone. The dome is painted from these colours, with stars where there are any.</summary>
public sealed class DayNightSkydomeMaterialSwitch : LookOfHour<DayNightSkydomeMaterialSwitch>
{
    const float MistStart = 80, HillsRiseAbove = 46, ClearsWithin = 6;

    static readonly Vector2 s_mistAboveClouds = new(200, 900), s_mistUnderWater = new(9, 74);

    Material? m_starlessSky, m_starrySky;

    /// <summary>Where sun or moon is seen.</summary>
    [Authored] public Vector3 DiscDirection { get; set; } = new(.2f, .3f, 1);

    [Authored] public Colour Horizon { get; set; } = Colour.Parse("#C4EEF6");
    [Authored] public Colour MiddleSky { get; set; } = Colour.Parse("#66C2F4");
    [Authored] public Colour Zenith { get; set; } = Colour.Parse("#1F6FD8");
    [Authored] public Colour Disc { get; set; } = Colour.Parse("#FFF6D8");
    [Authored] public Colour CloudLight { get; set; } = Colour.Parse("#FFFFFF");
    [Authored] public Colour CloudShade { get; set; } = Colour.Parse("#A9CDF2");
    [Authored] public float Stars { get; set; }

    /// <summary>Above the clouds the blue is deeper, the horizon is cloud and one sees far.</summary>
    internal void Show(Vector3 towardsDisc)
    {
        float height = Maths.SmoothStep(Heights.AboveClouds, Heights.AboveClouds + ClearsWithin, Heights.OfCamera);
        Vector2 mistOnRoad = new Vector2(MistStart, Heights.MistEnd) * Heights.Farsight;
        float stars = MathF.Max(Stars, .12f * height);
        SetMist(Vector2.Lerp(mistOnRoad, s_mistAboveClouds, height), Colour.Lerp(Horizon, CloudLight, .4f * height));
        Atmosphere.Sky = CameraTypeMain.SimpleSky ?? (stars > 0 ? m_starrySky : m_starlessSky);
        Shine("middleSky", Colour.Lerp(MiddleSky, Zenith, .25f * height));
        Shine("zenith", Colour.Lerp(Zenith, Colour.Black, .12f * height), HillsRiseAbove);
        Shine("discColour", Disc);
        Shine("cloudLight", CloudLight, 1);
        Shine("cloudShade", CloudShade);
        Material.Everywhere.Set("discDirection", new Vector4(towardsDisc, stars));
    }

    /// <summary>Under water its colours take the place of the sky's.</summary>
    internal void ShowThrough(WaterConfigurationSource water, Vector3 towardsDisc)
    {
        SetMist(s_mistUnderWater, Colour.Lerp(water.Deep, water.Shallow, .22f));
        Atmosphere.Sky = CameraTypeMain.SimpleSky ?? m_starlessSky;
        Shine("middleSky", water.Middle);
        Shine("zenith", water.Shallow, HillsRiseAbove);
        Shine("discColour", water.Shallow);
        Shine("cloudLight", water.Shallow);
        Shine("cloudShade", water.Middle);
        Material.Everywhere.Set("discDirection", new Vector4(towardsDisc, 0));
    }

    protected override void Wake()
    {
        m_starlessSky = Get<SkyboxConfig>()?.SkyboxMaterial ?? Assets.Find<Material>("sky");
        m_starrySky = Assets.Find<Material>("starry_sky");
    }

    protected override void Approach(DayNightSkydomeMaterialSwitch other, float share)
    {
        DiscDirection = Vector3.Lerp(DiscDirection, other.DiscDirection, share);
        Horizon = Colour.Lerp(Horizon, other.Horizon, share);
        MiddleSky = Colour.Lerp(MiddleSky, other.MiddleSky, share);
        Zenith = Colour.Lerp(Zenith, other.Zenith, share);
        Disc = Colour.Lerp(Disc, other.Disc, share);
        CloudLight = Colour.Lerp(CloudLight, other.CloudLight, share);
        CloudShade = Colour.Lerp(CloudShade, other.CloudShade, share);
        Stars = float.Lerp(Stars, other.Stars, share);
    }

    /// <param name="distances">Where it begins and where it is full.</param>
    static void SetMist(Vector2 distances, Colour colour)
    {
        Atmosphere.FogStart = distances.X;
        Atmosphere.FogEnd = distances.Y;
        Atmosphere.FogColour = colour;
    }
}
