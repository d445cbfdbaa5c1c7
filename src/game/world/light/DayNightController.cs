namespace Farlane.Game;

/// <summary>
/// Says which zone the world shows and at what time of day. Each spring moves the time on, each new run begins at day unless its live
/// event says otherwise; sky, light, water and horizon hear of it by "OnDayNightCycleUpdated".
/// </summary>
public sealed class DayNightController : MonoSingleton<DayNightController>
{
    const int Times = 4, None = -1;
    const string RootName = "dayNightCycle";

    TimeOfDay m_currentTimeOfDay;
    TimeOfDay? m_forcedNextTimeOfDay;
    int m_forcedTimeOfDayIndex = None;
    int m_nextZone = None;
    bool m_featureEnabled = true;
    bool m_firstBoot = true;

    public enum TimeOfDay
    {
        day,
        sunset,
        night,
        sunrise,
    }

    /// <summary>Seconds.</summary>
    [Authored] public float TimeForBlendingLighting { get; set; } = 2;
    [Authored] public float TimeForBlendingSkydome { get; set; } = 2;
    [Authored] public float TimeForBlendingWater { get; set; } = 2;

    /// <summary>Where the last spring leads, else the zone that runs begin in. Null without a track.</summary>
    public static TrackDatabase.ZoneInfo? Zone
    {
        get
        {
            if (TrackGenerator.Instance is not { Exists: true } track)
                return null;
            return track.Database.Zones[Instance is { Exists: true, m_nextZone: not None and var next } ? next : track.GenerationParams.FirstZoneIndex];
        }
    }

    public static TimeOfDay GetCurrent() => Instance.Exists ? Instance.m_currentTimeOfDay : TimeOfDay.day;

    /// <summary>For the next spring only, whatever its zone allows.</summary>
    public void ForceNextTimeOfDay(TimeOfDay timeOfDay) => m_forcedNextTimeOfDay = timeOfDay;

    public void ResetTimeOfDay()
    {
        // Asked while the track is built: only one for a run of the event itself may begin at its hour, and only when no hour is forced.
        bool isForEvent = m_forcedTimeOfDayIndex == None && FestiveEventManager.FestiveEventNeedsToRefreshTrack();
        TimeOfDay? ofEvent = isForEvent ? FestiveEventManager.GetFestiveEvent()!.m_firstTimeOfDay : null;
        UpdateTimeOfDay(ofEvent ?? (TimeOfDay)m_forcedTimeOfDayIndex);
    }

    public void ProgressTimeOfDay() => UpdateTimeOfDay(After(m_currentTimeOfDay));

    /// <summary>After a spring the zone has its say. What is no time of day becomes day.</summary>
    public void UpdateTimeOfDay(TimeOfDay wanted)
    {
        if (m_nextZone != None)
            (wanted, m_forcedNextTimeOfDay) = (m_forcedNextTimeOfDay ?? FirstAllowed(wanted), null);
        m_currentTimeOfDay = (uint)wanted < Times ? wanted : TimeOfDay.day;
        BroadcastTimeOfDay();
    }

    public void BroadcastTimeOfDay() => EventDispatch.GenerateEvent("OnDayNightCycleUpdated", m_currentTimeOfDay);

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("FeatureStateReady", this);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this);
        EventDispatch.RegisterInterest("ResetTrackState", this);
        EventDispatch.RegisterInterest("AgeConfirmed", this);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventDispatch.UnregisterAllInterest(this);
    }

    static TimeOfDay After(TimeOfDay time) => (TimeOfDay)(((int)time + 1) % Times);

    static TimeOfDay FirstAllowed(TimeOfDay from)
    {
        for (int tries = 0; tries < Times; tries++, from = After(from))
            if (Zone is not { } zone || (zone.AllowedTimesOfDay >> (int)from & 1) != 0)
                return from;
        return TimeOfDay.day;
    }

    void Event_FeatureStateReady()
    {
        if (!FeatureState.Valid)
            return;
        m_featureEnabled = FeatureState.GetBoolWithDefault(m_featureEnabled, RootName, "enabled");
        if (!m_featureEnabled)
            return;
        m_forcedTimeOfDayIndex = FeatureState.GetIntWithDefault(m_forcedTimeOfDayIndex, RootName, "forcedTimeOfDay");
        if (m_forcedTimeOfDayIndex != None)
            ResetTimeOfDay();
    }

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request)
    {
        m_nextZone = request.Destination;
        ProgressTimeOfDay();
    }

    /// <summary>Neither the zone in which the last run ended nor the night of a boss that it never met reaches into the next.</summary>
    void Event_ResetTrackState()
    {
        bool hasSprung = m_nextZone != None;
        (m_nextZone, m_forcedNextTimeOfDay) = (None, null);
        if (!m_firstBoot || hasSprung)
            ResetTimeOfDay();
    }

    void Event_AgeConfirmed()
    {
        if (!m_firstBoot)
            return;
        m_firstBoot = false;
        ResetTimeOfDay();
    }
}
