namespace Farlane.Game;

/// <summary>Grows urgent in two steps as the bar of the revive page runs out.</summary>
public sealed class ReviveBurnDownEffects : Component
{
    [Authored] Image m_filledImage = null!;
    [Authored] Image m_progressForeground = null!;
    [Authored] Sprite? m_warningSprite;
    [Authored] float m_effectThreshold = .3333f;
    [Authored] float m_warningThreshold = .15f;
    [Authored] CallbackList m_onStartEffects = new();
    [Authored] CallbackList m_onWarning = new();

    bool m_effectsOn, m_warningOn;

    protected override void Step()
    {
        if (!m_effectsOn && m_filledImage.Fill <= m_effectThreshold)
        {
            m_effectsOn = true;
            m_onStartEffects.Run();
        }
        if (!m_warningOn && m_filledImage.Fill <= m_warningThreshold)
        {
            m_warningOn = true;
            m_progressForeground.Override = m_warningSprite;
            m_onWarning.Run();
        }
    }

    protected override void OnDisabled()
    {
        m_effectsOn = m_warningOn = false;
        m_progressForeground.Override = null;
    }
}
