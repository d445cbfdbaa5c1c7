namespace Farlane.Game;

/// <summary>Plays an effect from the pool at an element for as long as it is enabled.</summary>
public sealed class MenuRewardParticleEffect : PageComponent
{
    /// <summary>Its own when empty.</summary>
    [Authored] RectTransform? m_targetTransform;
    [Authored] ParticleConfig? particleStyle;
    [Authored] bool m_playOnEnable = true;

    ParticleConfig? referenceParticle;

    protected override void OnEnabled()
    {
        if (particleStyle is not null && m_playOnEnable)
            referenceParticle = ParticleManager.Instance.PlayParticle(particleStyle, (m_targetTransform ?? Rect).Position);
    }

    protected override void OnDisabled()
    {
        if (referenceParticle.Exists)
            referenceParticle.StopPlaying();
        referenceParticle = null;
    }
}
