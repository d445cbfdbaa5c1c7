namespace Farlane.Game;

public sealed class LeaderboardReward
{
    public string item = "";
    public int quantity;
}
