namespace Farlane.Game;

/// <summary>A note that some things cost real money, or that this store charges nobody. It stands on the store's page for the first visit only.</summary>
public sealed class IAPWarnDialog : Component
{
    const string CanShowProperty = "IAPWarnCanShow";

    [Authored] bool m_ShouldShow = true;
    [Authored] SceneObject m_panel = null!;

    protected override void OnEnabled()
    {
        m_panel.Active = m_ShouldShow && PropertyStore.ActiveProperties?.GetIntWithDefault(CanShowProperty, 1) > 0;
        if (!m_panel.Active)
            return;
        if (MotraIAPHandler.IsTestStore)
            m_panel.Need<Text>().Id = "PLATFORM_PAY_NO_MONEY";

        // It stands at the top of the list, and is not seen by whoever comes for the star rings further down.
        if (!Need<MenuStore>(Reach.Parents).BeginsWithStarRings)
            PropertyStore.Store(CanShowProperty, 0);
    }
}
