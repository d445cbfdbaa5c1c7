namespace Farlane.Game;

/// <summary>Leads to a page of the store, and stands out on that page.</summary>
public sealed class StoreTab : ShowMenu
{
    /// <summary>In design units: the cards stay inside their panel.</summary>
    const float Glide = 24;

    [Authored] Sprite m_currentFace = null!;

    protected override void Start()
    {
        base.Start();
        if (m_enumID == MenuEnums.menu_store_wallpapers && !Wallpapers.CanDeliver)
            Object.Active = false;
    }

    public override void Show() => MenuStack.MoveToPage(m_enumID, m_ReplaceCurrentPage, FindStart());

    protected override void LateStep() => Need<Image>().Override = MenuStack.GetCurrentPageEnum() == m_enumID ? m_currentFace : null;

    /// <summary>The page comes from the side on which this tab stands of the one that is left. The upgrades lie deeper.</summary>
    Vector2? FindStart()
    {
        if (m_ReplaceCurrentPage)
            foreach (StoreTab tab in Object.Parent!.GetAll<StoreTab>(Reach.Children))
                if (tab.m_enumID == MenuStack.GetCurrentPageEnum())
                    return Glide * Vector2.Normalize((Transform.Position - tab.Transform.Position).AsVector2());
        return null;
    }
}
