namespace Farlane.Game;

/// <summary>The bang of the mine beside it, however it came to explode.</summary>
public sealed class ObstacleMineSFXController : Component
{
    [Authored] AudioClip? m_bombAudioClip;

    void OnKestroKill() => Bang();

    void OnStumble() => Bang();

    void OnDeath() => Bang();

    void Bang() => Audio.PlayClip(m_bombAudioClip, loop: false);
}
