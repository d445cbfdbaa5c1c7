using static Farlane.Game.AchievementsManager.Types;
using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.LongStatNames;
using static Farlane.Game.PlayerStats.StatNames;
using State = Farlane.Game.AchievementTracker.Achievement.State;
using Types = Farlane.Game.AchievementsManager.Types;

namespace Farlane.Game;

/// <summary>Turns the player's statistics into the progress of achievements. Each follows one statistic, over a lifetime or one run.</summary>
public sealed class AchievementTracker : Component
{
    /// <summary>Percent.</summary>
    public const float Earned = 100;

    /// <summary>Distances are compared in tenths of a millimetre.</summary>
    const int toFloatDivision = 10_000;
    const float SecondsBetweenChecks = 2;

    /// <summary>What the player has done; the other flags come with the table.</summary>
    const State Progress = State.Completed | State.Pending;

    static readonly Types[] s_earnedInMenus = [HalcyraMember, PowerOverload, ActionPacked, OnARoll, MissionMaster];

    static readonly Types[] s_forOneRun =
    [
        SkyIsTheLimit, Ringmaster, SuperKestro, HotHeels, EasyTarget, Trailblazer, MilesPerHour, OnlyForTheBrave, SilverStreak,
    ];

    Achievement[] m_achievements = [];
    double m_nextCheckTime;

    /// <summary>One row for each type, in their order.</summary>
    public static IReadOnlyList<TableRecord> ReadTable()
    {
        TableSection table = Table.Read("achievements")["achievements"];
        return table.Rows.Select(row => row.Get<Types>("type")).SequenceEqual(Enum.GetValues<Types>())
            ? table.Rows
            : throw table.Error("each achievement needs one row, in the order of their types");
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, "OnFacebookLogin", "OnHalcyraMemberAchievementRewardRequest", "OnGameDataSaveRequest");

        // After the statistics have heard of it.
        foreach (string moment in (string[])["OnNewGameStarted", "OnGameFinished", "PowerUpLeveledUp"])
            EventDispatch.RegisterInterest(moment, this, EventDispatch.Priority.Lowest);
        LoadEvent.RegisterInterest(this);
        m_achievements = [.. ReadTable().Select(CreateAchievement)];
    }

    protected override void Step()
    {
        if (Time.RealNow < m_nextCheckTime || !PropertyStore.IsSaveGameLoaded())
            return;
        m_nextCheckTime = Time.RealNow + SecondsBetweenChecks;
        if (GameState.GetMode() != GameState.Mode.Menu)
        {
            CheckAllAchievements(ignoreComplete: true);
            return;
        }
        foreach (Types type in s_earnedInMenus)
            if (!m_achievements[(int)type].Has(State.Completed))
                CheckAchievement(m_achievements[(int)type]);
    }

    protected override void OnAppPaused(bool isPaused)
    {
        if (!isPaused && PropertyStore.IsSaveGameLoaded())
            CheckAllAchievements(ignoreComplete: false);
    }

    public void CheckAllAchievements(bool ignoreComplete)
    {
        foreach (Achievement achievement in m_achievements)
            if (!ignoreComplete || !achievement.Has(State.Completed))
                CheckAchievement(achievement);
    }

    public void RewardHalcyraMemberAchievement() => Report(m_achievements[(int)HalcyraMember], Earned);

    /// <summary>An earned one is reported at every check, until the games service has confirmed it.</summary>
    static void CheckAchievement(Achievement achievement)
    {
        if (!achievement.Has(State.ValidOnPlatform))
            return;
        if (!achievement.Has(State.Pending))
        {
            achievement.m_amountCurrent = achievement.Statistic.Read();
            if (achievement.m_amountCurrent >= achievement.m_amountTarget)
                achievement.m_state |= State.Pending;
        }
        if (achievement.Has(State.Pending))
            Report(achievement, Earned);
    }

    static void CheckAndReportProgress(Achievement achievement)
    {
        CheckAchievement(achievement);
        float gained = achievement.m_amountCurrent - achievement.m_amountStart;
        if (!achievement.Has(State.Pending))
            Report(achievement, gained / (achievement.m_amountTarget - achievement.m_amountStart) * Earned);
    }

    static void Report(Achievement achievement, float progress) => Community.Instance?.TryAwardAchievement(achievement.m_id, progress, achievement);

    static void SetTarget(Achievement achievement)
    {
        achievement.m_amountStart = achievement.Statistic.Read();
        achievement.m_amountCurrent = achievement.m_amountStart;
        achievement.m_amountTarget = achievement.m_amountStart + achievement.m_amountNeeded * achievement.Statistic.Scale;
    }

    static string KeyOf(Achievement achievement) => $"AchievementState_{achievement.m_id}";

    static Statistic StatisticOf(Types type) => type switch
    {
        KestroRampage or SuperKestro or HotHeels or Types.WarmUp or MarathonMan or ItsNoSprint => Follow(DistanceRun_Total),
        RingHoarder or Ringmaster or EasyTarget => Follow(RingsCollected_Total),
        MissionMaster or OnARoll or ActionPacked => Follow(GreaterMissionCompleted),
        SkyIsTheLimit or OnlyForTheBrave => Follow(Score),
        HelpingHand or FullyLoaded => Follow(BoostersUsed_Total),
        PowerOverload => Follow(MaxedPowerUpsOnAnyCharacter_Max),
        GorvathOnTheMove => Follow(DistanceAsGorvath_Total),
        CaChing => Follow(RingsAsTamsel_Total),
        HalcyraMember => Follow(RegisteredFacebook),
        GoldFish => Follow(GoldenSkorrinsKilled_Total),
        ItAintOver => Follow(Score_BoosterEndRunBonus_Total),
        Springtime => Follow(BoosterSpringSprings_Total),
        ThatWasCool => Follow(Score_BoosterEnemyCombos_Total),
        Streaker => Follow(Score_BoosterRingStreaks_Total),
        KillTheLight => Follow(DistanceAsKovrin_Total),
        ChasingShadows => Follow(ScoreAsKovrin_Total),
        RingOfFire => Follow(RingsAsDravel_Total),
        Trailblazer => Follow(ScoreAsDravel_Run),
        RunningMiles => Follow(DistanceAsBrannoc_Total),
        MilesPerHour => Follow(DistanceAsBrannoc_Run),
        Adventurer => Follow(TempleVisits_Total),
        BeachBum => Follow(BeachVisits_Total),
        Alchemy => Follow(GoldenEnemiesKilledAsPomrel_Total),
        SilverStreak => Follow(DistanceAsPomrel_Run),
        BattingStreak => Follow(RingStreaksBoosterBonusesAsCarsip_Total),
        BlingSpring => Follow(SpringsBoosterBonusesAsCarsip_Total),
        CreamOfTheChop => Follow(GoldenSkorrinsKilledAsMibbet_Total),
        BoostedBunny => Follow(BoostersUsedAsMibbet_Total),
        TarquilReady => Follow(DistanceAsTarquil_Total),
        KomboChamelion => Follow(Score_BoosterEnemyCombosAsTarquil_Total),
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };

    static Statistic Follow(PlayerStats.StatNames name) => new(() => PlayerStats.GetStat(name));

    static Statistic Follow(PlayerStats.LongStatNames name) => new(() => PlayerStats.GetLongStat(name));

    static Statistic Follow(PlayerStats.DistanceNames name)
        => new(() => (long)((double)PlayerStats.GetDistance(name) * toFloatDivision), toFloatDivision);

    Achievement CreateAchievement(TableRecord row)
    {
        Types type = row.Get<Types>("type");
        int needed = Need<AchievementValuesOverride>().GetNewNeededValue(type, AchievementValuesOverride.Platform.Google)
            ?? (type == MissionMaster ? MissionTracker.GetNumInitialMissions() : row.Get<int>("needed"));
        var achievement = new Achievement(type, StatisticOf(type), needed);
        if (AchievementsIds.GetIds((int)type) != AchievementsIds.Hidden)
            achievement.m_state |= State.ValidOnPlatform;
        if (type == HalcyraMember)
            achievement.m_state |= State.SpecialCheck;
        if (s_forOneRun.Contains(type))
            achievement.m_state |= State.ResetEachRun;
        return achievement;
    }

    void Event_OnNewGameStarted()
    {
        foreach (Achievement achievement in m_achievements)
            if (achievement.Has(State.ResetEachRun) && !achievement.Has(State.Completed))
                SetTarget(achievement);
    }

    void Event_OnGameFinished() => Array.ForEach(m_achievements, CheckAndReportProgress);

    void Event_PowerUpLeveledUp(PowerUps.Type type) => CheckAndReportProgress(m_achievements[(int)PowerOverload]);

    void Event_OnFacebookLogin() => RewardHalcyraMemberAchievement();

    void Event_OnHalcyraMemberAchievementRewardRequest() => RewardHalcyraMemberAchievement();

    void Event_OnGameDataSaveRequest()
    {
        foreach (Achievement achievement in m_achievements)
            PropertyStore.Store(KeyOf(achievement), (int)achievement.m_state);
    }

    /// <summary>One for a single run has no target before a run begins, or the total of a lifetime would earn it.</summary>
    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        foreach (Achievement achievement in m_achievements)
        {
            achievement.m_state = achievement.m_state & ~Progress | (State)properties.GetInt(KeyOf(achievement)) & Progress;
            achievement.m_amountStart = 0;
            achievement.m_amountTarget = achievement.Has(State.ResetEachRun) ? long.MaxValue : achievement.m_amountNeeded * achievement.Statistic.Scale;
        }
    }

    /// <param name="Scale">How many of the units that are read make one unit of the table.</param>
    public sealed record Statistic(Func<long> Read, int Scale = 1);

    public sealed class Achievement(Types id, Statistic statistic, long needed)
    {
        public readonly Types m_id = id;
        public readonly long m_amountNeeded = needed;

        // In the statistic's units.
        public long m_amountStart;
        public long m_amountCurrent;
        public long m_amountTarget = long.MaxValue;
        public State m_state;

        [Flags]
        public enum State
        {
            Completed = 1,
            SpecialCheck = 2,
            ResetEachRun = 4,

            /// <summary>Earned, whether or not the games service knows.</summary>
            Pending = 16,
            ValidOnPlatform = 32,
        }

        public Statistic Statistic => statistic;

        public bool Has(State flag) => (m_state & flag) != 0;
    }
}
