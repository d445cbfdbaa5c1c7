namespace Farlane.Game;

/// <summary>Stands in: the boards of the games service, which take no scores.</summary>
public static class LeaderboardsManager
{
    public enum LeaderboardType { HighestScore }

    public static void ResportScore(long score, LeaderboardType boardId, Action<bool>? actionCallBack) => actionCallBack?.Invoke(false);
}
