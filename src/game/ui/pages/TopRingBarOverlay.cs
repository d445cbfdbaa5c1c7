namespace Farlane.Game;

/// <summary>Stands in: the bar of level and balances above the pages.</summary>
public sealed class TopRingBarOverlay : OverlayRoot
{
    public static TopRingBarOverlay Instance { get; private set; } = null!;

    public bool SettingsButtonEnabled { get; set; } = true;
    public bool StoreButtonsEnabled { get; set; } = true;

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
    }
}
