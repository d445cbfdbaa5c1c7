using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>One star ring for each of four occasions, which the server can switch off.</summary>
public static class StarRingsRewards
{
    /// <summary>A save that is loaded again, from the cloud say, would else come to its second session twice.</summary>
    internal const string ReturnRewardedProperty = "ReturnRewarded";

    public enum Reason
    {
        Bragging,
        Returning,
        FirstLeaderboard,
        HighScore,
    }

    /// <summary>Whether the occasion has paid.</summary>
    public static bool Reward(Reason reason)
    {
        if (!IsDue(reason))
            return false;
        PropertyStore.SaveAfter(() =>
        {
            MarkAsPaid(reason);
            PlayerStats.Count(StarRingsEarned_Total);
            EventDispatch.GenerateEvent("OnStarRingsAwarded", new GameAnalytics.VKRAnalyticsParam(1, AnalyticsReasonOf(reason), ""));
        });
        DialogQueue.Add(() => Dialog_StarRingReward.Display(reason));
        return true;
    }

    static bool IsDue(Reason reason) => reason switch
    {
        Reason.Bragging => IsOn(ABTesting.Tests.VKR_Brag) && PlayerStats.GetStat(TimesBragged_Total) == 1,
        Reason.Returning => IsOn(ABTesting.Tests.VKR_Return)
            && PlayerStats.GetStat(NumberOfSessions_Total) == 2
            && !PropertyStore.ActiveProperties.GetBool(ReturnRewardedProperty),
        Reason.FirstLeaderboard => IsOn(ABTesting.Tests.VKR_Leader) && PlayerStats.GetStat(FirstLeaderboardRewarded) == 0,
        _ => IsOn(ABTesting.Tests.VKR_Highscore) && PlayerStats.GetStat(HighScoreRewarded) == 0,
    };

    static bool IsOn(ABTesting.Tests test) => ABTesting.GetTestValueAsInt(test) >= 1;

    static void MarkAsPaid(Reason reason)
    {
        if (reason == Reason.Returning)
            PropertyStore.Store(ReturnRewardedProperty, true);
        else if (reason == Reason.FirstLeaderboard)
            PlayerStats.SetStat(FirstLeaderboardRewarded, 1);
        else if (reason == Reason.HighScore)
            PlayerStats.SetStat(HighScoreRewarded, 1);
    }

    static GameAnalytics.RingsRecievedReason AnalyticsReasonOf(Reason reason) => reason switch
    {
        Reason.Bragging => GameAnalytics.RingsRecievedReason.Brag,
        Reason.Returning => GameAnalytics.RingsRecievedReason.Return,
        Reason.FirstLeaderboard => GameAnalytics.RingsRecievedReason.Leaderboard,
        _ => GameAnalytics.RingsRecievedReason.Highscore,
    };
}
