namespace Farlane.Game;

/// <summary>Hides the way to the store's free entries from a player who is offered none.</summary>
public sealed class FreeRingsEntriesVisibility : Component
{
    [Authored] SceneObject? m_gameObjectToDisable;

    protected override void OnEnabled() => m_gameObjectToDisable?.Active = !StoreUtils.IsFreeRingsCompletelyRestricted();
}
