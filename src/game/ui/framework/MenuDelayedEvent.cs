namespace Farlane.Game;

/// <summary>Runs its callbacks some seconds of game time after it was enabled or told to begin.</summary>
public sealed class MenuDelayedEvent : Component
{
    [Authored] bool m_startTimerOnEnable = true;
    [Authored] float m_wait;
    [Authored] CallbackList m_OnWaitOver = new();

    Routine? m_timer;

    public void StartTimer()
    {
        if (m_timer is not { IsRunning: true })
            m_timer = StartRoutine(Timer());
    }

    protected override void OnEnabled()
    {
        if (m_wait > 0 && m_startTimerOnEnable)
            StartTimer();
    }

    protected override void OnDisabled() => StopRoutines();

    IEnumerator Timer()
    {
        yield return Wait.Seconds(m_wait);
        m_OnWaitOver.Run();
    }
}
