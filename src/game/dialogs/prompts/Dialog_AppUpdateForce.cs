namespace Farlane.Game;

/// <summary>Demands a newer version of the game. It cannot be closed.</summary>
public sealed class Dialog_AppUpdateForce : DialogRoot
{
    public static bool Display()
    {
        DialogQueue.Add(Open);
        return true;
    }

    public void UpdateToNewVersion() => DialogContent_AppUpdate.Instance.Trigger_UpdateToNewVersion();

    /// <summary>Without the update there is nothing to do but leave.</summary>
    public void Trigger_DoNotUpdate() => App.Quit();

    static void Open() => DialogStack.ShowDialog("App Force Update Dialog");
}
