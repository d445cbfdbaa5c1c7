namespace Farlane.Game;

/// <summary>Stands in: the leaderboards, on which nobody has a score.</summary>
public static class LeaderboardManager
{
    public static int GetHighScoreWeek() => 0;

    public static void ReportScore(int score)
    {
    }

    public static void GetLeaderboardsInfo()
    {
    }
}
