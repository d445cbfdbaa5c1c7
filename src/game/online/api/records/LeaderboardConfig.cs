namespace Farlane.Game;

public sealed class LeaderboardConfig
{
    public string name = "";
    public List<LeaderboardRewardConfig> rewards = [];
}
