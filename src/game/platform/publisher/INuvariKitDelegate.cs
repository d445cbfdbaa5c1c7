namespace Farlane.Game;

/// <summary>Hears the callbacks of the publisher's SDK.</summary>
public interface INuvariKitDelegate
{
    void didCompleteRewardedAd(string rewardId, int rewardQuantity);
    void onMenuOpened();
    void onMenuClosed();
    void onCustomUrl(string url);
    void onOffersAvailable();
}
