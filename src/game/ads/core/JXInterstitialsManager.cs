using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>Full-screen adverts at moments that the game chooses.</summary>
public sealed class JXInterstitialsManager : FullScreenAdManager
{
    static JXInterstitialsManager? s_instance;

    internal JXInterstitialsManager() : base(
        JXAdsConfig.KEY_INTERSTITIAL,
        (AdType.Interstitial, AdType.InterstitialRestricted),
        (AdType.Interstitial_Fb1, AdType.InterstitialRestricted_Fb1),
        (AdType.Interstitial_Fb2, AdType.InterstitialRestricted_Fb2))
        => s_instance = this;

    private protected override bool TriesEveryFallBack => false;

    public static bool IsShowingAdvert() => s_instance?.IsShowing == true;

    public static bool IsInterstitialAvailable() => s_instance?.Primary.IsAvailable == true;

    public static void LoadInterstitial() => s_instance?.Primary.Load();

    /// <summary>After true a close follows, perhaps before this call returns.</summary>
    public static bool ShowInterstitial() => s_instance?.ShowPrimary(IsInterstitialAvailable()) == true;

    public static void CancelInterstitial() => s_instance?.GiveUp();

    public override void Initialise(Dictionary<string, string> config, string? userID)
    {
        if (!Platform.IsIPhone || ParentalGateController.Instance.AgeParentalGateEnough)
            base.Initialise(config, userID);
    }

    private protected override void Subscribe(JXAdProvider provider, Slot slot)
    {
        provider.onInitInterstitialSuccessEvent += slot.Load;
        provider.onInterstitialDisplayedEvent += slot.OnDisplayed;
        provider.onInterstitialClosedEvent += slot.OnClosed;
        provider.onInterstitialFailedEvent += slot.OnFailed;
    }

    private protected override void Unsubscribe(JXAdProvider provider, Slot slot)
    {
        provider.onInitInterstitialSuccessEvent -= slot.Load;
        provider.onInterstitialDisplayedEvent -= slot.OnDisplayed;
        provider.onInterstitialClosedEvent -= slot.OnClosed;
        provider.onInterstitialFailedEvent -= slot.OnFailed;
    }

    private protected override void LogFirstFallBack()
    {
        Log.Info("ADS s_instance.m_adProvider_Fb1.IsAdTypeInitialised = " + FirstFallBack.IsInitialised);
        Log.Info("ADS s_instance.m_adProvider_Fb1.IsInterstitialAvailable = " + FirstFallBack.IsAvailable);
    }

    private protected override bool IsLoading(JXAdProvider provider) => provider.IsLoadingInterstitial();

    private protected override bool IsAvailable(JXAdProvider provider) => provider.IsInterstitialAvailable();

    private protected override void Load(JXAdProvider provider) => provider.LoadInterstitial();

    private protected override void Show(JXAdProvider provider) => provider.ShowInterstitial();
}
