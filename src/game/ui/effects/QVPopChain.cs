namespace Farlane.Game;

/// <summary>Pops other pops one after the other.</summary>
public sealed class QVPopChain : QVPop
{
    [Authored] QVPop[] m_popTarget = [];
    [Authored] float m_chainDuration = .15f;
    [Authored] bool m_startChainOnEnable;
    [Authored] bool m_allowDisableOnHide = true;

    public void PopShowChain()
    {
        for (int i = 0; i < m_popTarget.Length; i++)
            StartRoutine(PopAfter(m_popTarget[i], i * m_chainDuration / m_popTarget.Length));
    }

    /// <summary>All at once, without unpopping.</summary>
    public void PopHideChain()
    {
        if (!m_allowDisableOnHide)
            return;
        foreach (QVPop link in m_popTarget)
            link.Object.Active = false;
    }

    protected override void OnEnabled()
    {
        if (m_startChainOnEnable)
            PopShowChain();
    }

    static IEnumerator PopAfter(QVPop link, float delay)
    {
        yield return Wait.Seconds(delay);
        link.Object.Active = true;
        link.Pop();
    }
}
