/*
 * Follows a run from its start through its deaths to its end. RunStart describes the equipment,
 * PlayerDeath sends one record for each death, and EndRun sums up the run, with the last reason of
 * death as its obstacle. They share s_playerDeath, which PlayerDeath raises and RunStart, EndRun
 * and a continued game lower. The figures are read from the statistics when a method is called, so
 * EndRun has to come before those of the run are reset. The events for a fall and a finished game
 * lead into the same methods.
 */
using static Farlane.Game.AnalyticMetaData;
using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// A run's start, deaths and end.
public sealed partial class GameAnalytics
{
    static string? lastDeathReason;

    /// <summary>The present death has been reported. A fall and a hazard may both announce it; only the first is sent.</summary>
    public static bool s_playerDeath { get; set; }

    static string Character => $"{CharacterState.Instance.ActiveCharacter}";
    static string RunDuration => $"{PlayerStats.GetCurrentRunTime()}";

    /// <summary>
    /// The place tells which power-up a level belongs to, so the order must stay: in 3|0|2|1|5 the
    /// shield is at 0 and the magnet at 1.
    /// </summary>
    static string UpgradeLevels => string.Join('|',
        LevelOf(PowerUps.Type.X2Multiplier),
        LevelOf(PowerUps.Type.Shield),
        LevelOf(PowerUps.Type.DashLength),
        LevelOf(PowerUps.Type.Magnet),
        LevelOf(PowerUps.Type.HeadStart));

    /// <summary>
    /// An unused slot is written as "None" and keeps its place; other slot values are cast to the
    /// power-up type whose name is sent.
    /// </summary>
    static string BoosterSlots
        => string.Join('|', Boosters.GetActiveBoosters.Select(slot => slot == Boosters.None ? "None" : $"{(PowerUps.Type)slot}"));

    public void OnGameStart(float timeStart) => Send(to => to.OnGameStart, new GameStartData { TimeStart = Text(timeStart) });

    public void RepeatPlayLog(string totalRun) => SendTitled("RepeatPlay", totalRun);

    public void RunStart(Characters.Type character)
    {
        // The start asks for the pledged ticket, the end for the paid one. Without either, the
        // event fields are empty and the mode is single player.
        FestiveEvent? liveEvent = PledgedEvent;
        Send(to => to.RunStart, new RunStartData
        {
            Character = $"{character}",
            UpgradeData = UpgradeLevels,
            Boosters = BoosterSlots,
            EventID = liveEvent is null ? "" : EventId(liveEvent, "_"),
            EventItemsCollected = liveEvent is null ? "" : EventItemsOfRun,
            Mode = ModeOf(liveEvent),
        });
        // A flag left up by an earlier run would keep the first death of this one from being
        // reported.
        s_playerDeath = false;
    }

    public void PlayerDeath(string reason)
    {
        // Stored before the test for a repeat. When a hazard and then a fall announce the same
        // death, the death record names the hazard, but EndRun names "Fall".
        lastDeathReason = reason;
        if (s_playerDeath)
            return;
        Send(to => to.PlayerDeath, new PlayerDeathData
        {
            Character = Character,
            UpgradeData = UpgradeLevels,
            Zone = $"{currentZone}",
            Obstacle = reason,
            Boosters = BoosterSlots,
            RunDistance = Stat(DistanceRun_Run),
            RunDuration = RunDuration,
            RunDeaths = Stat(Deaths_Run),
            RevivesUsedDeath = Stat(RevivesUsed_Run),
        });
        // Raised only after the sending. Further announcements are dropped until a continued game,
        // the end of the run or a new start lowers it.
        s_playerDeath = true;
    }

    /// <param name="runStatus">"completed", "cancelled", or "retry", which is reported as cancelled with the retry flag.</param>
    public void EndRun(string runStatus)
    {
        bool userRestartedPlay = runStatus == "retry";
        // Read once, so that the event fields and the mode below speak of the same event.
        FestiveEvent? liveEvent = PaidEvent;
        // BestScore is "1" also when the score merely equals the high score, since only a lower
        // one gives "0". The two balances are totals from the ring storage, not amounts of this
        // run. Boss failures are derived: 3 battles and 2 defeated bosses give 1.
        Send(to => to.EndRun, new EndRunData
        {
            Character = Character,
            UpgradeData = UpgradeLevels,
            Boosters = BoosterSlots,
            RunStatus = userRestartedPlay ? "cancelled" : runStatus,
            Retry = userRestartedPlay ? "1" : "0",
            BestScore = ScoreTracker.CurrentScore < ScoreTracker.HighScore ? "0" : "1",
            Score = $"{ScoreTracker.CurrentScore}",
            RunDistance = Stat(DistanceRun_Run),
            RunDuration = RunDuration,
            RunDeaths = Stat(Deaths_Run),
            RevivesUsed = Stat(RevivesUsed_Run),
            FreeRevives = Stat(RevivesFreeUsed_Run),
            DashUsed = Stat(DashUses_Run),
            MaxMultiplier = Stat(MaxMultiplier_Run),
            GRCollectedRun = Stat(RingsCollected_Run),
            GRBankedRun = Stat(RingsBanked_Run),
            VKRCollectedRun = Stat(StarRingsEarned_Run),
            GRBalance = $"{RingStorage.TotalBankedRings}",
            VKRBalance = $"{RingStorage.TotalStarRings}",
            ZonesTravelled = $"{ZonesTravelled()}",
            RunMissions = GetCurrentMissionSetIdsString(),
            RunMissionState = GetCurrentMissionSetStatesString(),
            EventID = liveEvent is null ? "" : EventId(liveEvent, "_"),
            EventItemsCollected = liveEvent is null ? "" : EventItemsOfRun,
            Mode = ModeOf(liveEvent),
            CollectedTotal = liveEvent is null ? "" : $"{EventProgress.CurrentCount}",
            ColletctedRequired = liveEvent is null ? "" : $"{EventProgress.CurrentRequiredTotal}",
            ColletctedProgress = liveEvent is null ? "" : Progress(EventProgress.CurrentCount, EventProgress.CurrentRequiredTotal),
            Obstacle = lastDeathReason ?? "",
            DifficultyCurve = Difficulty.IsAvaliable ? Difficulty.GetDifficultyCurveName() : "",
            DeviceOrientation = ScreenOrientationManager.GetNativeScreenPortrait() ? "Portrait" : "Landscape",
            EnemyKillCount = Stat(Enemies_Run),
            ShieldPickup = Stat(PowerShieldPicked_Run),
            MagnetPickup = Stat(PowerMagnetsPicked_Run),
            FreeRevive = Stat(RevivesFreeUsed_Run),
            RevivesPaidCount = Stat(RevivesUsed_Run),
            ReivesRedRingsSpent = Stat(RevivesPaidCurrencyTotal_Run),
            ScoreBonus = Stat(PlayerStats.LongStatNames.Score_BoosterEndRunBonus_Total),
            RingDoublerActive = StockOf(PowerUps.Type.DoubleRing) > 0 ? "true" : "false",
            BossesEncountered = Stat(BossBattles_Run),
            BossesSuccesses = Stat(DefeatBoss_Run),
            BossesFailures = $"{PlayerStats.GetStat(BossBattles_Run) - PlayerStats.GetStat(DefeatBoss_Run)}",
            BossScore = Stat(BossScore_Run),
        });
        s_playerDeath = false;
    }

    public void ScoreChange(string titleScore, string score) => SendTitled(titleScore, score);

    /// <summary>
    /// Only the title carries meaning here; the text beside it is empty.
    /// </summary>
    public void GameFinishLogScore(string title) => SendTitled(title, "");

    public void OnGameEnd(int timeRetry, float timeOver, int score)
        => Send(to => to.OnGameEnd, new GameEndData { TimeOver = Text(timeOver), TimeRetry = $"{timeRetry}", Score = $"{score}" });

    // The zone in which a run starts is not counted as a visit.
    static int ZonesTravelled()
        => 1 + TrackDatabaseAccessor.Instance.Database.Zones.Sum(
            zone => TrackGenerator.VisitsOf(zone.Analytics) is { } visits ? PlayerStats.GetStat(visits.Run) : 0);

    /// <summary>
    /// A fall has no hazard to name, so "Fall" stands as its obstacle.
    /// </summary>
    void Event_OnKestroFall() => PlayerDeath("Fall");

    /// <summary>
    /// A game that finishes by this event counts as "completed"; the other statuses come from
    /// direct callers of EndRun.
    /// </summary>
    void Event_OnGameFinished() => EndRun("completed");
}
