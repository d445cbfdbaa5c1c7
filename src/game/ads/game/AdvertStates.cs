using static Farlane.Game.JXAdsConfig;

namespace Farlane.Game;

/// <summary>Starts the adverts once the player's age is known, and takes most of them away when the player has paid.</summary>
public sealed class AdvertStates : Component
{
    const string FlagRoot = "adstate";

    Routine? m_waitForConnection;

    // The server's wishes. Only the advert before the results follows them.
    public static bool AdsEnabled { get; private set; } = true;
    public static int AdsMainMenuRate { get; private set; }
    public static int AdsResultScreenRate { get; private set; }
    public static bool AdsOnFirstInteraction { get; private set; }
    public static int RunsBeforeAds { get; private set; }

    /// <summary>One run in so many ends with an advert, and none of the first few.</summary>
    public static bool IsResultScreenDue
    {
        get
        {
            int run = PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) - RunsBeforeAds;
            return AdsEnabled && AdsResultScreenRate > 0 && run > 0 && run % AdsResultScreenRate == 0;
        }
    }

    public static void InitialiseAdvertising()
    {
        JXAds.Initialise(BuildConfiguration());
        if (FrameplayManager.Instance is not { Exists: true } billboards)
            return;
        AgeGateController player = AgeGateController.Instance;
        if (PaidUser.RemovedAds)
            billboards.Shutdown();
        else
            billboards.Initialize(API.Instance?.PlayerId, player.UserGender, player.UserAge, $"{QVLanguage.State.CurrentLanguage}");
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, "FeatureStateReady", "AgeConfirmed", "PlayerDeclaredAge", "OnRemovedAds");
        if (FeatureState.Ready)
            GetFeatureState();
    }

    static void GetFeatureState()
    {
        AdsEnabled = FeatureState.GetBoolWithDefault(true, FlagRoot, "enable");
        AdsMainMenuRate = FeatureState.GetIntWithDefault(2, FlagRoot, "mm_rate");
        AdsResultScreenRate = FeatureState.GetIntWithDefault(3, FlagRoot, "result_rate");
        AdsOnFirstInteraction = FeatureState.GetBoolWithDefault(true, FlagRoot, "ads_on_first_interaction");
        RunsBeforeAds = FeatureState.GetIntWithDefault(0, FlagRoot, "runs_before_ads");
    }

    static Dictionary<string, string> BuildConfiguration()
    {
        bool areAdvertsRestricted = AgeRestriction.IsRestricted(AgeRestriction.RestrictedFeature.Adverts);
        bool areVideosRestricted = AgeRestriction.IsRestricted(AgeRestriction.RestrictedFeature.Rewarded);
        string adverts = areAdvertsRestricted ? VALUE_RESTRICTED : VALUE_NOT_RESTRICTED;
        string videos = areVideosRestricted ? VALUE_RESTRICTED : VALUE_NOT_RESTRICTED;
        string unlessPaid = PaidUser.RemovedAds ? VALUE_OFF : adverts;
        var config = new Dictionary<string, string>
        {
            [KEY_BANNER_AD] = unlessPaid,
            [KEY_INTERSTITIAL] = unlessPaid,
            [KEY_NATIVE_ADS] = unlessPaid,
            [KEY_CROSS_PROMOTION] = adverts,
            [KEY_REWARDED_VIDEO] = FeatureSupport.IsLowEndDevice() ? VALUE_OFF : videos,
            [KEY_OFFERWALL] = videos,
            [KEY_USER_ID] = UserIdentification.Current,
        };
        if (areAdvertsRestricted)
            config[KEY_MOPUB_USE_COPPA] = VALUE_YES;
        if (areVideosRestricted)
            config[KEY_IRONSOURCE_USE_COPPA] = VALUE_YES;
        return config;
    }

    static IEnumerator InitialiseWhenConnected()
    {
        while (!Internet.ConnectionAvailable())
            yield return null;
        InitialiseAdvertising();
    }

    void Event_FeatureStateReady() => GetFeatureState();

    void Event_AgeConfirmed()
    {
        m_waitForConnection?.Stop();
        m_waitForConnection = StartRoutine(InitialiseWhenConnected());
    }

    /// <summary>The options can make a grown-up a child, who must not get the other's adverts until the next start.</summary>
    void Event_PlayerDeclaredAge() => Event_AgeConfirmed();

    void Event_OnRemovedAds() => InitialiseAdvertising();
}
