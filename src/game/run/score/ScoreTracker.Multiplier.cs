namespace Farlane.Game;

// The multiplier: the player's level, times the sum of the double score and the bonus that the server gives a zone.
public sealed partial class ScoreTracker
{
    const string EventsRoot = "events";

    [Authored] ScoreCategory m_multiplierEffects = ScoreCategory.All;

    uint m_baseMultiplier = 1, m_runMultiplier = 1, m_pickupMultiplier = 1, m_currentMultiplier = 1;
    int m_currentZone;

    /// <summary>By zone. The server's values stand still in a run, so they are asked for once at its start.</summary>
    int[] m_eventBonuses = [];

    /// <summary>The sources of points that the multiplier may apply to.</summary>
    [Flags]
    public enum ScoreCategory { None = 0, Enemy = 1, Combo = 2, Distance = 4, Streak = 8, All = 15 }

    public static uint BaseMultiplier
    {
        get
        {
            Instance.ValidateBaseMultiplier();
            return Instance.m_baseMultiplier;
        }
    }

    /// <summary>Holds until the base multiplier is read the next time.</summary>
    public static uint DebugSetBaseMultiplier { set => Instance.m_baseMultiplier = value; }

    /// <summary>The base multiplier with which the run began.</summary>
    public static uint RunMultiplier => Instance.m_runMultiplier;
    public static uint CurrentMultiplier => Instance.m_currentMultiplier;

    /// <summary>2 while the double score runs.</summary>
    public static uint DashMultiplier => Instance.m_pickupMultiplier;
    public static uint NextMultiplier => Instance.m_baseMultiplier + 1;
    public static int MaxMultiplier => MissionTracker.GetMaxMultiplier();
    public static bool IsAtMaxMultiplier => BaseMultiplier >= MaxMultiplier;
    public static int EventBonusMultiplier => Instance.m_eventBonuses.ElementAtOrDefault(Instance.m_currentZone);

    public uint GetMultiplier(ScoreCategory component) => (m_multiplierEffects & component) == component ? m_currentMultiplier : 1;

    public void ValidateBaseMultiplier() => m_baseMultiplier = (uint)Math.Clamp(XpSystem.GetCurrentLevel(), 1, MaxMultiplier);

    public void UpdateMultiplier()
    {
        m_currentMultiplier = BaseMultiplier * (m_pickupMultiplier + (uint)EventBonusMultiplier);
        EventDispatch.GenerateEvent("MultiplierUpdate", m_currentMultiplier != m_baseMultiplier);
        PlayerStats.UpdateMultiplier(m_currentMultiplier);
    }

    static int EventBonusOf(TrackDatabase.ZoneInfo zone)
    {
        if (!FeatureState.GetBoolWithDefault(false, EventsRoot, $"{zone.Name}event"))
            return 0;
        return Math.Max(FeatureState.GetIntWithDefault(0, EventsRoot, $"{zone.Name}eventbonus"), 0);
    }

    int Multiplied(double points, ScoreCategory source) => int.CreateSaturating(points * GetMultiplier(source));

    void ResetMultiplier()
    {
        m_eventBonuses = [.. TrackGenerator.Instance.Database.Zones.Select(EventBonusOf)];
        m_currentZone = TrackGenerator.Instance.GenerationParams.FirstZoneIndex;
        m_runMultiplier = BaseMultiplier;
        SetPickupMultiplier(1);
    }

    void SetPickupMultiplier(uint multiplier)
    {
        m_pickupMultiplier = multiplier;
        UpdateMultiplier();
    }

    void Event_OnX2PickupActivated() => SetPickupMultiplier(2);

    void Event_OnX2PickupDeactivated() => SetPickupMultiplier(1);

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request)
    {
        m_currentZone = request.Destination;
        UpdateMultiplier();
    }

    void Event_UpdateTrackMultiplier() => UpdateMultiplier();

    void Event_HeadStartActivated(bool isSuper)
    {
        if (isSuper)
            UpdateMultiplier();
    }

    void Event_HeadStartFinished() => Event_HeadStartActivated(HeadstartMonitor.Instance.isSuperHeadstart());

    void Event_OnMissionSetComplete() => ValidateBaseMultiplier();

    void Event_OnMissionDataLoaded() => m_currentMultiplier = BaseMultiplier;
}
