namespace Farlane.Game;

/// <summary>The rivals on the road and the player, the best first. It is kept on the device.</summary>
public sealed class LeaderboardTable
{
    public List<LeaderboardEntry> ListEntry { get; private set; } = [];

    public static LeaderboardEntry NewOwnEntry() => new()
    {
        UserId = "0",
        UserName = "LEADERBOARD_LOCALPLAYER_ME",
        Score = ScoreTracker.HighScore,
        AvatarImage = Avatars.SpriteOf(PlayFabManager.AvatarUrl),
        IsMainPlayerEntry = true,
    };

    public void ClearData() => ListEntry.Clear();

    /// <summary>Rows with equal scores keep their order.</summary>
    public void Rank(IEnumerable<LeaderboardEntry> rows)
    {
        ListEntry = [.. rows.OrderByDescending(row => row.Score)];
        for (int i = 0; i < ListEntry.Count; i++)
            ListEntry[i].Rank = i + 1;
    }

    /// <summary>Takes names and pictures from the games service, for the rows that it knows.</summary>
    public void LoadDataDetail(Action? callBack) => Community.GamesService?.LoadUsers([.. ListEntry.Select(row => row.UserId)], users =>
    {
        Array.ForEach(users, FindAndCompleteData);
        callBack?.Invoke();
    });

    void FindAndCompleteData(GamesUser user)
    {
        if (ListEntry.Find(row => row.UserId == user.Id) is not { } row)
            return;
        row.UserName = user.UserName;
        row.AvatarImage = user.Image;
    }

    public sealed record LeaderboardEntry
    {
        [Authored] public string UserId { get; set; } = "";

        /// <summary>A name, or the id of a text.</summary>
        [Authored] public string UserName { get; set; } = "";
        [Authored] public long Score { get; set; }
        [Authored] public Sprite? AvatarImage { get; set; }

        /// <summary>1 is the first place.</summary>
        public long Rank { get; set; }
        public bool IsMainPlayerEntry { get; init; }

        public string ShownName => QVLanguage.Strings.Find(UserName) ?? UserName;
    }
}
