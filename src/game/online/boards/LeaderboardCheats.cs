namespace Farlane.Game;

public sealed class LeaderboardCheats : Component
{
    /// <summary>The leaderboard page then opens with its prize popup.</summary>
    public void OwePrize() => LeaderboardManager.Instance.SetRewardLastWeek();
}
