/*
 * Polls a source member and writes its value to a target member. UpdateTarget does both;
 * IsCheckDue spaces the reads out under OnUpdate, and SlowDown widens that spacing until a write
 * succeeds and resets it.
 */
namespace Farlane.Game;

/// <summary>Copies a member of a page to a member of a widget whenever it has changed. The longer nothing changes, the less often it looks.</summary>
public sealed class MirnPropertyBinding : PropertyWatcher
{
    const float MinDelay = .02f, ChangeAmount = .03f, MaxDelay = .06f;
    const int ChangeThreshold = 3;

    [Authored] public MirnPropertyReference target = new();

    object? m_currentValue;
    bool m_firstChange = true;
    /// <summary>
    /// A value was read but not yet written; it stays set until target.Set answers true, so a
    /// failed write is tried again.
    /// </summary>
    bool m_isOwed;
    float m_timeRemainToUpdate;
    float m_currentDelayToUpdate;
    int m_quietChecks;

    public override void UpdateTarget()
    {
        if (!source.isValid || !target.isValid || !IsCheckDue())
            return;
        // The single bar makes the read run on the first change too; otherwise there would be no
        // value to write.
        m_isOwed |= source.Read(ref m_currentValue) | m_firstChange;
        if (!m_isOwed)
            SlowDown();
        else if (target.Set(m_currentValue))
            (m_firstChange, m_isOwed, m_currentDelayToUpdate, m_quietChecks) = (false, false, MinDelay, 0);
    }

    public override string? FindWrongName() => base.FindWrongName() ?? target.FindWrongName();

    protected override void OnEnabled() => UpdateTarget();

    /// <summary>
    /// Forces a write at the next enabling, even if the source has not changed.
    /// </summary>
    protected override void OnDisabled() => m_firstChange = true;

    bool IsCheckDue()
    {
        if (m_firstChange || m_update != UpdateCondition.OnUpdate)
            return true;
        bool isDue = m_timeRemainToUpdate <= 0;
        m_timeRemainToUpdate = isDue ? m_currentDelayToUpdate : m_timeRemainToUpdate - Time.RealDelta;
        return isDue;
    }

    void SlowDown()
    {
        // Every third quiet check adds .03 s, up to the limit: after a write the delay goes .02,
        // .05, .06.
        if (++m_quietChecks >= ChangeThreshold)
            (m_currentDelayToUpdate, m_quietChecks) = (Math.Min(MaxDelay, m_currentDelayToUpdate + ChangeAmount), 0);
    }
}
