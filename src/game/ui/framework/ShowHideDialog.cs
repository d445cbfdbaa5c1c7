namespace Farlane.Game;

/// <summary>Opens and closes a dialog. While there is no such dialog, the button beside it is inactive.</summary>
public sealed class ShowHideDialog : Component
{
    [Authored] string m_Identifier = "";

    public void Show() => DialogStack.ShowDialog(m_Identifier);

    public void Hide() => DialogStack.HideDialog(m_Identifier);

    protected override void Start() => CheckTarget();

    public void CheckTarget()
    {
        if (DialogStack.DialogPageIDs.Contains(m_Identifier))
            return;
        UnknownScreen.Report(m_Identifier, Object.Source);
        Get<QVSelectable>()?.Interactable = false;
    }
}
