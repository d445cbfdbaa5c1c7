namespace Farlane.Game;

/// <summary>The sounds that a courier's content may replace with its own.</summary>
public sealed class AudioContentManager : ContentManager<AudioContentManager>
{
    public const string DefaultAudio = "default_audio";

    /// <summary>The bundle of each holds a template "audio/ID" with a <see cref="ClipSet"/>.</summary>
    [Authored] List<ContentItem> m_contentList = [];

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

    public override IReadOnlyList<ContentItem> ContentList => m_contentList;

    /// <summary>Ask once each time it is played: a sound with several steps climbs with every question.</summary>
    public AudioClip? GetAudioClip(OverridableClips audioId)
        => (m_overrides.GetValueOrDefault(audioId) ?? m_defaults.GetValueOrDefault(audioId))?.Next();

    public IEnumerator LoadAudioPrefabs(string[] refIDs)
    {
        foreach (string id in refIDs)
        {
            if (GetBundleName(id) is not { } bundle)
                continue;
            Coroutine<SceneObject> loading = this.StartCoroutine<SceneObject>(AssetManager.LoadPrefab(bundle, TemplateOf(id), allowLanguageFallback: true));
            yield return loading.routine;
            Take(id, loading.result);
        }
    }

    /// <summary>The default sounds stay.</summary>
    public override void UnloadContent()
    {
        m_overrides.Clear();
        foreach (ContentItem item in m_contentList.Where(item => item.m_referenceName != DefaultAudio))
            AssetManager.UnloadBundleAndAssets(item.m_bundleName);
    }

    /// <summary>Galleries have sound without any content set.</summary>
    protected override void Wake()
    {
        base.Wake();
        Take(DefaultAudio, Assets.Find<SceneObject>(TemplateOf(DefaultAudio)));
    }

    static string TemplateOf(string id) => $"audio/{id}";

    void Take(string id, SceneObject? template)
    {
        foreach (ClipSet.Entry entry in template?.Get<ClipSet>()?.Entries ?? [])
            (id == DefaultAudio ? m_defaults : m_overrides)[entry.Id] = entry.Fresh();
    }
}
