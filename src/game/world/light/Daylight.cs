namespace Farlane.Game;

/// <summary>The light of one hour in one zone; left alone it is a clear day. It also has the sky and the water beside it shown.</summary>
public sealed class Daylight : LookOfHour<Daylight>
{
    /// <summary>More than on the road: up there the runner stands against bright clouds.</summary>
    const float OwnLightInFlight = .42f;

    /// <summary>In a loop the sun is soon behind the road, and he would be brown on brown.</summary>
    const float OwnLightUpsideDown = .4f, UprightTo = .97f, UpsideDownFrom = .6f;

    static readonly List<Daylight> s_shining = [];
    static readonly Vector3 s_fillDirection = new(.8f, .15f, -.5f);

    Light m_sun = null!;

    /// <summary>The one that lights the world; of several the last that was enabled.</summary>
    public static Daylight? Current => s_shining.Count > 0 ? s_shining[^1] : null;

    /// <summary>Weak machines have only the sun.</summary>
    public static bool HasAllLights => !FeatureSupport.IsLowEndDevice();

    /// <summary>Towards the key light. It comes over the runner's shoulder, whatever the disc in the sky does: walls must be lit from our side.</summary>
    [Authored] public Vector3 SunDirection { get; set; } = new(-.50f, .68f, -.54f);

    [Authored] public Colour Sun { get; set; } = Colour.Parse("#FFF0D0");
    [Authored] public Colour SkyLight { get; set; } = Colour.Parse("#A6C2F2");
    [Authored] public Colour GroundLight { get; set; } = Colour.Parse("#94909E");

    /// <summary>The even light of weak machines, in place of those from above and below, the fill light and the lamps.</summary>
    [Authored] public Colour LowSpecAmbient { get; set; } = Colour.Parse("#A8B8E2");

    [Authored] public Colour Fill { get; set; } = Colour.Parse("#7A78B0");
    [Authored] public Colour Rim { get; set; } = Colour.Parse("#CFE8FF");
    [Authored] public float SunStrength { get; set; } = .92f;
    [Authored] public float ShadowDepth { get; set; } = .8f;

    /// <summary>Light that couriers and enemies carry with them, so that the runner stays the brightest thing at night.</summary>
    [Authored] public float OwnLight { get; set; } = .06f;

    /// <summary>How brightly the lamps by the road burn, 0 to 1.</summary>
    [Authored] public float Lamps { get; set; }

    /// <summary>The way the road leads. Sun and moon keep their place beside it.</summary>
    public Quaternion Heading { get; set; } = Quaternion.Identity;

    public DayNightSkydomeMaterialSwitch Sky { get; private set; } = null!;
    public WaterConfigurationSource Water { get; private set; } = null!;

    protected override void Wake()
    {
        m_sun = new SceneObject("Sun", Object).Add<Light>();
        Sky = Get<DayNightSkydomeMaterialSwitch>() ?? Object.Add<DayNightSkydomeMaterialSwitch>();
        Water = Get<WaterConfigurationSource>() ?? Object.Add<WaterConfigurationSource>();
    }

    protected override void OnEnabled() => s_shining.Add(this);

    protected override void LateStep()
    {
        m_sun.Enabled = Current == this;
        if (Current != this)
            return;
        PlaceSun();
        Shine("fillColour", HasAllLights ? Fill : Colour.Black);
        Shine("rimColour", Rim, OwnLight + OwnLightInFlight * Heights.ShareOfFlight + OwnLightUpsideDown * ShareOfLoop());
        Water.Show();
        if (SceneryToggles.ShowsBelow)
            ShineUnderWater();
        else
            ShineInAir();
    }

    protected override void OnDisabled()
    {
        s_shining.Remove(this);
        m_sun.Enabled = false;
    }

    protected override void Approach(Daylight other, float share)
    {
        SunDirection = Vector3.Lerp(SunDirection, other.SunDirection, share);
        Sun = Colour.Lerp(Sun, other.Sun, share);
        SkyLight = Colour.Lerp(SkyLight, other.SkyLight, share);
        GroundLight = Colour.Lerp(GroundLight, other.GroundLight, share);
        LowSpecAmbient = Colour.Lerp(LowSpecAmbient, other.LowSpecAmbient, share);
        Fill = Colour.Lerp(Fill, other.Fill, share);
        Rim = Colour.Lerp(Rim, other.Rim, share);
        SunStrength = float.Lerp(SunStrength, other.SunStrength, share);
        ShadowDepth = float.Lerp(ShadowDepth, other.ShadowDepth, share);
        OwnLight = float.Lerp(OwnLight, other.OwnLight, share);
        Lamps = float.Lerp(Lamps, other.Lamps, share);
    }

    static float ShareOfLoop() => Kestro.Tracker is { } runner ? 1 - Maths.SmoothStep(UpsideDownFrom, UprightTo, runner.Transform.Up.Y) : 0;

    /// <summary>Where the camera looks back at the runner, the sun goes round with it.</summary>
    void PlaceSun()
    {
        float ahead = Camera.Main is { } camera ? Vector3.Dot(camera.Transform.Forward, Along(Vector3.UnitZ)) : 1;
        float side = 2 * Maths.SmoothStep(-.7f, .1f, ahead) - 1;
        Vector3 towardsSun = SunDirection * new Vector3(side, 1, side);
        m_sun.Transform.Rotation = Maths.LookRotation(-Along(towardsSun), Vector3.UnitY);
        m_sun.Colour = Sun;
        m_sun.Strength = SunStrength;
        Material.Everywhere.Set("fillDirection", new Vector4(Along(s_fillDirection), 0));
    }

    void ShineInAir()
    {
        Atmosphere.SkyLight = HasAllLights ? SkyLight : LowSpecAmbient;
        Atmosphere.GroundLight = HasAllLights ? GroundLight : LowSpecAmbient;
        Material.Everywhere.Set("shadowDepth", ShadowDepth);
        Sky.Show(Along(Sky.DiscDirection));
    }

    void ShineUnderWater()
    {
        Atmosphere.SkyLight = Colour.Lerp(Water.Shallow, Colour.White, .35f);
        Atmosphere.GroundLight = Water.Middle;
        m_sun.Colour = Colour.Lerp(Sun, Water.Shallow, .4f);
        Material.Everywhere.Set("shadowDepth", 0);
        Sky.ShowThrough(Water, Along(Sky.DiscDirection));
    }

    Vector3 Along(Vector3 direction) => Vector3.Transform(Vector3.Normalize(direction), Heading);
}
