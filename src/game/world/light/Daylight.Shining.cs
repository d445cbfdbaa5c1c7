namespace Farlane.Game;

// Handing the light to the shaders, as it looks from where the camera is: on the road, under water or above the clouds.
public sealed partial class Daylight
{
    const float MistStart = 80, HillsRiseAbove = 46, ClearsWithin = 6;

    static readonly List<Daylight> s_shining = [];
    static readonly Vector3 s_fillDirection = new(.8f, .15f, -.5f);
    static readonly Vector2 s_mistAboveClouds = new(200, 900), s_mistUnderWater = new(9, 74);

    Light m_sun = null!;
    Material? m_sky, m_starrySky;

    /// <summary>The one that lights the world; of several the last that was enabled.</summary>
    public static Daylight? Current => s_shining.Count > 0 ? s_shining[^1] : null;

    /// <summary>The way the road leads. Sun and moon keep their place beside it.</summary>
    public Quaternion Heading { get; set; } = Quaternion.Identity;

    protected override void Wake()
    {
        m_sun = new SceneObject("Sun", Object).Add<Light>();
        (m_sky, m_starrySky) = (Assets.Find<Material>("sky"), Assets.Find<Material>("starry_sky"));
    }

    protected override void OnEnabled() => s_shining.Add(this);

    protected override void LateStep()
    {
        m_sun.Enabled = Current == this;
        if (Current != this)
            return;
        PlaceSun();
        Shine("fillColour", Fill);
        Shine("rimColour", Rim, OwnLight);
        Shine("waterDeep", WaterDeep);
        Shine("waterShallow", WaterShallow, Clarity);
        if (Heights.IsCameraUnderWater)
            ShineUnderWater();
        else
            ShineInAir(Maths.SmoothStep(Heights.AboveClouds, Heights.AboveClouds + ClearsWithin, Heights.OfCamera));
    }

    protected override void OnDisabled()
    {
        s_shining.Remove(this);
        m_sun.Enabled = false;
    }

    static void Shine(string name, Colour picked, float beside = 0) => Material.Everywhere.Set(name, (Vector4)(picked * picked) with { W = beside });

    /// <summary>Where the camera looks back at the runner, the sun goes round with it.</summary>
    void PlaceSun()
    {
        float ahead = Camera.Main is { } camera ? Vector3.Dot(camera.Transform.Forward, Vector3.Transform(Vector3.UnitZ, Heading)) : 1;
        Vector3 towardsSun = SunDirection with { Z = SunDirection.Z * (2 * Maths.SmoothStep(-.8f, .1f, ahead) - 1) };
        m_sun.Transform.Rotation = Maths.LookRotation(-Along(towardsSun), Vector3.UnitY);
        (m_sun.Colour, m_sun.Strength) = (Sun, SunStrength);
        Material.Everywhere.Set("fillDirection", new Vector4(Along(s_fillDirection), 0));
    }

    /// <summary>Above the clouds the blue is deeper, the horizon is cloud and one sees far.</summary>
    void ShineInAir(float height)
    {
        Vector2 mist = Vector2.Lerp(new Vector2(MistStart, Heights.MistEnd) * Heights.Farsight, s_mistAboveClouds, height);
        float stars = MathF.Max(Stars, .12f * height);
        (Atmosphere.FogStart, Atmosphere.FogEnd, Atmosphere.FogColour) = (mist.X, mist.Y, Colour.Lerp(Horizon, CloudLight, .4f * height));
        (Atmosphere.SkyLight, Atmosphere.GroundLight, Atmosphere.Sky) = (SkyLight, GroundLight, stars > 0 ? m_starrySky : m_sky);
        Shine("middleSky", Colour.Lerp(MiddleSky, Zenith, .25f * height));
        Shine("zenith", Colour.Lerp(Zenith, Colour.Black, .12f * height), HillsRiseAbove);
        Shine("discColour", Disc);
        Shine("cloudLight", CloudLight, 1);
        Shine("cloudShade", CloudShade);
        Material.Everywhere.Set("discDirection", new Vector4(Along(DiscDirection), stars));
        Material.Everywhere.Set("shadowDepth", ShadowDepth);
    }

    /// <summary>The water's own colours take the place of the sky.</summary>
    void ShineUnderWater()
    {
        Colour middle = Colour.Lerp(WaterDeep, WaterShallow, .5f);
        (Atmosphere.FogStart, Atmosphere.FogEnd, Atmosphere.FogColour) = (s_mistUnderWater.X, s_mistUnderWater.Y, Colour.Lerp(WaterDeep, WaterShallow, .22f));
        (Atmosphere.SkyLight, Atmosphere.GroundLight, Atmosphere.Sky) = (Colour.Lerp(WaterShallow, Colour.White, .35f), middle, m_sky);
        m_sun.Colour = Colour.Lerp(Sun, WaterShallow, .4f);
        Shine("middleSky", middle);
        Shine("zenith", WaterShallow, HillsRiseAbove);
        Shine("discColour", WaterShallow);
        Shine("cloudLight", WaterShallow);
        Shine("cloudShade", middle);
        Material.Everywhere.Set("discDirection", new Vector4(Along(DiscDirection), 0));
        Material.Everywhere.Set("shadowDepth", 0);
    }

    Vector3 Along(Vector3 direction) => Vector3.Transform(Vector3.Normalize(direction), Heading);
}
