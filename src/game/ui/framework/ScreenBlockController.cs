namespace Farlane.Game;

/// <summary>Catches all input while a purchase or a video is being started. A dialog, or the return from another program, lifts the block.</summary>
public sealed class ScreenBlockController : MonoSingleton<ScreenBlockController>
{
    [Authored] public SceneObject ScreenBlockCanvas = null!;

    /// <summary>The canvas stops pointers and the keys of buttons. Whoever reads keys or swipes by itself asks this.</summary>
    public static bool IsBlocking => Instance is { Exists: true, ScreenBlockCanvas.Active: true };

    public void BlockForFiveSeconds() => BlockForXSeconds(5);

    public void BlockForXSeconds(int x) => StartRoutine(BlockForSeconds(x));

    public void Block(bool isBlocking) => ScreenBlockCanvas.Active = isBlocking;

    public void DisableBlocking()
    {
        StopRoutines();
        Block(false);
    }

    protected override void Start() => EventDispatch.RegisterInterest("OnDialogShown", this);

    protected override void OnAppFocused(bool hasFocus)
    {
        if (hasFocus)
            DisableBlocking();
    }

    void Event_OnDialogShown() => DisableBlocking();

    IEnumerator BlockForSeconds(int sec)
    {
        Block(true);
        yield return Wait.Seconds(sec);
        Block(false);
    }
}
