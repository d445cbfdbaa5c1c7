/*
 * Translates the platform's messages and the adverts' callbacks into bus events, analytics reports
 * and calls to the store code. Start sets the tokens, initialises the plug-in and analytics, and
 * registers for bus events, while OnEnabled and OnDisabled attach and detach the advert handlers.
 * Product changes wait in a queue that Step empties after updating the adverts. Since the platform
 * finds the message methods by name, renaming one or changing its parameter would cut it off
 * without an error from the compiler.
 */
namespace Farlane.Game;

/// <summary>Where the platform's plug-in, the adverts' callbacks and the bus meet. The platform sends its messages to this object by name.</summary>
public sealed class PlugInController : MonoSingleton<PlugInController>
{
    /// <summary>
    /// Holds ids between the platform's message and the next step, in order of arrival; an id sent
    /// twice is announced twice.
    /// </summary>
    readonly Queue<string> m_productChangedQueue = [];
    /// <summary>
    /// Keeps the announcement that the plug-ins are ready to one per component, even if
    /// OnAllAssetsLoaded is raised again.
    /// </summary>
    bool m_hasAnnounced;

    public void SetDeepLinkType(string type) => GameAnalytics.DeepLinkType = type;

    public void EventAdShown(string adType) => GameAnalytics.Instance.AdvertShown("Applovin", adType);

    // The platform sends these three, and the game has no use for them: the adverts' own callbacks say more.
    public void Event3rdPartyActive(string provider) { }
    public void Event3rdPartyInactive(string text) { }
    public void EventPlayerFirstSeenOn(string text) { }

    public void EventCompletedGoogleSync() => CloudStorage.EventGoogleSync();

    public void EventHasLoadedFromSnapshot(string text) => EventDispatch.GenerateEvent("HasLoadedFromSnapshot");

    /// <summary>The events follow in this component's next step.</summary>
    public void ProductStateChanged(string productId) => m_productChangedQueue.Enqueue(productId);

    public void AppLeavesBackground(string text)
    {
        EventDispatch.GenerateEvent("SessionStarted");
        EventDispatch.GenerateEvent("OnAppLeavesBackground");
    }

    /// <summary>The platform has charged the player already. This message is the only proof, so nothing else may send it.</summary>
    public void DirectPaymentRequested(string productID)
    {
        // Approval means that the catalogue has an entry under this id of the system's store; an
        // unknown id is refused.
        bool isApproved = StoreContent.GetStoreEntry(productID, StoreContent.Identifiers.OsStore) is not null;
        if (!isApproved)
            DialogQueue.Add(() => DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.UnableToProcessPayment));
        // Sent for a refusal too, so that IapManager learns the outcome either way.
        IapManager.Instance.DirectPurchaseRequestedResult(productID, isApproved);
    }

    /// <summary>
    /// The platform's text is passed on unparsed, so listeners receive a string and not a bool.
    /// </summary>
    public void RestorePurchasesCompleted(string succeeded) => EventDispatch.GenerateEvent("RestorePurchasesComplete", succeeded);

    public void RestorePurchasesItem(string productId) => EventDispatch.GenerateEvent("RestorePurchasesItem", productId);

    public void CheckRestorePurchase(bool enable) => EventDispatch.GenerateEvent("OnCheckRestorePurchase", enable);

    public void CheckRestorePurchasesItem(string productId) => EventDispatch.GenerateEvent("OnCheckRestorePurchaseItem", productId);

    protected override void OnEnabled()
    {
        // Each handler added here is removed in OnDisabled. If one were left attached, enabling
        // the component again would add it twice, and an advert would be reported twice.
        JXAdsCallbacks.onAdDisplayedEvent += OnAdDisplayed;
        JXAdsCallbacks.onAdClosedEvent += OnAdClosed;
        JXAdsCallbacks.onRewardedVideoReceivedRewardEvent += OnRewardedVideoReceivedReward;
        JXAdsCallbacks.onOfferwallReceivedRewardEvent += OnOfferwallReceivedReward;
    }

    protected override void Start()
    {
        // The tokens go in before Init, so that they are already set when the plug-in starts.
        SetAPITokens();
        ZVPlugin.Init();
        ZVAnalytics.Start();
        EventDispatch.RegisterInterests(this, "OnAllAssetsLoaded", "AgeConfirmed", "OnDialogShown");
    }

    protected override void Step() => UpdatePlugIns();

    protected override void OnDisabled()
    {
        JXAdsCallbacks.onAdDisplayedEvent -= OnAdDisplayed;
        JXAdsCallbacks.onAdClosedEvent -= OnAdClosed;
        JXAdsCallbacks.onRewardedVideoReceivedRewardEvent -= OnRewardedVideoReceivedReward;
        JXAdsCallbacks.onOfferwallReceivedRewardEvent -= OnOfferwallReceivedReward;
        EventDispatch.UnregisterInterest("OnDialogShown", this);
    }

    /// <summary>A deployment names its own in the settings; the defaults have the right form and mean nothing.</summary>
    static void SetAPITokens()
    {
        ZVPlugin.SetToken("AppVersion", VersionIdentifiers.Current);
        Set("FlurryID", "AAAAAAAAAAAAAAAAAAAA");
        Set("AdSpaceMainMenu", "1000000000000000001");
        Set("AdSpaceResultScreen", "1000000000000000002");
        Set("AdSpaceAndroidTest", "1000000000000000003");
        Set("GCMProjectNumber", "1000000000001");

        // The setting wins whenever it is not null; only a null falls back to the local value.
        static void Set(string name, string local) => ZVPlugin.SetToken(name, GameSettings.Text(name) ?? local);
    }

    void UpdatePlugIns()
    {
        ZVAds.Update();
        // Runs until the queue is empty, so an id that is added while listeners are being told is
        // still handled in this step.
        while (m_productChangedQueue.TryDequeue(out string? productId))
            ProductStateChangedRefresh(productId);
    }

    /// <summary>The catalogue hears first, so that the pages find it up to date.</summary>
    static void ProductStateChangedRefresh(string productId)
    {
        EventDispatch.GenerateEvent("ProductStateChanged", productId);
        EventDispatch.GenerateEvent("ProductStateChangedRefresh", productId);
    }

    /// <summary>
    /// Lowers the case by invariant rules, so the labels in the reports don't vary with the
    /// device's language: RewardedVideo becomes "rewardedvideo".
    /// </summary>
    static string LabelOf(Enum value) => value.ToString().ToLowerInvariant();

    /// <summary>
    /// Names the kinds that leave the game visible; a kind added to the enum later would count as
    /// covering the screen.
    /// </summary>
    static bool CoversScreen(JXAds.AdType advertType) => advertType is not (JXAds.AdType.NativeAd or JXAds.AdType.BannerAd or JXAds.AdType.BannerAdRestricted);

    static void OnAdDisplayed(JXAds.SDKNetwork network, JXAds.AdType advertType)
    {
        // The three kinds that don't cover the screen share the label "banner", and the others go
        // by their own names.
        GameAnalytics.Instance.AdStarted(LabelOf(network), CoversScreen(advertType) ? LabelOf(advertType) : "banner");
        if (CoversScreen(advertType))
            EventDispatch.GenerateEvent("3rdPartyActive");
    }

    static void OnAdClosed(JXAds.SDKNetwork network, JXAds.AdType advertType)
    {
        // The end of a plain rewarded video is reported with its reward.
        if (advertType != JXAds.AdType.RewardedVideo)
            GameAnalytics.Instance.AdEnd(LabelOf(network), advertType == JXAds.AdType.NativeAd ? "banner" : LabelOf(advertType), "true");
        // Uses the same test as OnAdDisplayed, so that an advert which raised 3rdPartyActive also
        // raises 3rdPartyInactive when it closes.
        if (CoversScreen(advertType))
            EventDispatch.GenerateEvent("3rdPartyInactive");
    }

    static void OnRewardedVideoReceivedReward(JXAds.SDKNetwork network, JXAds.AdType advertType, bool success, string? rewardID)
    {
        // Comes before the check below, so a failed video is reported as well, with "False",
        // though it grants nothing.
        GameAnalytics.Instance.AdEnd(LabelOf(network), LabelOf(advertType), success.ToString());
        if (!success || string.IsNullOrEmpty(rewardID))
            return;
        // The values carry no names, so their order and types are the contract with whoever
        // handles ProvideContent.
        object?[] grant = [rewardID, "", "NOT SET", 1, ProvideContentSource.ContentReward, 0, StorePurchases.ShowDialog.Yes, "Spin or Video"];
        EventDispatch.GenerateEvent("ProvideContent", grant);
    }

    static void OnOfferwallReceivedReward(JXAds.SDKNetwork network, JXAds.AdType advertType, int rewardAmount)
        => StorePurchases.RequestReward("PlayerReward_Ring_1", rewardAmount, (int)DialogContent_PlayerReward.Reason.OfferWallReward,
            StorePurchases.ShowDialog.Yes, "OfferWall", DialogContent_PlayerReward.DialogType.SimpleReward);

    void Event_OnAllAssetsLoaded()
    {
        if (m_hasAnnounced)
            return;
        m_hasAnnounced = true;
        EventDispatch.GenerateEvent("ZavoliPlugIns_InitialisedOnGame");
    }

    void Event_AgeConfirmed()
    {
        // The event alone is not enough: reminders are set up only if an answer is recorded and
        // the age is above zero.
        if (AgeGateController.Instance.UserHasEnteredAValidAge)
            LocalNotifications.Initialize();
    }

    /// <summary>The banners stay hidden after the dialog, until their page shows them again.</summary>
    void Event_OnDialogShown()
    {
        // Both sizes are closed, because this handler does not know which one is showing.
        JXBannerAdManager.CloseBannerAd(isLarge: false, isHide: true);
        JXBannerAdManager.CloseBannerAd(isLarge: true, isHide: true);
    }
}
