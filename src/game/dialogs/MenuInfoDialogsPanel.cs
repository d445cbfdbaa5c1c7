namespace Farlane.Game;

/// <summary>For the debug page: shows every fixed message, each when the one before has been closed.</summary>
public sealed class MenuInfoDialogsPanel : Component
{
    public void CycleGeneralInfoDialogs()
    {
        StopRoutines();
        StartRoutine(ShowNextDialog());
    }

    static IEnumerator ShowNextDialog()
    {
        foreach (DialogContent_GeneralInfo.Type preset in Enum.GetValues<DialogContent_GeneralInfo.Type>())
        {
            while (DialogStack.IsDialogShown)
                yield return null;
            DialogContent_GeneralInfo.Display(preset);
        }
    }
}
