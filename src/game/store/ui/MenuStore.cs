namespace Farlane.Game;

/// <summary>A page of the store.</summary>
public class MenuStore : MenuRoot
{
    [Authored] protected StoreFrontIndividual? m_storeFront;

    /// <summary>For the next time that it is shown: their packs stand far below those of rings.</summary>
    public bool BeginsWithStarRings { get; set; }

    /// <summary>Read by a binding.</summary>
    public bool m_showRemoveAdsString => !PaidUser.RemovedAds;

    public override IEnumerator Preload() => m_storeFront?.FillDuring(base.Preload()) ?? base.Preload();

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_storeFront?.Open();
        if (BeginsWithStarRings)
            m_storeFront?.HighlightStarRings();
        BeginsWithStarRings = false;
        TopRingBarOverlay.Instance?.StoreButtonsEnabled =
            m_enumID is MenuEnums.menu_store_wallpapers or MenuEnums.menu_store_free_rings or MenuEnums.menu_store_upgrades;
        TopRingBarOverlay.Instance?.SettingsButtonEnabled = false;
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.Store);
    }

    public override void Hide()
    {
        m_storeFront?.Close();
        base.Hide();
        TopRingBarOverlay.Instance?.SettingsButtonEnabled = true;
        if (MenuStack.NextPage is not MenuStore)
            TopRingBarOverlay.Instance?.StoreButtonsEnabled = true;
    }
}
