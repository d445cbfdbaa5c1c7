namespace Farlane.Game;

/// <summary>Three lists of all that is registered: pages, dialogs and overlays. Choosing one opens it.</summary>
public sealed class DebugOpenPage : Component
{
    const int NoChoice = -1;

    [Authored] DropDown? m_menuDropdown;
    [Authored] DropDown? m_dialogDropdown;
    [Authored] DropDown? m_overlayDropdown;

    public void OpenMenu()
    {
        if (TakeChoice(m_menuDropdown) is { } page)
            MenuStack.MoveToPage(Enum.Parse<MenuEnums>(page), false);
    }

    public void OpenDialog()
    {
        if (TakeChoice(m_dialogDropdown) is { } dialog)
            DialogSamples.Open(dialog);
    }

    /// <summary>An overlay has no button that closes it, so choosing an open one does.</summary>
    public void OpenOverlay()
    {
        if (TakeChoice(m_overlayDropdown) is not { } overlay)
            return;
        if (OverlaySystem.Instance.IsOpen(overlay))
            OverlaySystem.Instance.HideOverlay(overlay);
        else
            OverlaySystem.Instance.ShowOverlay(overlay);
    }

    protected override void OnEnabled()
    {
        m_menuDropdown?.Options = [.. MenuSceneRegistrar.GetAllRegisteredKeys().Order()];
        m_dialogDropdown?.Options = [.. DialogStack.DialogPageIDs.Order()];
        m_overlayDropdown?.Options = [.. OverlaySystem.OverlayPageIDs.Order()];
    }

    // The list forgets it, because it would not tell of the same choice twice.
    static string? TakeChoice(DropDown? list)
    {
        string? choice = list?.Options.ElementAtOrDefault(list.Chosen);
        list?.Chosen = NoChoice;
        return choice;
    }
}
