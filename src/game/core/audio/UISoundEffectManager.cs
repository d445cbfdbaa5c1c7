namespace Farlane.Game;

/// <summary>The sounds of the menus, which a paused game does not hold.</summary>
public sealed class UISoundEffectManager : MonoSingleton<UISoundEffectManager>
{
    public void PlayAudioClip(AudioClip? clip, float pitch = 1)
    {
        if (clip is not null)
            Get<AudioSource>()?.PlayOnce(clip, pitch);
    }

    protected override void LateStep() => Get<AudioSource>()?.Volume = Audio.EffectVolume;
}
