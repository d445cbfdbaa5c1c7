namespace Farlane.Game;

/// <summary>Fades a canvas group to an opacity, in game time.</summary>
public sealed class CanvasGroupFader : Component
{
    [Authored] CanvasGroup m_target = null!;
    [Authored] float m_delay;

    /// <summary>Seconds that the fade takes.</summary>
    [Authored] float m_fadeSpeed;
    [Authored] float m_targetValue;
    [Authored] bool m_triggerOnEnable = true;
    [Authored] CallbackList m_onFadeStart = new();
    [Authored] CallbackList m_onFadeComplete = new();

    bool m_fading;

    public void Trigger_Fade()
    {
        if (!m_fading)
            StartRoutine(Fade());
    }

    protected override void OnEnabled()
    {
        if (m_triggerOnEnable)
            Trigger_Fade();
    }

    protected override void OnDisabled()
    {
        m_fading = false;
        StopRoutines();
    }

    IEnumerator Fade()
    {
        m_fading = true;
        m_onFadeStart.Run();
        if (m_delay > 0)
            yield return Wait.Seconds(m_delay);
        float start = m_target.Opacity;
        for (float passed = 0; passed < m_fadeSpeed; passed += Time.Delta)
        {
            m_target.Opacity = float.Lerp(start, m_targetValue, passed / m_fadeSpeed);
            yield return null;
        }
        m_target.Opacity = m_targetValue;
        m_fading = false;
        m_onFadeComplete.Run();
    }
}
