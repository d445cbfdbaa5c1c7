namespace Farlane.Game;

/// <summary>The title, the tabs and the ground of the store's pages, which stay while those change.</summary>
public sealed class StoreFrame : OverlayRoot
{
    public void GoBack() => MenuStack.MoveToPage(MenuEnums.none, false);
}
