namespace Farlane.Game;

/// <summary>Offers to share the film of a run.</summary>
public sealed class Dialog_VideoRecorderPrompt : DialogRoot
{
    public static bool ValidToDisplay() => VideoRecorder.Useable;

    public static bool Display()
    {
        DialogStack.ShowDialog("VideoRecorder Prompt Dialog");
        return true;
    }

    public void Trigger_OKButtonPressed() => EventDispatch.GenerateEvent("ShareVideoRequest");
}
