namespace Farlane.Game;

/// <summary>Help is the publisher's menu. It must stand behind <see cref="MarketSupport"/> in the scene.</summary>
public sealed class GlobalMarketSupport : Component, IMarketSupport
{
    public void OpenSupportPage() => NuvariKit.INSTANCE.showMenu();

    protected override void Wake() => MarketSupport.Instance.SetMarketSupport(this, "Global");
}
