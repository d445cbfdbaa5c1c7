namespace Farlane.Game;

/// <summary>Shows an element by scaling it along the bounce curve, and hides it the same way back. What is asked while it moves is dropped.</summary>
public class QVPop : Component
{
    /// <summary>Its own when empty.</summary>
    [Authored] Transform? m_targetedTransform;
    [Authored] CallbackList m_onPopFinished = new();
    [Authored] CallbackList m_onUnpopFinished = new();
    [Authored] bool m_popOnEnable;
    [Authored] bool m_disableAfterUnpop;
    [Authored] bool m_useUnscaledTime;

    Routine? m_animation;

    public bool IsAnimating => m_animation is { IsRunning: true };
    public CallbackList OnPopFinished => m_onPopFinished;
    public CallbackList OnUnpopFinished => m_onUnpopFinished;

    protected virtual bool DisablesAfterUnpop => m_disableAfterUnpop;

    public virtual void Pop()
    {
        Object.Active = true;
        Animate(forwards: true);
    }

    public virtual void UnPop() => Animate(forwards: false);

    protected override void OnEnabled()
    {
        if (m_popOnEnable)
            Pop();
    }

    protected void Animate(bool forwards)
    {
        if (!IsAnimating && Object.ActiveInHierarchy)
            m_animation = StartRoutine(RunAnimation(forwards));
    }

    protected void StopAnimation() => m_animation?.Stop();

    protected virtual IEnumerator RunAnimation(bool forwards)
    {
        float curveEnd = QVUIEffectManager.Instance.GetOnEnableBounceEndTime();
        float timer = 0;
        do
        {
            timer += TimeDelta();
            AnimationIteration(timer, curveEnd, forwards);
            yield return null;
        }
        while (timer < Duration(curveEnd, forwards));
        Finish(forwards);
    }

    protected virtual void AnimationIteration(float currentTime, float endTime, bool forwards)
    {
        float time = Math.Clamp(forwards ? currentTime : endTime - currentTime, 0, endTime);
        (m_targetedTransform ?? Transform).LocalScale = new Vector3(QVUIEffectManager.Instance.SampleOnEnableBounceCurve(time));
    }

    protected virtual float Duration(float curveEnd, bool forwards) => curveEnd;

    protected float TimeDelta() => PageTime.Delta(m_useUnscaledTime);

    void Finish(bool forwards)
    {
        // First, so that a callback can start the next one.
        m_animation = null;
        (forwards ? m_onPopFinished : m_onUnpopFinished).Run();
        if (!forwards && DisablesAfterUnpop)
            Object.Active = false;
    }
}
