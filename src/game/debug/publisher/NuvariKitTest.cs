namespace Farlane.Game;

/// <summary>Becomes the delegate of the publisher's SDK and logs every callback.</summary>
public sealed class NuvariKitTest : Component, INuvariKitDelegate
{
    public void ShowNuvariKitDebugMenu() => NuvariKitDebugMenu.ShowNuvariKitDebugMenu();

    public void didCompleteRewardedAd(string rewardId, int rewardQuantity) => Tell($"didCompleteRewardedAd({rewardId}, {rewardQuantity})");

    public void onMenuOpened() => Tell("onMenuOpened()");

    public void onMenuClosed() => Tell("onMenuClosed()");

    public void onCustomUrl(string url) => Tell($"onCustomUrl({url})");

    public void onOffersAvailable() => Tell("onOffersAvailable()");

    /// <summary>Puts the implementation that only logs in place of the platform's, until the game ends.</summary>
    public void UseEditorImplementation()
    {
        NuvariKit.INSTANCE.nuvariKit = new NuvariKit_MotraEditor();
        NuvariKit.INSTANCE.initNuvariKit(Object.Name);
        Introduce();
    }

    protected override void Start() => Introduce();

    void Introduce()
    {
        NuvariKit.INSTANCE.setGuid("GUID123");
        NuvariKit.INSTANCE.setDelegate(this);
    }

    static void Tell(string callback) => Log.Info($"[nuvariKit/test] {callback}");
}
