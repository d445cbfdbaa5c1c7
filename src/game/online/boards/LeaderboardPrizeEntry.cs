namespace Farlane.Game;

/// <summary>What the ranks of a band win, both ends included. The first place is rank 1.</summary>
public sealed record LeaderboardPrizeEntry(int rankFrom, int rankTo, List<LeaderboardReward> rewards)
{
    public int QuantityOf(string item) => rewards.Find(reward => reward?.item == item)?.quantity ?? 0;
}
