namespace Farlane.Game;

/// <summary>Pops whenever its object is enabled, and switches it off when it has unpopped. Can go by itself, and can bring the next object along.</summary>
public sealed class QVOnEnablePop : QVPop
{
    /// <summary>Seconds until it unpops by itself; 0 for never.</summary>
    [Authored] float m_timeBeforeAutoDisable;

    /// <summary>No second pop until it has been unpopped.</summary>
    [Authored] bool m_triggerOnlyOnce;
    [Authored] SceneObject? m_nextObjectToEnable;
    [Authored] float m_timeBeforeEnabling;

    bool m_animationFired;
    Routine? m_autoDisable;

    protected override bool DisablesAfterUnpop => true;

    public override void Pop()
    {
        if (Object.Active)
            Animate(forwards: true);
        else
            Object.Active = true;
    }

    public override void UnPop()
    {
        base.UnPop();
        m_animationFired = false;
    }

    protected override void OnEnabled()
    {
        StopAnimation();
        if (!(m_animationFired && m_triggerOnlyOnce))
            Animate(forwards: true);
        m_animationFired = true;
        if (m_timeBeforeAutoDisable > 0)
            m_autoDisable = StartRoutine(UnPopLater());
    }

    protected override void OnDisabled()
    {
        StopAnimation();
        m_autoDisable?.Stop();
    }

    protected override void AnimationIteration(float currentTime, float endTime, bool forwards)
    {
        base.AnimationIteration(currentTime, endTime, forwards);
        if (forwards && currentTime >= m_timeBeforeEnabling && m_nextObjectToEnable is { Active: false } next)
            next.Active = true;
    }

    protected override float Duration(float curveEnd, bool forwards) => forwards ? Math.Max(curveEnd, m_timeBeforeEnabling) : curveEnd;

    IEnumerator UnPopLater()
    {
        for (float timer = 0; timer < m_timeBeforeAutoDisable; timer += TimeDelta())
            yield return null;
        UnPop();
    }
}
