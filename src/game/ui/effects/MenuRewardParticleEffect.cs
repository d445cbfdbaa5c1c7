namespace Farlane.Game;

/// <summary>Plays an effect at an element for as long as it is enabled. Its copy hangs below the element, since particles are drawn on a page only there.</summary>
public sealed class MenuRewardParticleEffect : PageComponent
{
    /// <summary>Its own when empty.</summary>
    [Authored] RectTransform? m_targetTransform;
    [Authored] ParticleConfig? particleStyle;
    [Authored] bool m_playOnEnable = true;

    ParticleConfig? referenceParticle;

    protected override void OnEnabled()
    {
        if (particleStyle is null || !m_playOnEnable)
            return;
        referenceParticle ??= particleStyle.Object.Copy((m_targetTransform ?? Rect).Object).Need<ParticleConfig>();
        if (ParticleManager.Instance.Exists)
            ParticleManager.Instance.PlayParticleWithoutPool(referenceParticle);
        else
            referenceParticle.PlayParticle();
    }

    protected override void OnDisabled() => referenceParticle?.StopPlaying();
}
