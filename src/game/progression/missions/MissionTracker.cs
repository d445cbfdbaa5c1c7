using static Farlane.Game.MissionTracker.MissionRunTimeData;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The player's three missions: each cools down, counts, completes and waits until its reward is collected.</summary>
public sealed partial class MissionTracker : MonoSingleton<MissionTracker>
{
    public const int Slots = 3;

    const int DefaultMaxMultiplier = 40;

    /// <summary>Up to so many missions the player is always told that a reward is waiting.</summary>
    const int MissionsWithCallout = 5;

    readonly ActiveMission[] m_activeMissions =
        [.. Enumerable.Range(0, Slots).Select(index => new ActiveMission { m_activeMissionsIndex = index })];

    /// <summary>Completed on the road, where building a record for analytics would make a frame allocate.</summary>
    readonly Queue<ActiveMission> m_unreported = new(Slots);

    int m_maxMultiplier = DefaultMaxMultiplier;

    // Both in hours.
    int m_missionSkipCooldown = 12;
    int m_newMissionCooldown = 12;
    int m_beginnerMissionCount = 12;
    int m_runRewardReminderCount = 3;
    int m_runRewardReminderMax = 3;

    bool m_ready;
    bool m_trackMissions = true;
    bool m_inGame;
    int m_completedMissionCount;
    long m_lastSkipTime;
    int m_rewardReminderShownCount;
    bool m_rewardReminderShownThisSession;

    public static IReadOnlyList<ActiveMission> CurrentActiveMission => IsReady ? Instance.m_activeMissions : [];

    /// <summary>
    /// It waited already when this run began. Only after the first such run: whoever leaves it there too has seen it. Not only when all are
    /// done: some never are without a visit to the upgrades.
    /// </summary>
    public static bool IsRewardLeftBehind
        => CurrentActiveMission.Any(mission => mission.IsCompleted && mission.m_runTimeData.m_completedOnRunCount == Runs - 1);

    /// <summary>Hours from one skip to the next.</summary>
    public static int SkipCooldown => Instance.m_missionSkipCooldown;

    static bool IsReady => Instance is { m_ready: true };
    static int Runs => PlayerStats.GetStat(NumberOfRuns_Total);

    /// <summary>Beyond this level the score multiplier stays as it is.</summary>
    public static int GetMaxMultiplier() => Instance?.m_maxMultiplier ?? DefaultMaxMultiplier;

    public static bool InGame() => Instance is { m_inGame: true };

    public static void Track(bool trackMissions) => Instance.m_trackMissions = trackMissions;

    public static ActiveMission? GetActiveMission(int missionIndex) => IsReady ? Instance.m_activeMissions[missionIndex] : null;

    public static bool IsAnyMissionComplete() => GetNumCompletedActiveMissions() > 0;

    public static int GetNumCompletedActiveMissions() => CurrentActiveMission.Count(mission => mission.IsCompleted);

    public static int GetNumberOfUnviewedMissions()
        => CurrentActiveMission.Count(mission => !mission.IsCoolingDown && !mission.m_runTimeData.IsFlagSet(State.ViewedInMenu));

    public static int GetNumCompletedMissions() => Instance.m_completedMissionCount;

    public static void SetNumCompletedMissions(int value) => Instance.m_completedMissionCount = value;

    /// <summary>Also when the last skip lies far ahead, since a clock has dated it that ran ahead.</summary>
    public static bool SkipAvailable()
        => Math.Abs((DCTime.GetCurrentTimeUtc() - Unpack(Instance.m_lastSkipTime)).TotalHours) > SkipCooldown;

    public static DateTime GetNextMissionActivationTime(ActiveMission missionData) => Unpack(missionData.m_runTimeData.m_startTime);

    /// <summary>In the unit of the statistic.</summary>
    public static long GetTargetAmount(ActiveMission mission)
        => mission.m_runTimeData.m_amountStart + MissionStatistics.UnitsNeeded(mission);

    /// <summary>Nothing counts until the lessons, the visit to the boosters and the first two runs are over.</summary>
    public static bool IsFTUETrackingDisabled()
        => !MenuBoosters.FirstTimeHandHoldingDone || TutorialSystem.IsTeaching || Runs < 2 || (Runs == 2 && InGame());

    public static ActiveMission? GetClosestToCompleteMission(MissionType[] excludeIDs, bool onlyResettableMissions)
        => CurrentActiveMission
            .Where(mission => !excludeIDs.Contains(mission.m_spec.m_missionType))
            .Where(mission => mission.m_spec.m_resetEachRun || !onlyResettableMissions)
            .Where(mission => MissionUtils.GetMissionProgress(mission) < 1)
            .MaxBy(MissionUtils.GetMissionProgress);

    /// <summary>Whether to remind the player of a reward. The first yes of a session counts as one of the few reminders.</summary>
    public static bool ShowRewardCollectionTooltip() => IsAnyMissionComplete() && Instance.IsReminderDue();

    /// <summary>The skip: the mission counts as done, pays nothing, and the next one is active at once.</summary>
    public static void CompleteActiveMissionViaPurchase(ActiveMission mission)
    {
        if (!IsReady)
            return;
        PropertyStore.SaveAfter(() =>
        {
            CompleteMission(mission, purchased: true);
            CreateNewMission(mission);
            mission.m_runTimeData.DisableFlag(State.WaitingForCooldown);
        });
    }

    /// <summary>Pays and hands the slot its next mission in one save, so that a kill can neither repeat nor lose the reward.</summary>
    public static void CollectMissionReward(ActiveMission mission)
    {
        if (!mission.IsCompleted)
            return;
        PropertyStore.SaveAfter(() =>
        {
            var rings = new GameAnalytics.VKRAnalyticsParam(mission.m_spec.m_coinsAwarded, GameAnalytics.RingsRecievedReason.MissionSet, "");
            EventDispatch.GenerateEvent("OnRingsAwarded", rings);
            XpSystem.AwardXp(mission.m_spec.m_xpAwarded, skipLevelUpSequence: false);
            GameAnalytics.Instance.MissionRewared(Analytics_GetMissionName(mission), mission);
            CreateNewMission(mission);
        });
        Community.ReSyncData();
    }

    public static void CompleteMission(ActiveMission mission, bool purchased)
    {
        MissionRunTimeData data = mission.m_runTimeData;
        data.EnableFlag(purchased ? State.Completed | State.Skipped : State.Completed);
        data.m_amountCurrent = GetTargetAmount(mission);
        data.m_completedOnRunCount = Runs;
        PlayerStats.Count(MissionsCompleted_Total);
        PlayerStats.SetStat(GreaterMissionCompleted, ++Instance.m_completedMissionCount);
        EventDispatch.GenerateEvent("OnMissionComplete", mission);
        if (!purchased && InGame())
        {
            HudContent_MissionCompleteUGUI.EnqueueCompletedMission(mission);
            Instance.m_unreported.Enqueue(mission);
            PropertyStore.Save(PropertyStore.SaveMode.OnKestroDeath);
            return;
        }

        if (purchased)
            Instance.CountSkip(mission);
        else if (IsReady)
            MissionUI_ToastOverlay.Display();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        ReportCompletion(mission);
    }

    /// <summary>The run is given up. What it has done counts, except for the missions of one run.</summary>
    public static void Trigger_QuitMidGame()
    {
        if (InGame())
            Instance.EndRun();
    }

    protected override void Wake()
    {
        base.Wake();
        Table table = Table.Read("missions");
        ReadSettings(table["tracker"]);
        m_missionData = MissionDataSO.ReadAll(table);
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.StoreContent,
            LoadEvent.Dependency.PlayerStats, LoadEvent.Dependency.PowerUpsInventory);
        EventDispatch.RegisterInterest("OnNewGameStarted", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this,
            "OnNewGameAboutToStart", "OnGameFinished", "ResetGameState", "ResetTrackState", "MainMenuActive", "OnGameDataSaveRequest");
    }

    protected override void Step()
    {
        GameState.Mode mode = GameState.GetMode();
        if (mode != GameState.Mode.Game)
            ReportWaitingCompletions();
        if (!m_trackMissions || !m_ready)
            return;
        foreach (ActiveMission mission in m_activeMissions)
            if (mode != GameState.Mode.Menu || mission.IsCoolingDown || mission.m_metaData.IsFlagSet(MissionMetaData.BehaviourFlags.CheckInMenus))
                CheckMission(mission);
    }

    protected override void OnAppQuit() => ReportWaitingCompletions();

    /// <summary>Takes any number, since it may come from a damaged save.</summary>
    static DateTime Unpack(long packedTime)
    {
        const long TicksMask = (1L << 62) - 1;
        long ticks = packedTime & TicksMask;
        return ticks < DateTime.MaxValue.AddYears(-1).Ticks ? new DateTime(ticks, DateTimeKind.Utc) : DateTime.MinValue;
    }

    static void ReportCompletion(ActiveMission mission)
    {
        MissionRunTimeData data = mission.m_runTimeData;
        string id = $"{XpSystem.GetCurrentLevel() - 1}-{mission.m_spec.m_missionType}-{data.m_amountNeeded}";
        GameAnalytics.Instance.AchievementUnlocked(id, "NONE");
        GameAnalytics.Instance.MissionComplete(Analytics_GetMissionName(mission), data.IsFlagSet(State.Skipped) ? "1" : "0");
    }

    void ReportWaitingCompletions()
    {
        while (m_unreported.TryDequeue(out ActiveMission? mission))
            ReportCompletion(mission);
    }

    void ReadSettings(TableRecord settings)
    {
        m_maxMultiplier = settings.Get<int>("maxMultiplier");
        m_missionSkipCooldown = settings.Get<int>("missionSkipCooldown");
        m_newMissionCooldown = settings.Get<int>("newMissionCooldown");
        m_beginnerMissionCount = settings.Get<int>("beginnerMissionCount");
        m_runRewardReminderCount = settings.Get<int>("runRewardReminderCount");
        m_runRewardReminderMax = settings.Get<int>("runRewardReminderMax");
    }

    void CheckMission(ActiveMission mission)
    {
        if (mission.IsCompleted)
            return;
        if (mission.IsCoolingDown)
        {
            ActivateWhenDue(mission);
            return;
        }
        if (IsFTUETrackingDisabled())
        {
            // Not begun anew: who asks for the lessons again has missions that are half done.
            MissionStatistics.Rebase(mission);
            return;
        }

        MissionStatistics.Measure(mission);
        if (mission.m_runTimeData.m_amountCurrent >= GetTargetAmount(mission))
            CompleteMission(mission, purchased: false);
        else if (mission.IsForOneRun && !m_inGame)
            MissionStatistics.Restart(mission);
    }

    void ActivateWhenDue(ActiveMission mission)
    {
        DateTime now = DCTime.GetCurrentTimeUtc(), due = GetNextMissionActivationTime(mission);

        // Cool-downs follow one another, but never so many.
        TimeSpan longestWait = TimeSpan.FromHours(2 * Slots * m_newMissionCooldown);
        if (m_completedMissionCount < m_beginnerMissionCount || DCTime.IsDatedAhead(due, longestWait))
            mission.m_runTimeData.m_startTime = now.ToBinary();
        else if (due > now)
            return;
        mission.m_runTimeData.DisableFlag(State.WaitingForCooldown);
        MissionStatistics.Restart(mission);
    }

    void CountSkip(ActiveMission mission)
    {
        PlayerStats.Count(MissionsSkipped_Total);
        PlayerStats.IncreaseStat(MissionsRedRingSkip_Total, mission.m_spec.m_skipCost);
        m_lastSkipTime = DCTime.GetCurrentTimeUtc().ToBinary();
    }

    bool IsReminderDue()
    {
        if (m_assignedMissionCount <= MissionsWithCallout)
            return true;
        long earliest = m_activeMissions.Where(mission => mission.IsCompleted).Min(mission => mission.m_runTimeData.m_completedOnRunCount);
        if (Runs - earliest < m_runRewardReminderCount || m_rewardReminderShownCount >= m_runRewardReminderMax)
            return false;
        if (!m_rewardReminderShownThisSession)
            m_rewardReminderShownCount++;
        m_rewardReminderShownThisSession = true;
        return true;
    }

    /// <summary>The second check takes back what the missions of one run have not finished.</summary>
    void EndRun()
    {
        Array.ForEach(m_activeMissions, CheckMission);
        m_inGame = false;
        Array.ForEach(m_activeMissions, CheckMission);
    }

    void Event_OnNewGameAboutToStart() => m_trackMissions = false;

    void Event_OnNewGameStarted()
    {
        // In the lessons too: the check leaves them out, and counts the road behind them.
        m_trackMissions = true;
        m_inGame = true;
    }

    void Event_OnGameFinished() => EndRun();

    // Not every way out of a run leads through the pause page's button.
    void Event_ResetGameState(GameState.Mode mode) => Trigger_QuitMidGame();

    void Event_ResetTrackState()
    {
        foreach (ActiveMission mission in CurrentActiveMission)
            if (!mission.IsCompleted && (mission.IsForOneRun || !mission.m_runTimeData.IsFlagSet(State.Initialized)))
                SetTarget(mission);
    }

    void Event_MainMenuActive() => MissionUI_ToastOverlay.Display();
}
