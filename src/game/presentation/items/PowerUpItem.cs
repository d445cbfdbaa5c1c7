namespace Farlane.Game;

/// <summary>What the runner has with him while a power-up lasts, but for rides and spring flights.</summary>
public abstract class PowerUpItem : Component
{
    CharacterAnimationControl m_hub = null!;
    bool m_isActive, m_isPauseSpring, m_isShown;

    bool IsWanted => m_isActive && !m_isPauseSpring && !SpeedBoost.IsOn && m_hub.StateCharacter != STATE_CHARACTER.CAR;

    protected abstract void Show();

    /// <summary>Gone at once.</summary>
    protected abstract void Hide();

    /// <summary>Goes in the middle of a run, where the player sees it.</summary>
    protected virtual void Leave() => Hide();

    protected void OnEnter()
    {
        m_isActive = true;
        Refresh();
    }

    protected void OnExit()
    {
        m_isActive = false;
        Refresh();
    }

    protected void OnPause(bool isSpring)
    {
        m_isPauseSpring = isSpring;
        Refresh();
    }

    protected override void Wake()
    {
        m_hub = CharacterAnimationControl.Instance;
        m_hub.OnEnterMotionDashMeter += Refresh;
        m_hub.OnEndCharacterOutCar += OnEndCharacterOutCar;
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "ResetGameState");
        Hide();
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        m_hub.OnEnterMotionDashMeter -= Refresh;
        m_hub.OnEndCharacterOutCar -= OnEndCharacterOutCar;
    }

    void OnEndCharacterOutCar(bool isStartGame) => Refresh();

    void Event_ResetGameState(GameState.Mode mode) => Event_OnNewGameStarted();

    void Event_OnNewGameStarted()
    {
        m_isActive = m_isPauseSpring = m_isShown = false;
        Hide();
    }

    void Refresh()
    {
        if (m_isShown == IsWanted)
            return;
        m_isShown = IsWanted;
        if (m_isShown)
            Show();
        else
            Leave();
    }
}
