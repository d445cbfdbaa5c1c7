namespace Farlane.Game;

/// <summary>Hands out a prize of last week that has not come by mail. Every way of leaving claims it.</summary>
public sealed class Dialog_LastWeekPrize : DialogRoot
{
    [Authored] Text lastWeekRewardInfo = null!;
    [Authored] PrizeBandRow m_band = null!;

    public static void ShowRewardPopup(LeaderboardPrizeEntry prize)
    {
        if (DialogStack.ShowDialog("Last Week Prize Dialog")?.Need<Dialog_LastWeekPrize>() is not { } dialog)
            return;
        dialog.lastWeekRewardInfo.Content = QVLanguage.Strings.Format("LEADERBOARD_CONGRATS_BODY", prize.rankTo, prize.rankTo);
        dialog.m_band.Show(prize);
    }

    public override void OnBack() => LeaderboardManager.Instance.ClaimLastWeekReward(Grant);

    static void Grant(LeaderboardPrizeEntry prize) => PropertyStore.SaveAfter(() =>
    {
        foreach (LeaderboardReward reward in prize.rewards)
        {
            Log.Info($"Claim: {reward.item}");
            Gifts.Grant(reward.item, reward.quantity);
        }
    });
}
