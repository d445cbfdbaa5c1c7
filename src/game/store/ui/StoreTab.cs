namespace Farlane.Game;

/// <summary>Leads to a page of the store, and stands out on that page.</summary>
public sealed class StoreTab : ShowMenu
{
    [Authored] Sprite m_currentFace = null!;

    protected override void Start()
    {
        base.Start();
        if (m_enumID == MenuEnums.menu_store_wallpapers && !Wallpapers.CanDeliver)
            Object.Active = false;
    }

    protected override void LateStep() => Need<Image>().Override = MenuStack.GetCurrentPageEnum() == m_enumID ? m_currentFace : null;
}
