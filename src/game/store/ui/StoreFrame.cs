namespace Farlane.Game;

/// <summary>The title, the tabs and the ground of the store's pages, which stay while those change.</summary>
public sealed class StoreFrame : OverlayRoot
{
    [Authored] SceneObject m_tabs = null!;

    MenuEnums m_page;

    public void GoBack() => MenuStack.MoveToPage(MenuEnums.none, false);

    /// <summary>The tabs look around when they are enabled.</summary>
    protected override void Step()
    {
        if (!IsShowing || m_page == MenuStack.GetCurrentPageEnum())
            return;
        m_page = MenuStack.GetCurrentPageEnum();
        m_tabs.Active = false;
        m_tabs.Active = true;
    }
}
