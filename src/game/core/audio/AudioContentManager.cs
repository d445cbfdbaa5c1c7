namespace Farlane.Game;

/// <summary>The sounds that a character's content may replace with its own.</summary>
public sealed class AudioContentManager : MonoSingleton<AudioContentManager>
{
    const string DefaultAudio = "default_audio";

    readonly Dictionary<OverridableClips, ClipSet.Entry> m_defaults = [], m_overrides = [];

    public enum OverridableClips
    {
        game_start,
        game_death,
        game_enemy_kill,
        game_revive,
        game_event_collectable,
        game_gold_ring_collect,
        game_dashing,
        game_dashing_once,
    }

    /// <summary>Ask once each time it is played: a sound with several steps climbs with every question.</summary>
    public AudioClip? GetAudioClip(OverridableClips audioId)
        => (m_overrides.GetValueOrDefault(audioId) ?? m_defaults.GetValueOrDefault(audioId))?.Next();

    /// <summary>Each id names a template "audio/ID" with a <see cref="ClipSet"/>.</summary>
    public IEnumerator LoadAudioPrefabs(string[] refIDs)
    {
        foreach (string id in refIDs)
            Load(id);
        yield break;
    }

    public void UnloadContent() => m_overrides.Clear();

    protected override void Wake()
    {
        base.Wake();
        Load(DefaultAudio);
    }

    void Load(string id)
    {
        foreach (ClipSet.Entry entry in Assets.Find<SceneObject>($"audio/{id}")?.Get<ClipSet>()?.Entries ?? [])
            (id == DefaultAudio ? m_defaults : m_overrides)[entry.Id] = entry.Fresh();
    }
}
