namespace Farlane.Game;

/// <summary>Keeps what is seen behind the menu active in the menu alone.</summary>
public sealed class MenuBackgroundUI : Component
{
    [Authored] SceneObject? m_effectMainMenu;

    protected override void Start()
    {
        EventDispatch.RegisterInterest("StartGameState", this);
        EventDispatch.RegisterInterest("ResetGameState", this);
        EventDispatch.RegisterInterest("OnNewGameAboutToStart", this);
        m_effectMainMenu?.Active = false;
    }

    void Event_StartGameState(GameState.Mode mode) => m_effectMainMenu?.Active = mode == GameState.Mode.Menu;

    void Event_ResetGameState(GameState.Mode mode) => Event_StartGameState(mode);

    // The real runner takes the place of the one on show a frame before the mode changes.
    void Event_OnNewGameAboutToStart() => m_effectMainMenu?.Active = false;
}
