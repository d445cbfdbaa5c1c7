namespace Farlane.Game;

/// <summary>Keeps the wheel's free spin and the day of the challenge up to date while a page with their badges is open.</summary>
public sealed class TimeBasedAlerts(float everySeconds)
{
    double m_nextTimeBasedRefresh;

    /// <summary>Both move on when they are asked; the badges read the result from them.</summary>
    public void Refresh()
    {
        WheelOfFortuneSettings.Instance.GetSecondsRemaining();
        DCs.GetCurrentDayNumber();
        m_nextTimeBasedRefresh = Time.Now + everySeconds;
    }

    public void RefreshWhenDue()
    {
        if (Time.Now > m_nextTimeBasedRefresh)
            Refresh();
    }
}
