namespace Farlane.Game;

/// <summary>
/// Loaded over the main menu, it opens every registered dialog in turn. N shows the next one and P the one before; one that needs values gets
/// them from <see cref="DialogSamples"/>.
/// </summary>
public sealed class DialogGallery : Component
{
    int m_index = -1;

    public static void Show(string identifier)
    {
        CloseAll();
        DialogSamples.Open(identifier);
    }

    public static void CloseAll()
    {
        // Closing one may open the next, as a failed gate opens its notice. So many are never open by right.
        const int MostDialogs = 20;
        for (int closed = 0; closed < MostDialogs && DialogStack.IsDialogShown; closed++)
            DialogStack.HideDialog();
    }

    protected override void Step()
    {
        if (Input.IsPressed(Key.N))
            Turn(1);
        else if (Input.IsPressed(Key.P))
            Turn(-1);
    }

    void Turn(int by)
    {
        List<string> identifiers = DialogStack.DialogPageIDs;
        m_index = (m_index + by + identifiers.Count) % identifiers.Count;
        Show(identifiers[m_index]);
    }
}
