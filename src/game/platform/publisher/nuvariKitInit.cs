namespace Farlane.Game;

/// <summary>Starts the publisher's SDK and tells it which device this is.</summary>
public sealed class nuvariKitInit : Component, INuvariKitDelegate
{
    // The game has adverts and offers of its own, and need not know of the menu.
    public void didCompleteRewardedAd(string rewardId, int rewardQuantity) { }
    public void onMenuOpened() { }
    public void onMenuClosed() { }
    public void onCustomUrl(string url) { }
    public void onOffersAvailable() { }

    protected override void Start()
    {
        NuvariKit.INSTANCE.setDelegate(this);
        NuvariKit.INSTANCE.initNuvariKit(Object.Name);
        if (API.Instance is { } api)
            NuvariKit.INSTANCE.setGuid(api.DeviceId);
    }
}
