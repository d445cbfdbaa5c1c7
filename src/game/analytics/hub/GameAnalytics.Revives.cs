/*
 * Reports the showing of the revive screen and the use of a free, video or paid revive. The
 * screen's record sets the present distance, score and time against the values kept from the last
 * revive. The three uses first note a step through FtueStepOfRun, with one text each for the
 * first, second and third run, and then share SendEventRevive, which looks for a paid event. A
 * continued game finally makes way for the report of the next death.
 */
using static Farlane.Game.AnalyticMetaData;
using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// The revive screen and its three answers. A revive has a record of its own only in the run of a live event.
public sealed partial class GameAnalytics
{
    /// <summary>
    /// The time of the last revive is kept in tenths of a second, the run time in seconds. A kept
    /// value of 250 is 25 seconds, and against a run time of 40 the step is 15.
    /// </summary>
    const int TenthsOfASecond = 10;

    /// <summary>The step values compare this death with the one before, and are 0 at the first.</summary>
    public void NewReviveScreenShown(
        bool isSuccess, string dialogType, string? dialogMilestone, float dialogProgress, bool freeReviveAvailable, string freeReviveType)
    {
        // Decides below between the step values and "0". The differences are worked out in either
        // case and simply not used before the first revive of the run. The price step is the
        // present cost less the previous one, so 4 after 2 gives 2.
        bool wasRevived = PlayerStats.GetStat(RevivesUsed_Run) > 0;
        float stepDistance = PlayerStats.GetDistance(DistanceRun_Run) - PlayerStats.GetDistance(DistanceRunLastRevive_Run);
        float stepScore = PlayerStats.GetLongStat(PlayerStats.LongStatNames.Score) - ScoreTracker.LastReviveScore;
        float stepDuration = PlayerStats.GetCurrentRunTime() - PlayerStats.GetStat(TimePlayedLastRevive_Run) / TenthsOfASecond;
        Send(to => to.ReviveScreenShown, new ReviveScreenShownData
        {
            Outcome = $"{isSuccess}",
            NthRevive = Stat(Deaths_Run),
            CurrentPrice = $"{MenuReviveScreen.ReviveCost}",
            TotalPrice = Stat(RevivesPaidCurrencyTotal_Run),
            StepPrice = wasRevived ? $"{MenuReviveScreen.ReviveCost - MenuReviveScreen.PreviousReviveCost}" : "0",
            DialogType = dialogType,
            DialogMilestone = dialogMilestone ?? "",
            DialogProgress = Percent(dialogProgress),
            CurrentDistance = Stat(DistanceRun_Run),
            CurrentDuration = RunDuration,
            CurrentScore = Stat(PlayerStats.LongStatNames.Score),
            StepDistance = wasRevived ? Text(stepDistance) : "0",
            StepScore = wasRevived ? Text(stepScore) : "0",
            StepDuration = wasRevived ? Text(stepDuration) : "0",
            TotalDistance = Stat(DistanceRun_Total),
            TotalScore = Stat(PlayerStats.LongStatNames.ScoreTotal),
            TotalDuration = Stat(TimePlayed_Total),
            HighScore = $"{ScoreTracker.HighScore}",
            VKRBalanceStart = Stat(StarRingsAtStart_Run),
            VKRCollected = Stat(StarRingsEarned_Run),
            FreeReviveAvailable = $"{freeReviveAvailable}",
            FreeReviveType = freeReviveType,
            CurrentDifficulty = Difficulty.GetDifficultyCurveName(),
        });
    }

    /// <summary>
    /// The step is noted before the search for an event, so it does not depend on one. Of the three
    /// uses only this one sends the player's id; the others send empty text.
    /// </summary>
    public void FreeReviveUsed()
    {
        FtueStepOfRun("235. Free Revive used in first run", "325. Free Revive used in second run", "425. Free Revive used in third run");
        SendEventRevive(to => to.FreeReviveUsed, PlayerId);
    }

    public void VideoReviveUsed()
    {
        FtueStepOfRun("230. Video Revive used in first run", "320. Video Revive used in second run", "420. Video Revive used in third run");
        SendEventRevive(to => to.VideoReviveUsed, playerId: "");
    }

    public void PaidReviveUsed()
    {
        FtueStepOfRun("240. Paid Revive used in first run", "330. Paid Revive used in second run", "430. Paid Revive used in third run");
        SendEventRevive(to => to.PaidReviveUsed, playerId: "");
    }

    /// <summary>
    /// The caller picks the operation, which lets the three uses share one record type and one way
    /// of filling it.
    /// </summary>
    void SendEventRevive(Func<IAnalyticHandle, Action<FreeReviveUsedData>> operationOf, string? playerId)
    {
        // Without a paid ticket nothing is sent. Past this point the event is not null, so ModeOf
        // cannot answer with the single player mode.
        if (PaidEvent is not { } liveEvent)
            return;
        Send(operationOf, new FreeReviveUsedData
        {
            PlayerID = playerId,
            EventID = EventId(liveEvent, ""),
            EventRunsTotal = Stat(EventRuns_Total),
            EventTokensTotal = $"{EventProgress.CurrentCount}",
            EventTimeRemaining = TimeRemaining(liveEvent),
            EventFirstAttemptTime = FirstAttemptTime(liveEvent),
            Mode = ModeOf(liveEvent),
        });
    }

    /// <summary>
    /// Free and paid continues are treated alike, as isFree is not consulted. With the flag still
    /// up, PlayerDeath would drop the next death of this run.
    /// </summary>
    void Event_OnContinueGameOk(bool isFree) => s_playerDeath = false;
}
