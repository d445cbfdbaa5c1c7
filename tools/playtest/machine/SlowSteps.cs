namespace Farlane.Playtest;

/// <summary>The worst step at each place of the game, in the processor time of the main thread. A place is a dialog, a page, or a mode.</summary>
sealed class SlowSteps
{
    readonly Dictionary<string, (double Milliseconds, double Seconds)> m_worst = [];

    static string Place => DialogStack.ShowingDialog ?? (MenuStack.GetMenuStackCount() > 0 ? $"{MenuStack.GetCurrentPageEnum()}" : $"{GameState.GetMode()}");

    public void Begin() => m_worst.Clear();

    public void Stepped(double milliseconds, double seconds)
    {
        if (GameState.IsSettled && milliseconds > m_worst.GetValueOrDefault(Place).Milliseconds)
            m_worst[Place] = (milliseconds, seconds);
    }

    /// <summary>Those from a limit on, the worst first.</summary>
    public void Write(Report report, double limit)
    {
        foreach ((string place, (double milliseconds, double seconds)) in m_worst.OrderByDescending(worst => worst.Value.Milliseconds))
            if (milliseconds >= limit)
                report.Value("slow step", new { place, ms = Math.Round(milliseconds, 1), at = Math.Round(seconds, 1) });
    }
}
