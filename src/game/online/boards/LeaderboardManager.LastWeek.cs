namespace Farlane.Game;

// Last week's prize. The game only asks for it; the backend sends it by mail.
public sealed partial class LeaderboardManager
{
    const string ClaimRewardVersionKey = "ClaimedWeekRewardVersion";
    const int NoVersion = -1;

    int lastWeekRank;
    int lastWeekLeaderboardVersion = NoVersion;
    bool m_isAskingForReward;
    bool m_isClaiming;

    /// <summary>A prize that the leaderboard page hands out itself. Only <see cref="SetRewardLastWeek"/> makes one.</summary>
    public LeaderboardPrizeEntry? LastWeekPrize { get; private set; }

    public bool IsClaimLastWeekReward() => Preferences.Number(ClaimRewardVersionKey, NoVersion) == lastWeekLeaderboardVersion;

    /// <param name="rank">1 is the first place. Null outside the bands.</param>
    public LeaderboardPrizeEntry? PrizeFor(int rank) => PrizeTable.Find(band => band.rankFrom <= rank && rank <= band.rankTo);

    /// <summary>For the debug page: the mail brings the same prize.</summary>
    public void SetRewardLastWeek() => LastWeekPrize = PrizeFor(lastWeekRank) ?? PrizeTable.LastOrDefault();

    public void ClaimLastWeekReward(Action<LeaderboardPrizeEntry> onDone)
    {
        if (m_isClaiming || LastWeekPrize is not { } prize)
            return;
        m_isClaiming = true;
        var claim = new Dictionary<string, string> { [ClaimRewardVersionKey] = $"{lastWeekLeaderboardVersion}" };
        PlayFabManager.SetPlayerData(claim, HandOver, onFailed: () => m_isClaiming = false);

        void HandOver()
        {
            m_isClaiming = false;
            LastWeekPrize = null;
            onDone(prize);
        }
    }

    void GetLastWeekRank(int currentVersion)
    {
        int week = lastWeekLeaderboardVersion = currentVersion - 1;
        if (week == NoVersion)
            return;
        PlayFabManager.GetPlayerLeaderboardInfo(ListLeaderboardName[Weekly], week, maxResultCount: 1, rows =>
        {
            if (rows is not [BoardRow own, ..])
                return;
            lastWeekRank = own.Position + 1;
            if (own.Value > 0 && lastWeekRank <= PrizeTable.LastOrDefault()?.rankTo && !IsClaimLastWeekReward())
                AskForReward(week, own);
        });
    }

    /// <summary>A request that fails is made again at the next load of the board.</summary>
    void AskForReward(int week, BoardRow own)
    {
        if (m_isAskingForReward)
            return;
        m_isAskingForReward = true;
        Log.Info($"Claim last week reward: {lastWeekRank}");
        API.Instance.CheckLeaderboardWeeklyReward(own.PlayerId, ListLeaderboardName[Weekly], week, own.Position, success =>
        {
            m_isAskingForReward = false;
            if (!success)
                return;
            MarkAsClaimed(week);
            MailboxManager.Instance.LoadData();
        });
    }

    static void MarkAsClaimed(int week) => Preferences.Set(ClaimRewardVersionKey, week);
}
