namespace Farlane.Game;

/// <summary>The operator has closed the game: shown at every arrival on the main menu, and left only by quitting.</summary>
public sealed class Dialog_ServerKillSwitch : DialogRoot
{
    const string serverRootName = "killSwitch", serverPropertyName_Enabled = "enabled";

    /// <summary>Once on, it stays on while the server says nothing.</summary>
    bool killSwitchEnabled;

    public static void Display() => DialogStack.ShowDialog("Server Kill Switch Dialog");

    public void CheckServerKillSwitch()
    {
        killSwitchEnabled = FeatureState.GetBoolWithDefault(killSwitchEnabled, serverRootName, serverPropertyName_Enabled);
        if (killSwitchEnabled)
            Display();
    }

    public void Quit()
    {
        LiveTiles.UpdateLiveTile();
        App.Quit();
    }

    public void TryQuitGameOnPressEscOrBack() => CheckBackUpdate();

    public override void OnBack() => Quit();

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterests(this, "MainMenuActive", "FeatureStateReady");
    }

    protected override void Step() => TryQuitGameOnPressEscOrBack();

    void Event_MainMenuActive() => CheckServerKillSwitch();

    /// <summary>Whoever comes home from the results is on the menu before the new flags are.</summary>
    void Event_FeatureStateReady()
    {
        if (GameState.IsSettled && MenuMainMenu.Instance.IsShowing)
            CheckServerKillSwitch();
    }
}
