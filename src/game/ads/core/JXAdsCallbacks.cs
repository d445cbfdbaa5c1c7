/*
 * Passes what the advert managers report on to the rest of the game. A manager calls one of the On
 * methods on JXAds.Callbacks, which invokes the delegate behind the matching static event. The
 * delegates are static, so subscribers need no instance, and a handler stays subscribed until it
 * is removed. Subscribing goes through AddOnce, and a report without subscribers does nothing.
 */
using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>What the advert networks tell the game. A handler that is subscribed twice is called once.</summary>
public sealed class JXAdsCallbacks
{
    static Action<SDKNetwork, AdType>? m_onAdDisplayed;
    static Action<SDKNetwork, AdType>? m_onAdClosed;
    static Action<SDKNetwork, AdType, bool, string?>? m_onRewardedVideoReceivedReward;
    static Action<SDKNetwork, AdType, bool>? m_onRewardedVideoAvalableChange;
    static Action<SDKNetwork, AdType, int>? m_onOfferwallReceivedReward;

    /// <summary>Comes once more for each network that takes over from one that failed.</summary>
    public static event Action<SDKNetwork, AdType> onAdDisplayedEvent
    {
        add => AddOnce(ref m_onAdDisplayed, value);
        remove => m_onAdDisplayed -= value;
    }

    /// <summary>Ends every full-screen advert that was asked for, also one that was never displayed.</summary>
    public static event Action<SDKNetwork, AdType> onAdClosedEvent
    {
        add => AddOnce(ref m_onAdClosed, value);
        remove => m_onAdClosed -= value;
    }

    public static event Action<SDKNetwork, AdType, bool, string?> onRewardedVideoReceivedRewardEvent
    {
        add => AddOnce(ref m_onRewardedVideoReceivedReward, value);
        remove => m_onRewardedVideoReceivedReward -= value;
    }

    public static event Action<SDKNetwork, AdType, bool> onRewardedVideoAvailableChangeEvent
    {
        add => AddOnce(ref m_onRewardedVideoAvalableChange, value);
        remove => m_onRewardedVideoAvalableChange -= value;
    }

    public static event Action<SDKNetwork, AdType, int> onOfferwallReceivedRewardEvent
    {
        add => AddOnce(ref m_onOfferwallReceivedReward, value);
        remove => m_onOfferwallReceivedReward -= value;
    }

    public void OnAdDisplayed(SDKNetwork network, AdType advertType) => m_onAdDisplayed?.Invoke(network, advertType);

    /// <summary>
    /// Banners report their close here too, so a handler that waits for a full-screen advert has to
    /// look at the type.
    /// </summary>
    public void OnAdClosed(SDKNetwork network, AdType advertType) => m_onAdClosed?.Invoke(network, advertType);

    public void OnRewardedVideoReceivedReward(SDKNetwork network, AdType advertType, bool success, string? rewardID)
        => m_onRewardedVideoReceivedReward?.Invoke(network, advertType, success, rewardID);

    /// <summary>
    /// Full-screen slots pass the unrestricted type here even while restricted adverts are served:
    /// the change says RewardedVideo where the close says RewardedVideoRestricted.
    /// </summary>
    public void OnRewardedVideoAvalableChange(SDKNetwork network, AdType advertType, bool avalable)
        => m_onRewardedVideoAvalableChange?.Invoke(network, advertType, avalable);

    public void OnOfferwallReceivedReward(SDKNetwork network, int rewardAmount)
        => m_onOfferwallReceivedReward?.Invoke(network, AdType.Offerwall, rewardAmount);

    static void AddOnce<T>(ref T? handlers, T handler) where T : Delegate
    {
        // Delegates are equal when target and method are equal, so one remove undoes repeated adds
        // of the same handler. With no handlers yet the test gives null, which is not true, and
        // Combine returns the new handler alone.
        if (handlers?.GetInvocationList().Contains(handler) != true)
            handlers = (T)Delegate.Combine(handlers, handler);
    }
}
