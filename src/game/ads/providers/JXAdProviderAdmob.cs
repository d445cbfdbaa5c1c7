/*
 * Connects the mobile ads SDK to the provider's events. Initialise creates an advert object for
 * each supported kind, hooks its events up and asks for the first interstitial and video; later
 * loads come from outside. The set m_loading holds the adverts with a request under way, so a
 * second request for the same one is dropped until the SDK reports success or failure. Full-screen
 * shows pass through Show, which refuses an advert that is switched off or not loaded, while
 * banners are shown and hidden directly on their views.
 */
namespace Farlane.Game;

/// <summary>Interstitials, videos and three banners. Its requests tell the network the player's declared gender and age.</summary>
public sealed class JXAdProviderAdmob : JXAdProvider
{
    /// <summary>
    /// The entry in JXAds.AdEnabled that turns this network's full-screen adverts on and off.
    /// </summary>
    const int SwitchIndex = 2;

    /// <summary>
    /// Searched from the top, so a name that contains two of these words gets the label of the
    /// upper one.
    /// </summary>
    static readonly (string Adapter, string Label)[] s_mediationLabels =
    [
        ("admob", "ad_watched_admob"),
        ("motraadapter", "ad_watched_motraad"),
        ("ironsource", "ad_watched_ironsource"),
        ("adcolony", "ad_watched_adcolony"),
        ("applovin", "ad_watched_applovin"),
    ];

    [Authored] string m_appId_Android = "";
    [Authored] string m_interstitialPhoneAndroid = "";
    [Authored] string m_interstitialPhoneAndroid_COPPA = "";
    [Authored] string m_rewardedVideoAndroid = "";
    [Authored] string m_rewardedVideoAndroid_COPPA = "";
    [Authored] string m_bannerAdSmallPhoneAndroid = "";
    [Authored] string m_bannerAdSmallPhoneAndroid_COPPA = "";
    [Authored] string m_bannerAdLargePhoneAndroid = "";
    [Authored] string m_bannerAdLargePhoneAndroid_COPPA = "";

    // Each is null until its kind is set up.
    IMobileAd? interstitial;
    IMobileRewardedAd? rewardBasedVideo;
    IMobileBanner? bannerViewSmall;
    IMobileBanner? bannerViewLarge;
    IMobileBanner? bannerViewBottom;

    /// <summary>
    /// Null is never added, so asking about a kind that was not set up gives false.
    /// </summary>
    readonly HashSet<IMobileAd?> m_loading = [];
    bool m_IsBannerSmallLoaded;
    bool m_IsBannerLargeLoaded;
    bool useCOPPA;
    bool tagForChild;

    static IMobileAds? Sdk => Loop.Doors.Platform.Sdk<IMobileAds>();
    static bool IsSwitchedOn => JXAds.AdEnabled[SwitchIndex];

    public static string GetAdMediationName(string adapterClassName)
    {
        // Without a match Array.Find returns a default tuple whose Label is null, and the class
        // name itself becomes the label. Case is ignored: a name containing "AppLovin" gives
        // "ad_watched_applovin".
        string label = Array.Find(s_mediationLabels, known => adapterClassName.Contains(known.Adapter, StringComparison.OrdinalIgnoreCase)).Label
            ?? adapterClassName;
        Log.Info("Type Admob is : " + label);
        return label;
    }

    public override void Initialise(string? userID, Dictionary<string, string> config)
    {
        // Stands before the early return, so that a repeated call still brings a changed age to
        // later requests. The advert objects are built once only, so the supported types must be
        // known before the first call that builds one.
        tagForChild = IsChild;
        if (IsInitialised() || Sdk is not { } sdk)
            return;
        // A missing or unreadable value leaves useCOPPA false. It must be read before the set-up
        // below, which chooses the ad units by it.
        _ = bool.TryParse(config.GetValueOrDefault(JXAdsConfig.KEY_ADMOB_USE_COPPA), out useCOPPA);
        sdk.Start(m_appId_Android);
        if (ServesInterstitials)
            SetUpInterstitial(sdk);
        if (ServesRewardedVideos)
            SetUpRewardedVideo(sdk);
        if (ServesBanners)
            SetUpBanners(sdk);
        // Both calls do nothing for a kind that was not set up. Banners are not requested here.
        LoadInterstitial();
        LoadRewardedVideo();
    }

    /// <summary>
    /// The small banner speaks for all three, as SetUpBanners creates them together.
    /// </summary>
    public override bool IsInitialised() => interstitial is not null || rewardBasedVideo is not null || bannerViewSmall is not null;

    public override bool IsAdTypeInitialised(JXAds.AdType advertType)
        => IsInterstitial(advertType) && interstitial is not null
            || IsRewardedVideo(advertType) && rewardBasedVideo is not null
            || IsBanner(advertType) && bannerViewSmall is not null;

    /// <summary>
    /// Holds even while nothing is loaded; whether the advert can run is settled in Show, which
    /// raises the failed event if not.
    /// </summary>
    public override bool IsInterstitialAvailable() => true;

    public override bool IsLoadingInterstitial() => m_loading.Contains(interstitial);

    public override void LoadInterstitial()
    {
        // The Add comes last, so the advert is marked only when a request really follows;
        // otherwise nothing would take the mark away again.
        if (!IsSwitchedOn || interstitial is null || !m_loading.Add(interstitial))
            return;
        Log.Info("Ads -Admob- interstitial.LoadAd");
        // The request is copied without the birthday, so interstitials pass on only the gender and
        // the child tag.
        interstitial.Load(NewRequest() with { Birthday = null });
    }

    public override void ShowInterstitial() => Show(interstitial!, isVideo: false);

    public override bool IsRewardedVideoAvailable() => rewardBasedVideo?.IsLoaded == true;

    public override bool IsLoadingRewardedVideo() => m_loading.Contains(rewardBasedVideo);

    public override void LoadRewardedVideo()
    {
        if (!IsSwitchedOn || rewardBasedVideo is null || !m_loading.Add(rewardBasedVideo))
            return;
        Log.Info("Ads -Admob- rewardBasedVideo.LoadAd");
        // The SDK owns one shared video object, so the ad unit is named with each load and not at
        // creation.
        rewardBasedVideo.Load(NewRequest(), useCOPPA ? m_rewardedVideoAndroid_COPPA : m_rewardedVideoAndroid);
    }

    public override void ShowRewardedVideo() => Show(rewardBasedVideo!, isVideo: true);

    /// <summary>
    /// The loaded flags change only through SetBannerAdAvailable; a finished load raises its event
    /// and leaves them alone.
    /// </summary>
    public override bool IsBannerAdAvailable(bool large) => m_IsUsedForBanner && (large ? m_IsBannerLargeLoaded : m_IsBannerSmallLoaded);

    public override void SetBannerAdAvailable(bool large, bool available)
    {
        if (large)
            m_IsBannerLargeLoaded = available;
        else
            m_IsBannerSmallLoaded = available;
    }

    public override bool IsLoadingBanner(bool large) => m_loading.Contains(ViewOf(large));

    /// <summary>The bottom banner is loaded with every small one.</summary>
    public override void LoadBannerAd(bool large)
    {
        Log.Info("ADS -Admob- LoadBannerAd m_IsUsedForBanner" + m_IsUsedForBanner);
        if (!m_IsUsedForBanner || ViewOf(large) is not { } view || !m_loading.Add(view))
            return;
        Log.Info($"ADS -Admob- {NameOfView(large)} LoadAd");
        view.Load(NewRequest());
        // The bottom view exists whenever the small one does. Its own load is not tracked and
        // raises no provider event; the small view's mark guards both requests.
        if (!large)
            bannerViewBottom!.Load(NewRequest());
    }

    public override bool ShowBannerAd(bool large)
    {
        if (!m_IsUsedForBanner || ViewOf(large) is not { } view)
            return false;
        Log.Info("ADS -Admob- ShowBannerAd " + NameOfView(large));
        // Placed before it appears, because LateStep follows the frame only while one is shown.
        if (large)
            PlaceLargeBanner();
        view.Show();
        OnBannerAdDisplayed(large);
        GameAnalytics.Instance.AdvertShown(GetAdMediationName(view.AdapterClassName), "Banner");
        return true;
    }

    public override void CloseBannerAd(bool large) => ViewOf(large)?.Hide();

    public override void ShowBannerAdBottom()
    {
        if (bannerViewBottom is null)
            return;
        Log.Info("ADS -Admob- ShowBannerAd bottom");
        bannerViewBottom.Show();
    }

    public override void HideBannerAdBottom()
    {
        if (bannerViewBottom is null)
            return;
        Log.Info("ADS -Admob- HideBannerAd bottom");
        bannerViewBottom.Hide();
    }

    /// <summary>The frame moves when the window changes.</summary>
    protected override void LateStep()
    {
        if (LargeBannerFrame.Shown is not null && bannerViewLarge is not null)
            PlaceLargeBanner();
    }

    static string NameOfView(bool large) => large ? nameof(bannerViewLarge) : nameof(bannerViewSmall);

    IMobileBanner? ViewOf(bool large) => large ? bannerViewLarge : bannerViewSmall;

    AdRequest NewRequest()
    {
        AgeGateController player = AgeGateController.Instance;
        // The year is kept at 1 or above because DateTime accepts no lower one. In the year 2030
        // an age of 12 gives 1 January 2018.
        int yearOfBirth = Math.Max(1, Time.UtcNow.ToLocalTime().Year - player.UserAge);
        return new AdRequest(player.UserGender == "Male", new DateTime(yearOfBirth, 1, 1), tagForChild);
    }

    /// <summary>
    /// The switch is read again here, so an advert loaded earlier is refused once the network is
    /// switched off.
    /// </summary>
    void Show(IMobileAd advert, bool isVideo)
        => ShowOrFail(isVideo, IsSwitchedOn && advert.IsLoaded, "Admob", GetAdMediationName(advert.AdapterClassName), advert.Show);

    void SetUpInterstitial(IMobileAds sdk)
    {
        interstitial = sdk.CreateInterstitial(useCOPPA ? m_interstitialPhoneAndroid_COPPA : m_interstitialPhoneAndroid);
        WatchLoads(interstitial);
        // A failed load raises the same event as a failed show, so subscribers cannot tell them
        // apart.
        interstitial.FailedToLoad += _ => OnInterstitialFailed();
        interstitial.Opening += OnInterstitialDisplayed;
        interstitial.Closed += OnInterstitialClosed;
        OnInitInterstitialSuccess();
    }

    void SetUpRewardedVideo(IMobileAds sdk)
    {
        rewardBasedVideo = sdk.Rewarded;
        WatchLoads(rewardBasedVideo);
        rewardBasedVideo.Loaded += () => OnRewardedVideoAvalableChanged(true);
        rewardBasedVideo.FailedToLoad += _ =>
        {
            OnRewardedVideoAvalableChanged(false);
            OnRewardedVideoFailed();
        };
        rewardBasedVideo.Opening += OnRewardedVideoDisplayed;
        rewardBasedVideo.Rewarded += OnRewardedVideoReceivedReward;
        rewardBasedVideo.Closed += OnRewardedVideoClosed;
        OnInitRewardVideoSuccess();
    }

    void SetUpBanners(IMobileAds sdk)
    {
        string smallId = useCOPPA ? m_bannerAdSmallPhoneAndroid_COPPA : m_bannerAdSmallPhoneAndroid;
        string largeId = useCOPPA ? m_bannerAdLargePhoneAndroid_COPPA : m_bannerAdLargePhoneAndroid;
        bannerViewLarge = sdk.CreateBanner(largeId, BannerPlace.MediumRectangle);
        bannerViewSmall = sdk.CreateBanner(smallId, BannerPlace.TopStrip);
        bannerViewBottom = sdk.CreateBanner(smallId, BannerPlace.BottomStrip);
        WatchBanner(bannerViewLarge, large: true);
        WatchBanner(bannerViewSmall, large: false);
        OnInitBannerSuccess();
    }

    void WatchBanner(IMobileBanner view, bool large)
    {
        WatchLoads(view);
        view.Loaded += () => OnBannerAdLoad(large);
        view.Opening += () => OnBannerAdDisplayed(large);
        view.Closed += () => OnBannerAdClosed(large);
    }

    /// <summary>
    /// Called before the other handlers are added, so with handlers run in order of subscription
    /// the mark is gone when they run, and one that asks for a new load is not turned away.
    /// </summary>
    void WatchLoads(IMobileAd advert)
    {
        advert.Loaded += () => m_loading.Remove(advert);
        advert.FailedToLoad += _ => m_loading.Remove(advert);
    }

    /// <summary>In the frame of its page. Without one it is centred, as far from the top as from the left.</summary>
    void PlaceLargeBanner()
    {
        float width = bannerViewLarge!.WidthInPixels;
        // Pixels per unit of the SDK, which takes positions in its own units. With a banner 750
        // pixels wide, an SDK width of 300 and a screen of 1080, density is 2.5, the centred
        // corner is 165 pixels and the position 66, on both axes; fractions are cut off.
        float density = width / Sdk!.MediumRectangleWidth;
        Vector2 corner = LargeBannerFrame.Shown?.Corner ?? new Vector2((Screen.Width - width) / 2);
        bannerViewLarge.SetPosition((int)(corner.X / density), (int)(corner.Y / density));
    }
}
