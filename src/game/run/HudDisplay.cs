namespace Farlane.Game;

/// <summary>Stands in: the HUD, of which a run needs only the moment at which it would come up.</summary>
public sealed class HudDisplay : Component
{
    [Authored] float m_startGameDelay = 5;

    bool m_isDue;

    protected override void Wake() => EventDispatch.RegisterInterest("OnNewGameStarted", this);

    protected override void Step()
    {
        if (!m_isDue || GameState.TimeInGame < m_startGameDelay)
            return;
        m_isDue = false;
        EventDispatch.GenerateEvent("OnNewGameHudShown");
    }

    void Event_OnNewGameStarted() => m_isDue = true;
}
