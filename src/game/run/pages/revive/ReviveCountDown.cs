namespace Farlane.Game;

/// <summary>Burns the time to decide down, and says no for a player who lets it run out.</summary>
public sealed class ReviveCountDown : Component
{
    [Authored] Image m_bar = null!;

    readonly float m_seconds = Table.Read("continues")["revive"].Get<float>("countDown");
    MenuReviveScreen m_page = null!;

    protected override void Wake() => m_page = Need<MenuReviveScreen>(Reach.Parents);

    protected override void OnEnabled() => m_bar.Fill = 1;

    protected override void Step()
    {
        if (!m_page.IsWaitingForAnswer)
            return;
        m_bar.Fill = Math.Max(0, m_bar.Fill - IndependantTimeDelta.AttendedDelta / m_seconds);
        if (m_bar.Fill == 0)
            m_page.ContinueGameOver();
    }
}
