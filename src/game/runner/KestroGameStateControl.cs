/*
 * Gathers the runner's menu and game components and enables them by the game's mode. Wake lets
 * Kestro find its parts, collects the two sets and switches both off. After that StartGameState
 * switches them, ResetGameState resets and then switches them, and CharacterLoaded collects them
 * anew.
 */
namespace Farlane.Game;

/// <summary>Switches the runner's components with the game's mode: one set for the menu, one for a run, none in a pause.</summary>
public sealed class KestroGameStateControl : Component
{
    Component?[] m_menuComponents = [];
    Component?[] m_gameComponents = [];

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("ResetGameState", this);
        EventDispatch.RegisterInterest("StartGameState", this);
        EventDispatch.RegisterInterest("CharacterLoaded", this);
        Kestro.FixupKestro();
        FindComponents();
        // Undefined is neither Menu nor Game, so both sets start switched off.
        EnableComponentsFor(GameState.Mode.Undefined);
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_StartGameState(GameState.Mode mode) => EnableComponentsFor(mode);

    void Event_ResetGameState(GameState.Mode mode)
    {
        // The menu's components are reset only on the way to the menu, those of the game at every
        // reset, and both before they are switched.
        if (mode == GameState.Mode.Menu)
            Reset(m_menuComponents, mode);
        Reset(m_gameComponents, mode);
        EnableComponentsFor(mode);
    }

    /// <summary>
    /// The components found earlier may belong to another model, so the search comes first. Those
    /// of the game are reset too, although the menu's mode keeps them switched off.
    /// </summary>
    void Event_CharacterLoaded()
    {
        FindComponents();
        EnableComponentsFor(GameState.Mode.Menu);
        Reset(m_gameComponents, GameState.Mode.Menu);
    }

    void FindComponents()
    {
        m_menuComponents = [Get<KestroMenuAnimationsControl>(Reach.AllChildren)];
        m_gameComponents =
        [
            Get<KestroSplineTracker>(Reach.AllChildren),
            Get<KestroAnimationControl>(Reach.AllChildren),
            Get<KestroController>(Reach.AllChildren),
        ];
    }

    void EnableComponentsFor(GameState.Mode mode)
    {
        Enable(m_menuComponents, mode == GameState.Mode.Menu);
        Enable(m_gameComponents, mode == GameState.Mode.Game);
    }

    static void Enable(Component?[] components, bool isEnabled)
    {
        // An entry is null if the search found no such component; Exists passes over it.
        foreach (Component? component in components)
            if (component.Exists)
                component.Enabled = isEnabled;
    }

    static void Reset(Component?[] components, GameState.Mode mode)
    {
        foreach (Component? component in components)
            if (component.Exists)
                Utils.InstantlyInvoke(component, "OnGameReset", [mode]);
    }
}
