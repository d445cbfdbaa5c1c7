namespace Farlane.Game;

/// <summary>Beside the banking animation: hands its events on to the tally.</summary>
public sealed class RingBankingTriggers : Component
{
    [Authored] HudContent_RingBanking m_bankingRoot = null!;

    public void ShowMultipliedTotal() => m_bankingRoot.ShowMultipliedTotal();

    public void ShowNewMultiplier() => m_bankingRoot.ShowNewMultiplier();

    public void OnBankingFinished() => m_bankingRoot.OnBankingFinished();
}
