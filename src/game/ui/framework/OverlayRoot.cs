namespace Farlane.Game;

/// <summary>A panel over the pages that takes no part in going forward and back: the ring bar, the parts of the HUD.</summary>
public class OverlayRoot : UGUIRoot
{
    protected override void Start()
    {
        base.Start();
        OverlaySystem.Instance.RegisterOverlayRoot(this);
    }

    public override void Close() => OverlaySystem.Instance.HideOverlay(this);
}
