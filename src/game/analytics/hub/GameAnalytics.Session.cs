/*
 * Builds the records for launches, sessions, the age gate and cohorts and gives them to Send,
 * which completes them and passes them to the handles. StartSession has to come before EndSession:
 * it raises the session number and sets the start time that EndSession reads. The age gate's count
 * lives in PropertyStore instead, so both age gate methods send nothing until a save is loaded.
 * Two events send records as well: loaded game data leads to SessionInfo, a confirmed age to
 * PlayerState.
 */
using static Farlane.Game.AnalyticMetaData;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// Launches, sessions, the age gate and cohorts. A launch has a new session each time the window comes back.
public sealed partial class GameAnalytics
{
    const string AgeGateCountProperty = "AgeGate_NumberOfTimesTriggered";

    /// <summary>
    /// Static, so the count outlives an instance of the hub. It begins at 0 and StartSession raises
    /// it before use, so the first session is number 1.
    /// </summary>
    static int m_sessionNumber;

    /// <summary>
    /// Begins as the moment the hub is built, so an EndSession without a StartSession measures from
    /// there.
    /// </summary>
    DateTime m_sessionStartTime = Time.UtcNow;

    public static bool HaveDoneBootSessionStart { get; set; }

    static string PlayerAge => $"{AgeGateController.Instance.UserAge}";
    static int AgeGateCount => PropertyStore.ActiveProperties.GetInt(AgeGateCountProperty);

    public static int GetSessionNumber() => m_sessionNumber;

    public void InitialBoot()
    {
        // A total of 0 or 1 counts as the first launch; from 2 on nothing is sent, not even
        // GameUpdated.
        if (PlayerStats.GetStat(NumberOfSessions_Total) > 1)
            return;
        // The handles are called directly because this operation has no record for Send to fill.
        foreach (IAnalyticHandle handle in analyticHandles.Values)
            handle.InitialBoot();
        GameUpdated(firstBoot: true);
    }

    public void GameUpdated(bool firstBoot)
        => Send(to => to.GameUpdated, new GameUpdatedData { Version = VersionIdentifiers.Current, FirstBoot = $"{firstBoot}" });

    public void OpenLog() => SendTitled("Open", "Install");

    public void RepeatOpenLog(string totalSession) => SendTitled("RepeatOpen", totalSession);

    public void SessionInfo() => Send(to => to.SessionInfo, new NewSessionInfoData
    {
        DeepLinkType = ZVAnalytics.GetLaunchAction(),
        Device = Machine.Model,
        player_age = PlayerAge,
    });

    public void AgeGateDialogShown(string dialogOption)
    {
        if (!PropertyStore.IsSaveGameLoaded())
            return;
        // The new count is stored before it is sent, so the record includes this showing: with 2
        // in the save, 3 is stored and sent.
        int count = AgeGateCount + 1;
        PropertyStore.Store(AgeGateCountProperty, count);
        Send(to => to.AgeGateDialogShown, new AgeGateDialogShownData { DialogOption = dialogOption, DialogDisplayedTimes = $"{count}" });
    }

    public void AgeGateDataSubmitted()
    {
        if (!PropertyStore.IsSaveGameLoaded())
            return;
        // Only reads the count, so the record carries the number that AgeGateDialogShown stored
        // last.
        Send(to => to.AgeGateDataSubmitted, new AgeGateDataSubmitData
        {
            DialogOption = "Age",
            player_age = PlayerAge,
            player_gender = AgeGateController.Instance.UserGender,
            DialogDisplayedTimes = $"{AgeGateCount}",
        });
    }

    public void StartSession()
    {
        m_sessionNumber++;
        m_sessionStartTime = Time.UtcNow;
        ResetSessionViewCounts();
        Send(to => to.StartSession, new StartSessionData
        {
            sessionID = $"{m_sessionNumber}",
            deviceOS = Machine.System,
            countryID = Country,
            gameVersion = VersionIdentifiers.Current,
            playerAge = PlayerAge,
        });
        // Set last, so it stays false when a handle throws while the record is sent.
        HaveDoneBootSessionStart = true;
    }

    /// <summary>
    /// The lower-case fields must be filled by hand: SharedValue matches names exactly, so
    /// leaderboardPosition would stay null although LeaderboardPosition is known. Time and distance
    /// are cut to whole numbers, and the booster counts are those of the character at the front of
    /// the carousel.
    /// </summary>
    public void PlayerState() => Send(to => to.PlayerState, new PlayerStateData
    {
        createdAt = $"{Time.UtcNow}",
        deviceOS = Machine.System,
        gameVersion = VersionIdentifiers.Current,
        playerAge = PlayerAge,
        goldRingsBalance = $"{RingStorage.TotalBankedRings}",
        redRingsBalance = $"{RingStorage.TotalStarRings}",
        pveRunCount = Stat(NumberOfRuns_Total),
        leaderboardPosition = LeaderboardPosition,
        shopPurchasesTotal = Stat(ShopPurchases_Total),
        totalIAPs = Stat(InAppPurchases_Total),
        missionsCompletedTotal = Stat(MissionsCompleted_Total),
        timePlayedTotal = $"{(int)PlayerStats.GetTimePlayedTotal_Seconds()}",
        distanceTravelledTotal = $"{(int)PlayerStats.GetDistance(PlayerStats.DistanceNames.DistanceRun_Total)}",
        loadingTime = $"{m_loadTimeInSeconds}",
        springBonus = $"{StockOf(PowerUps.Type.Booster_SpringBonus)}",
        enemyCombo = $"{StockOf(PowerUps.Type.Booster_EnemyComboBonus)}",
        ringStreak = $"{StockOf(PowerUps.Type.Booster_RingStreakBonus)}",
        finalScoreBonus = $"{StockOf(PowerUps.Type.Booster_ScoreMultiplier)}",
        goldenGrobbit = $"{StockOf(PowerUps.Type.Booster_GoldenEnemy)}",
    });

    /// <summary>
    /// Changes no state: a second call sends the same number with a longer duration. The cast drops
    /// the fraction, so 90.9 seconds become 90.
    /// </summary>
    public void EndSession() => Send(to => to.EndSession, new EndSessionData
    {
        sessionID = $"{m_sessionNumber}",
        sessionDuration = $"{(int)(Time.UtcNow - m_sessionStartTime).TotalSeconds}",
        goldRingsBalance = $"{RingStorage.TotalBankedRings}",
        redRingsBalance = $"{RingStorage.TotalStarRings}",
        pveRunCount = Stat(NumberOfRuns_Total),
    });

    /// <summary>The program ends. Unlike all others, this record names the device and counts the time played in tenths of a second.</summary>
    public void SessionEnded(string sessionLength, string sessionLengthTotal) => Send(to => to.SessionEnded, new SessionEndedData
    {
        SessionKey = UserIdentification.Generate,
        PlayerID = UserIdentification.Current,
        SessionLength = sessionLength,
        SessionLengthTotal = sessionLengthTotal,
        SessionNumber = Stat(NumberOfGamingSessions_Total),
        TimePlayedTotal = Stat(TimePlayed_Total),
    });

    public void eventNewCohortRewardGranted(string RewardBenefitIDs, string RewardQuantities, int CohortID)
        => Send(to => to.EventNewCohortRewardGranted, new EventNewCohortRewardGrantedData
        {
            RewardBenefitIDs = RewardBenefitIDs,
            RewardQuantities = RewardQuantities,
            CohortID = $"{CohortID}",
        });

    public void AbTestingCohortChange(string oldCohort, string newCohort)
        => Send(to => to.AbTestingCohortChange, new ABTestingCohortChangeData { OldCohort = oldCohort, NewCohort = newCohort });

    void SendTitled(string title, string value) => Send(to => to.OnlyOneParameter, new OnlyOneParameterData { Title = title, Value = value });

    void Event_OnGameDataLoaded(ActiveProperties activeProperties) => SessionInfo();

    void Event_AgeConfirmed() => PlayerState();
}
