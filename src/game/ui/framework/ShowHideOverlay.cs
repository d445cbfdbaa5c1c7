namespace Farlane.Game;

/// <summary>Lets a button open and close an overlay.</summary>
public sealed class ShowHideOverlay : Component
{
    [Authored] string m_Identifier = "";

    public void Show() => OverlaySystem.Instance.ShowOverlay(m_Identifier);

    public void Hide() => OverlaySystem.Instance.HideOverlay(m_Identifier);
}
