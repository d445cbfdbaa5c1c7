namespace Farlane.Game;

/// <summary>Offers a newer version of the game, once between two starts.</summary>
public sealed class Dialog_AppUpdate : DialogRoot
{
    static int countCall;

    public static bool Display()
    {
        if (++countCall > 1)
            return false;
        DialogQueue.Add(Open);
        return true;
    }

    public void UpdateToNewVersion() => DialogContent_AppUpdate.Instance.Trigger_UpdateToNewVersion();

    public void Trigger_DoNotUpdate() => Dismiss();

    static void Open() => DialogStack.ShowDialog("App Update Dialog");
}
