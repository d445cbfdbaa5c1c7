namespace Farlane.Game;

/// <summary>Stands in: what the advert networks tell the game.</summary>
public sealed class JXAdsCallbacks
{
    public static event Action<JXAds.SDKNetwork, JXAds.AdType>? onAdDisplayedEvent;
    public static event Action<JXAds.SDKNetwork, JXAds.AdType>? onAdClosedEvent;
    public static event Action<JXAds.SDKNetwork, JXAds.AdType, bool, string?>? onRewardedVideoReceivedRewardEvent;
    public static event Action<JXAds.SDKNetwork, JXAds.AdType, int>? onOfferwallReceivedRewardEvent;

    public void OnAdDisplayed(JXAds.SDKNetwork network, JXAds.AdType advertType) => onAdDisplayedEvent?.Invoke(network, advertType);

    public void OnAdClosed(JXAds.SDKNetwork network, JXAds.AdType advertType) => onAdClosedEvent?.Invoke(network, advertType);

    public void OnRewardedVideoReceivedReward(JXAds.SDKNetwork network, JXAds.AdType advertType, bool success, string? rewardID)
        => onRewardedVideoReceivedRewardEvent?.Invoke(network, advertType, success, rewardID);

    public void OnOfferwallReceivedReward(JXAds.SDKNetwork network, int rewardAmount)
        => onOfferwallReceivedRewardEvent?.Invoke(network, JXAds.AdType.Offerwall, rewardAmount);
}
