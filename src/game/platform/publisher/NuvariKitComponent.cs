namespace Farlane.Game;

/// <summary>Stands in: hands the messages of the publisher's SDK to its delegate. It knows those of the menu only.</summary>
public sealed class NuvariKitComponent : Component
{
    protected override void Start() => NuvariKit.INSTANCE.initNuvariKit(Object.Name);

    void handleMenuOpened(string message) => NuvariKit.INSTANCE.getDelegate()?.onMenuOpened();

    void handleMenuClosed(string message) => NuvariKit.INSTANCE.getDelegate()?.onMenuClosed();
}
