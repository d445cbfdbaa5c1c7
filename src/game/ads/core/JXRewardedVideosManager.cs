using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>Videos that the player chooses to watch for a reward. The store names the reward before each show.</summary>
public sealed class JXRewardedVideosManager : FullScreenAdManager
{
    const double SecondsOfCachedAvailability = 5;

    static JXRewardedVideosManager? s_instance;
    static bool lastIsVideoReady;
    static double? timeLastCheckIsVideoReady;

    string? m_rewardID = "";

    internal JXRewardedVideosManager() : base(
        JXAdsConfig.KEY_REWARDED_VIDEO,
        (AdType.RewardedVideo, AdType.RewardedVideoRestricted),
        (AdType.RewardedVideo_Fb1, AdType.RewardedVideoRestricted_Fb1),
        (AdType.RewardedVideo_Fb2, AdType.RewardedVideoRestricted_Fb2))
        => s_instance = this;

    private protected override bool TriesEveryFallBack => true;

    public static bool IsShowingAdvert() => s_instance?.IsShowing == true;

    public static bool IsLoadingAdvert() => s_instance?.Primary.IsLoading == true;

    /// <summary>Cheap enough for every frame: the network's answer is kept for five seconds.</summary>
    public static bool IsVideoAvailable()
    {
        if (s_instance?.Primary is not { IsInitialised: true } primary)
            return false;
        if (timeLastCheckIsVideoReady is not { } then || Time.RealNow - then > SecondsOfCachedAvailability)
        {
            lastIsVideoReady = primary.IsAvailable;
            timeLastCheckIsVideoReady = Time.RealNow;
        }
        return lastIsVideoReady;
    }

    public static void LoadVideo() => s_instance?.Primary.Load();

    public static void SetVideoAdRewardID(string rewardID) => s_instance?.m_rewardID = rewardID;

    public static void ShowVideo() => s_instance?.ShowPrimary(IsVideoAvailable());

    /// <summary>The reward id is used up, so a network that reports twice pays once.</summary>
    internal static void AwardReward(SDKNetwork network, AdType advertType)
    {
        string? rewardID = s_instance!.m_rewardID;
        s_instance.m_rewardID = null;

        // One save holds both the reward and the count of the button that offered it.
        PropertyStore.SaveAfter(() => JXAds.Callbacks.OnRewardedVideoReceivedReward(network, advertType, success: true, rewardID));
    }

    private protected override void Subscribe(JXAdProvider provider, Slot slot)
    {
        provider.onInitRewardVideoSuccessEvent += slot.Load;
        provider.onRewardedVideoDisplayedEvent += slot.OnDisplayed;
        provider.onRewardedVideoClosedEvent += slot.OnClosed;
        provider.onRewardedVideoFailedEvent += slot.OnFailed;
        provider.onRewardedVideoReceivedRewardEvent += slot.OnReceivedReward;
        provider.onRewardedVideoAvalableChangeEvent += slot.OnAvailableChanged;
    }

    private protected override void Unsubscribe(JXAdProvider provider, Slot slot)
    {
        provider.onInitRewardVideoSuccessEvent -= slot.Load;
        provider.onRewardedVideoDisplayedEvent -= slot.OnDisplayed;
        provider.onRewardedVideoClosedEvent -= slot.OnClosed;
        provider.onRewardedVideoFailedEvent -= slot.OnFailed;
        provider.onRewardedVideoReceivedRewardEvent -= slot.OnReceivedReward;
        provider.onRewardedVideoAvalableChangeEvent -= slot.OnAvailableChanged;
    }

    private protected override void LogProviders()
    {
        Log.Info("ADS FB1 rewarded video------");
        Log.Info("ADS m_adProvider_Fb1 = " + FirstFallBack.Provider?.GetNetworkSDK());
        Log.Info("ADS FB2 rewarded video------");
        Log.Info("ADS m_adProvider_Fb2 = " + SecondFallBack.Provider?.GetNetworkSDK());
    }

    private protected override void LogFirstFallBack() => Log.Info($"ADS IsVideoAvailable_Fb1={FirstFallBack.IsAvailable}::{IsShowing}");

    private protected override void OnAllSlotsFailed()
    {
        string rewardID = m_rewardID ?? "";
        m_rewardID = null;
        EventDispatch.GenerateEvent("RewardedVideoNotShown", rewardID);
    }

    private protected override bool IsLoading(JXAdProvider provider) => provider.IsLoadingRewardedVideo();

    private protected override bool IsAvailable(JXAdProvider provider) => provider.IsRewardedVideoAvailable();

    private protected override void Load(JXAdProvider provider) => provider.LoadRewardedVideo();

    private protected override void Show(JXAdProvider provider) => provider.ShowRewardedVideo();
}
