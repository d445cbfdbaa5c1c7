namespace Farlane.Game;

/// <summary>Blends the <see cref="Daylight"/> beside it to the light of the zone and the hour, which the template world/light/ZONE holds.</summary>
public sealed class PlatformLighting : MonoSingleton<PlatformLighting>, IPreloader
{
    static readonly string[] s_hours = Enum.GetNames<DayNightController.TimeOfDay>();

    [Authored] Curve m_lightingBlendCurve = Curve.Parse("(0,0,0,0) (1,1,0,0)");

    Daylight m_light = null!;
    Daylight? m_target;
    float m_blendCounter;
    float m_blended = 1;

    public static Colour GetCurrentSunColor() => Instance.m_light.Sun;

    public static Colour GetNextSunColor() => (Instance.m_target ?? Instance.m_light).Sun;

    public IEnumerator Preload()
    {
        foreach (TrackDatabase.ZoneInfo zone in TrackDatabaseAccessor.Instance.Database.Zones)
            HoursOf(zone);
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
        if (m_target is null)
            Aim(DayNightController.GetCurrent());
        if (m_blended >= 1)
            return;
        m_blendCounter += Time.Delta;
        float share = m_blendCounter / DayNightController.Instance.TimeForBlendingLighting;
        BlendTo(share < 1 ? m_lightingBlendCurve.At(share) : 1);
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

    static SceneObject HoursOf(TrackDatabase.ZoneInfo zone) => Assets.Load<SceneObject>($"world/light/{zone.Name}");

    /// <summary>The first light is there at once; each later one is blended to from what shines now.</summary>
    void Aim(DayNightController.TimeOfDay hour)
    {
        if (DayNightController.Zone is not { } zone)
            return;
        bool isFirst = m_target is null;
        SceneObject hours = HoursOf(zone);
        m_target = (hours.Find(s_hours[(int)hour]) ?? hours.Children[0]).Need<Daylight>();
        (m_blendCounter, m_blended) = (0, 0);
        if (isFirst)
            BlendTo(1);
        Event_OnResponseRimColor();
    }

    void BlendTo(float blended)
    {
        m_light.Approach(m_target!, (blended - m_blended) / (1 - m_blended));
        m_blended = blended;
    }

    void Event_OnDayNightCycleUpdated(DayNightController.TimeOfDay newTimeOfDay) => Aim(newTimeOfDay);

    /// <summary>The whole world changes in one cut, and time may stand still behind the page that hides it.</summary>
    void Event_ResetTrackState()
    {
        m_target = null;
        Aim(DayNightController.GetCurrent());
    }

    void Event_OnResponseRimColor()
    {
        if (m_target is not null)
            EventDispatch.GenerateEvent("OnUpdateMaterial", m_target.Rim);
    }
}
