namespace Farlane.Game;

/// <summary>Blends the light, sky and water beside it to those of the zone and the hour, which the templates below world/light hold.</summary>
public sealed class PlatformLighting : MonoSingleton<PlatformLighting>, IPreloader
{
    static readonly string[] s_hours = Enum.GetNames<DayNightController.TimeOfDay>();

    /// <summary>Whose sky it is, by the SkyDomeType of a zone.</summary>
    [Authored] List<string> m_skyDomes = [];

    Daylight m_light = null!;
    bool m_isAimed;

    public static Colour GetCurrentSunColor() => Instance.m_light.Sun;

    public static Colour GetNextSunColor() => (Instance.m_light.Target ?? Instance.m_light).Sun;

    public IEnumerator Preload()
    {
        foreach (TrackDatabase.ZoneInfo zone in TrackDatabaseAccessor.Instance.Database.Zones)
        {
            LookOf(zone.Name, default);
            LookOf(m_skyDomes[zone.SkyDomeType], default);
        }
        yield break;
    }

    protected override void Wake()
    {
        base.Wake();
        m_light = Need<Daylight>();
        EventDispatch.RegisterInterest("OnDayNightCycleUpdated", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("ResetTrackState", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterest("OnResponseRimColor", this);
    }

    protected override void Step()
    {
        if (!m_isAimed)
            Aim(DayNightController.GetCurrent());
    }

    protected override void LateStep()
    {
        if (TrackGenerator.Instance is { Exists: true } track)
            m_light.Heading = track.Transform.Rotation;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventDispatch.UnregisterAllInterest(this);
    }

    static SceneObject LookOf(string place, DayNightController.TimeOfDay hour)
    {
        SceneObject hours = Assets.Load<SceneObject>($"world/light/{place}");
        return hours.Find(s_hours[(int)hour]) ?? hours.Children[0];
    }

    /// <summary>The first look is there at once; each later one is blended to from what is shown now.</summary>
    void Aim(DayNightController.TimeOfDay hour)
    {
        if (DayNightController.Zone is not { } zone)
            return;
        SceneObject look = LookOf(zone.Name, hour), sky = LookOf(m_skyDomes[zone.SkyDomeType], hour);
        DayNightController? times = m_isAimed ? DayNightController.Instance : null;
        m_isAimed = true;
        m_light.BlendTo(look.Need<Daylight>(), times?.TimeForBlendingLighting ?? 0);
        m_light.Sky.BlendTo(sky.Need<DayNightSkydomeMaterialSwitch>(), times?.TimeForBlendingSkydome ?? 0);
        m_light.Water.BlendTo(look.Need<WaterConfigurationSource>(), times?.TimeForBlendingWater ?? 0);
        Event_OnResponseRimColor();
    }

    void Event_OnDayNightCycleUpdated(DayNightController.TimeOfDay newTimeOfDay) => Aim(newTimeOfDay);

    /// <summary>The whole world changes in one cut, and time may stand still behind the page that hides it.</summary>
    void Event_ResetTrackState()
    {
        m_isAimed = false;
        Aim(DayNightController.GetCurrent());
    }

    void Event_OnResponseRimColor()
    {
        if (m_light.Target is { } target)
            EventDispatch.GenerateEvent("OnUpdateMaterial", target.Rim);
    }
}
