namespace Farlane.Game;

// Scores that the boards have not taken yet. They wait in the save; each login, the menu and the boards' page try again.
public sealed partial class LeaderboardManager
{
    const string UnsentProperty = "UnsentScores";
    const double SecondsAWeek = 7 * 86400;

    /// <summary>One player may have several: a lower score may be the best of a later week.</summary>
    static List<UnsentScore> Unsent
    {
        get => [.. PropertyStore.ActiveProperties.GetList(UnsentProperty).Select(UnsentScore.Read).OfType<UnsentScore>()];
        set => PropertyStore.Store(UnsentProperty, string.Join(',', value));
    }

    /// <summary>With it go the player's scores of older weeks, which count for the all-time board only, up to what that board holds now.</summary>
    void Forget(UnsentScore unsent, int allTime)
        => Unsent = [.. Unsent.Where(other => other != unsent && (other.Player != unsent.Player || other.Score > allTime || IsOfThisWeek(other)))];

    int BestOfThisWeek() => BestOwn(Unsent.Where(IsOfThisWeek));

    static int BestOwn(IEnumerable<UnsentScore> scores)
        => scores.Where(unsent => unsent.IsOwn).Select(unsent => unsent.Score).DefaultIfEmpty().Max();

    /// <summary>In place of those that it beats. What was reached before the first connection belongs to the player who then connects.</summary>
    static UnsentScore KeepUnsent(int score)
    {
        var unsent = new UnsentScore(score, API.Time, UnsentScore.CurrentPlayer);
        IEnumerable<UnsentScore> higher = Unsent.Where(before => before.IsOwn && before.Score > score);
        Unsent = [.. Unsent.Where(before => !before.IsOwn), .. higher.Select(before => before with { Player = unsent.Player }), unsent];
        return unsent;
    }

    bool IsOfThisWeek(UnsentScore unsent) => WeekOf(unsent.Time) == WeekOf(API.Time);

    /// <summary>Counted from the next reset that is known.</summary>
    double? WeekOf(long time) => NextWeekReset is { } reset ? Math.Floor((time - (reset - DateTime.UnixEpoch).TotalSeconds) / SecondsAWeek) : null;

    /// <summary>The results report it. Whoever closes the game on the way there finds it reported at the next start.</summary>
    void Event_OnGameFinished() => KeepUnsent((int)Math.Min(ScoreTracker.CurrentScore, int.MaxValue));

    /// <summary>Saved as "900@1767614430@2914518032".</summary>
    readonly record struct UnsentScore(int Score, long Time, string Player)
    {
        /// <summary>Not the id itself, with which he logs in. Empty as long as the device has never been connected.</summary>
        public static string CurrentPlayer => API.Instance.PlayerId is { } id ? $"{CRC32.Generate(id, CRC32.Case.AsIs)}" : "";

        public bool IsOwn => Player == "" || Player == CurrentPlayer;

        public static UnsentScore? Read(string text)
            => text.Split('@') is [var score, var second, var player] && int.TryParse(score, out int points) && long.TryParse(second, out long time)
                ? new UnsentScore(points, time, player)
                : null;

        public override string ToString() => $"{Score}@{Time}@{Player}";
    }
}
