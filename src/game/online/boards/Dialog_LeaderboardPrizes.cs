namespace Farlane.Game;

/// <summary>What each band of ranks wins at the end of the week.</summary>
public sealed class Dialog_LeaderboardPrizes : DialogRoot
{
    [Authored] SceneObject rewardItemPrefab = null!;
    [Authored] SceneObject rewardItemContainer = null!;
    [Authored] Text m_heading = null!;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        CreateRewardItems();
    }

    void CreateRewardItems()
    {
        List<LeaderboardPrizeEntry> bands = LeaderboardManager.Instance.PrizeTable;
        m_heading.Id = bands.Count > 0 ? "LEADERBOARD_PRIZES_BY_MAIL" : "NO_INTERNET_CONNECTION";
        rewardItemContainer.DestroyChildren();
        foreach (LeaderboardPrizeEntry band in bands)
            rewardItemPrefab.Copy(rewardItemContainer).Need<PrizeBandRow>().Show(band);
    }
}
