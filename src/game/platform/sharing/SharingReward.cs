namespace Farlane.Game;

/// <summary>Pays for sharing, at most once in so many hours of the game's clock.</summary>
public sealed class SharingReward : MonoSingleton<SharingReward>
{
    const string Property = "LastTimeGetSharingReward";
    const string RewardEntry = "reward_sharing_stars";

    /// <summary>In hours.</summary>
    [Authored] public int m_TimeAddToGetSharingReward = 20;

    /// <summary>Despite its name, the time from which the next reward is due.</summary>
    DateTime m_timeLastGetSharingReward;

    /// <summary>Zero or less when a reward is due.</summary>
    public TimeSpan GetTimeLeftSharingReward()
    {
        bool isMisdated = DCTimeValidation.TrustedTime
            && DCTime.IsDatedAhead(m_timeLastGetSharingReward, TimeSpan.FromHours(m_TimeAddToGetSharingReward));
        return isMisdated ? TimeSpan.Zero : m_timeLastGetSharingReward - DCTime.GetCurrentTime();
    }

    /// <summary>The reward and its cool-down reach the disk in one save.</summary>
    public void OnGetSharingReward()
    {
        if (GetTimeLeftSharingReward() > TimeSpan.Zero)
            return;
        PropertyStore.SaveAfter(() =>
        {
            m_timeLastGetSharingReward = DCTime.GetCurrentTime().AddHours(m_TimeAddToGetSharingReward);
            PropertyStore.Store(Property, m_timeLastGetSharingReward);
            StorePurchases.RequestReward(RewardEntry, quantity: 1, reason: 0, StorePurchases.ShowDialog.Yes, "Share");
        });
        GameAnalytics.Instance.GetSocialShareReward("Stars", StoreContent.GetStoreEntry(RewardEntry)?.m_awards.m_playerStars ?? 0);
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        LoadEvent.RegisterInterest(this);
        if (PropertyStore.ActiveProperties is { } properties)
            Event_OnGameDataLoaded(properties);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        DateTime? saved = SavedDate.Read(properties.GetString(Property));
        if (saved is not null)
            Log.Info($"Last time get sharing reward: {saved}");
        m_timeLastGetSharingReward = saved ?? DCTime.GetCurrentTime().AddYears(-10).Date;
    }

    void Event_OnGameDataSaveRequest()
        => PropertyStore.Store(Property, SavedDate.Write(m_timeLastGetSharingReward));
}
