namespace Farlane.Game;

/// <summary>What is heard when the enemy beside it kills or dies.</summary>
public sealed class EnemySFXController : Component
{
    /// <summary>Only switches the sound of its death on: which one that is, the loaded content says.</summary>
    [Authored] AudioClip? m_deathAudioClip;
    [Authored] AudioClip? m_goldenDeathAudioClip;
    [Authored] AudioClip? m_kestroDeathAudioClip;

    void OnKestroKill()
    {
        if (m_kestroDeathAudioClip is null)
            return;
        Audio.PlayClip(m_kestroDeathAudioClip, loop: false);
        AudioControl.Instance?.NotifyOnKillEnemy(Object.Name);
    }

    void OnDeath()
    {
        if (Need<Enemy>().Golden && m_goldenDeathAudioClip is not null)
            Audio.PlayClip(m_goldenDeathAudioClip, loop: false);
        else if (m_deathAudioClip is not null)
            Audio.PlayVaried(AudioContentManager.Instance?.GetAudioClip(AudioContentManager.OverridableClips.game_enemy_kill));
    }
}
