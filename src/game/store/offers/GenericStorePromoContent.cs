namespace Farlane.Game;

/// <summary>Fills the dialog of any promotion but the starter pack.</summary>
public sealed class GenericStorePromoContent : StorePromoContentBase
{
    [Authored] Text m_promoTitle = null!;
    [Authored] Text m_promoDesc = null!;
    [Authored] Image m_picture = null!;

    /// <summary>Where the promotion's goods are.</summary>
    [Authored] public MenuEnums m_menuPage = MenuEnums.menu_store_rings;

    public void Trigger_ShowPage() => MenuStack.MoveToPage(m_menuPage, false);

    protected override void UpdateContent()
    {
        m_promoTitle.Content = Promotions.GetActiveTitle() ?? "";
        m_promoDesc.Content = Promotions.GetActiveDesc() ?? "";
        m_picture.Sprite = Promotions.GetActiveIconSprite() ?? m_picture.Sprite;
    }
}
