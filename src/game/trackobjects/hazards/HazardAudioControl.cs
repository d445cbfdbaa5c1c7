namespace Farlane.Game;

/// <summary>Holds the sound of a wall that breaks: the wall itself is back in its pool by then.</summary>
public sealed class HazardAudioControl : Component
{
    [Authored] AudioClip? m_onDeathAudioClip;

    public static HazardAudioControl? Singleton { get; private set; }

    public void PlayWallDeathSfx() => Audio.PlayClip(m_onDeathAudioClip, loop: false);

    protected override void Start() => Singleton = this;
}
