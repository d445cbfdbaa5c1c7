namespace Farlane.Game;

/// <summary>Lets content show or hide a section of a page.</summary>
public sealed class ShopRingSectionVisibility : Component
{
    [Authored] SceneObject? m_gameObjectToDisable;

    public void Show(bool show) => m_gameObjectToDisable?.Active = show;
}
