namespace Farlane.Game;

public sealed class LeaderboardConfig
{
    public string name = "";
    public List<LeaderboardRewardConfig> rewards = [];

    internal List<LeaderboardPrizeEntry> PrizeTable
        => field ??= [.. rewards.OfType<LeaderboardRewardConfig>().Select(band => new LeaderboardPrizeEntry(band.from_rank, band.to_rank, band.items))];
}
