namespace Farlane.Game;

/// <summary>The prompts of the first run. The lessons share one place, so each sends the one before it away.</summary>
public sealed class HudContent_TutorialGestures : MonoSingleton<HudContent_TutorialGestures>
{
    [Authored] QVOnEnablePop m_swipeLeft = null!;
    [Authored] QVOnEnablePop m_swipeJump = null!;
    [Authored] QVOnEnablePop m_swipeRoll = null!;
    [Authored] QVOnEnablePop m_swipeAttack = null!;
    [Authored] QVOnEnablePop m_skorrinJump = null!;
    [Authored] QVOnEnablePop m_skorrinTap = null!;
    [Authored] QVOnEnablePop m_collectRings = null!;
    [Authored] QVOnEnablePop m_pressToDash = null!;
    [Authored] QVOnEnablePop m_bankRings = null!;
    [Authored] QVOnEnablePop m_bankingHint = null!;
    [Authored] QVOnEnablePop m_retry = null!;

    QVOnEnablePop? m_activeDisplay;

    // The last one that was closed: it may still be shrinking.
    QVOnEnablePop? m_leavingDisplay;

    public bool IsPrompting => m_activeDisplay is not null;

    public void OnSpringStart() => Close();

    public void OnSpringDescent() => Show(m_bankingHint);

    public void OnSpringEnd() => Close();

    public void PauseGameState(bool paused) => m_activeDisplay?.Object.Active = !paused;

    protected override void OnEnabled() => EventDispatch.RegisterInterests(this,
        "TutorialStrafeBegin", "TutorialJumpBegin", "TutorialRollBegin", "TutorialAttackBegin", "TutorialSkorrinJump", "TutorialSkorrinTapBegin",
        "TutorialSkorrinTapEnd", "TutorialCollectRings", "TutorialPressToDash", "TutorialBankRings", "TutorialRetryShow", "TutorialGestureComplete",
        "OnDashStarted");

    protected override void OnDisabled()
    {
        EventDispatch.UnregisterAllInterest(this);
        Show(null);
    }

    void Event_TutorialStrafeBegin() => Show(m_swipeLeft);

    void Event_TutorialJumpBegin() => Show(m_swipeJump);

    void Event_TutorialRollBegin() => Show(m_swipeRoll);

    void Event_TutorialAttackBegin() => Show(m_swipeAttack);

    void Event_TutorialSkorrinJump() => Show(m_skorrinJump);

    void Event_TutorialSkorrinTapBegin() => Show(m_skorrinTap);

    void Event_TutorialSkorrinTapEnd()
    {
        if (m_activeDisplay == m_skorrinTap)
            Close();
    }

    void Event_TutorialCollectRings() => Show(m_collectRings);

    void Event_TutorialPressToDash() => Show(DashMeter.Instance.IsDashing ? null : m_pressToDash);

    void Event_TutorialBankRings() => Show(m_bankRings);

    void Event_TutorialRetryShow() => Show(m_retry);

    /// <summary>The jump before a strike is done, but the strike is still to come.</summary>
    void Event_TutorialGestureComplete()
    {
        if (m_activeDisplay != m_skorrinTap)
            Close();
    }

    /// <summary>Meanwhile rings fill no bar, and there is no flame to press.</summary>
    void Event_OnDashStarted(float value)
    {
        if (m_activeDisplay == m_collectRings || m_activeDisplay == m_pressToDash)
            Close();
    }

    void Show(QVOnEnablePop? prompt)
    {
        m_leavingDisplay?.Object.Active = false;
        m_activeDisplay?.Object.Active = false;
        (m_leavingDisplay, m_activeDisplay) = (null, IsRunning ? prompt : null);
        m_activeDisplay?.Pop();
    }

    void Close()
    {
        if (m_activeDisplay is not { } prompt)
            return;
        (m_leavingDisplay, m_activeDisplay) = (prompt, null);
        // A pop does not hear anything while it moves.
        if (prompt.IsAnimating)
            prompt.Object.Active = false;
        else
            prompt.UnPop();
    }
}
