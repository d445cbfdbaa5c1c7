using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// Paying with a visit: to a web page, a video or the offer wall.
public sealed partial class StorePurchases
{
    const float BlockSeconds = 1;

    float m_blockedTimer;

    /// <summary>For each entry that a video pays for, the entry that is granted when it has been watched.</summary>
    public static IReadOnlyList<VideoRewards> RewardEntries { get; } =
    [
        new("VideosForRings", "Reward Video Currency"),
        new("VideosForRevives", "VideosForRevives"),
        new("VideosForSpins", "VideosForSpins"),
        new("VideosDoubleDailyReward", "VideosDoubleDailyReward"),
        new("Event Ticket Video", "Event Ticket Video"),
        new("Double Rings With Rewarded Video", "Double Rings With Rewarded Video"),
        new("Free Rings With Rewarded Video", "Reward Video Rings"),
        new("Free Stars With Rewarded Video", "Reward Video Stars"),
        new("Skip Mission", "Skip Mission"),
    ];

    bool IsBlocked => m_blockedTimer > 0;

    public static void OpenStoreItemURL(StoreEntry storeOffer)
    {
        if (storeOffer.m_appLink == "" || !AppUrl.Open(storeOffer.m_appLink))
            ZVWebView.OpenWebWindow(storeOffer.m_webLink);
    }

    static string? RewardIdOf(StoreEntry entry)
        => entry.m_type == EntryType.Upgrade
            ? entry.m_identifier
            : RewardEntries.FirstOrDefault(row => row.m_storeEntry == entry.m_identifier)?.m_rewardEntry;

    void StartWebPurchase(StoreEntry entry)
    {
        // One save: the entry can be had once, so it must not be marked without its rings.
        PropertyStore.SaveAfter(() =>
        {
            FinaliseStoreEntryPurchase(entry, 0, NoTransaction, applyCost: false, isConsideredRewardIfCurrency: false, "Web Purchase");
            PurchaseComplete(entry, Result.Success);
            RequestReward(DefaultRingOffer, entry.m_awards.m_playerRings, (int)entry.m_rewardReason, ShowDialog.Yes, "Purchase");
        });
        BlockFuturePurchases();
        OpenStoreItemURL(entry);
    }

    void StartExternalPurchase(StoreEntry entry)
    {
        bool isVideoUpgrade = entry.m_type == EntryType.Upgrade && entry.Has(StoreEntry.State.RewardedAd);
        if (isVideoUpgrade || entry.m_externalPlugIn == ObjectMonitor.PlugIns.Videos)
            AwardVideoCurrency(entry);
        else if (entry.m_externalPlugIn == ObjectMonitor.PlugIns.Offers)
            AwardOffersCurrency(entry);
        else
            PurchaseComplete(entry, Result.Fail);
    }

    void AwardVideoCurrency(StoreEntry entry)
    {
        if (RewardIdOf(entry) is not { } rewardId || FeatureSupport.IsLowEndDevice() || !JXRewardedVideosManager.IsVideoAvailable())
        {
            FailWith(entry, DialogContent_GeneralInfo.Type.VideoAdsNotAvailable);
            return;
        }
        string payment = $"{StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: false)}";
        JXRewardedVideosManager.SetVideoAdRewardID(rewardId);
        PurchaseComplete(entry, Result.Reward);
        GameAnalytics.Instance.WatchVideo("Admob", payment, rewardId);
        GameAnalytics.Instance.WatchVideoForRewardCashCoin("Admob", payment, rewardId);
        GameUnloader.DoWhileSafe(JXRewardedVideosManager.ShowVideo, GameUnloader.ReloadTrigger.SDKInactive);
        BlockFuturePurchases();
    }

    /// <summary>The first network always claims to have a video, so the lack of one shows only after the purchase has ended.</summary>
    void Event_RewardedVideoNotShown(string rewardId) => Tell(() => DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.VideoAdsNotAvailable));

    void AwardOffersCurrency(StoreEntry entry)
    {
        if (!ZVAds.IsGameOffersAvailable())
        {
            FailWith(entry, DialogContent_GeneralInfo.Type.GameOffersNotAvailable);
            return;
        }
        PurchaseComplete(entry, Result.Reward);
        JXRewardedVideosManager.SetVideoAdRewardID(DefaultRingOffer);
        ZVAds.ShowGameOffers();
        BlockFuturePurchases();
    }

    /// <summary>These purchases end before anything covers the screen, so a second press would start another.</summary>
    void BlockFuturePurchases() => m_blockedTimer = BlockSeconds;

    void UpdatePurchaseBlock()
    {
        if (IsBlocked)
            m_blockedTimer -= IndependantTimeDelta.Delta;
    }

    public sealed class VideoRewards(string storeEntry, string rewardEntry)
    {
        public readonly string m_storeEntry = FormatIdentifier(storeEntry);
        public readonly string m_rewardEntry = FormatIdentifier(rewardEntry);
    }
}
