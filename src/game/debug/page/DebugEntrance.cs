namespace Farlane.Game;

/// <summary>The way to the debug page: F1, or the button at the window's edge. A run is paused first.</summary>
public sealed class DebugEntrance : Component
{
    [Authored] SceneObject m_button = null!;

    // Not over a page that acts when it is shown again, such as the revive screen or the results.
    static bool CanOpen => GameState.IsSettled && !DialogStack.IsDialogShown && !MenuStack.IsMoving && GameState.GetMode() switch
    {
        GameState.Mode.Menu => MenuStack.GetCurrentPageEnum() != MenuEnums.menu_debug,
        GameState.Mode.PauseMenu => MenuStack.GetCurrentPageEnum() == MenuEnums.menu_pause,
        _ => false,
    };

    public void Open() => MenuStack.MoveToPage(MenuEnums.menu_debug, false);

    protected override void Step()
    {
        m_button.Active = CanOpen;
        if (!Input.IsPressed(Key.F1))
            return;
        if (CanOpen)
            Open();
        else if (GameState.IsSettled && GameState.GetMode() == GameState.Mode.Game)
            StartRoutine(PauseAndOpen());
    }

    IEnumerator PauseAndOpen()
    {
        EventDispatch.GenerateEvent("OnCountDownReset");
        GameState.RequestMode(GameState.Mode.PauseMenu);
        yield return Wait.Until(() => CanOpen);
        Open();
    }
}
