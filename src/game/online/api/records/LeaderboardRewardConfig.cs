namespace Farlane.Game;

/// <summary>The prizes of a band of ranks.</summary>
public sealed class LeaderboardRewardConfig
{
    public int from_rank;
    public int to_rank;
    public List<LeaderboardReward> items = [];
}
