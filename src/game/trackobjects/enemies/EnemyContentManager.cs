namespace Farlane.Game;

/// <summary>Knows in which bundle each enemy lies, and hands a set of them to the generator.</summary>
public sealed class EnemyContentManager : ContentManager<EnemyContentManager>
{
    [Authored] List<EnemyItem> m_contentList = [];

    public override IReadOnlyList<ContentItem> ContentList => m_contentList;

    public string? GetPrefabName(string referenceName) => (GetContentItem(referenceName) as EnemyItem)?.m_prefabName;

    /// <summary>What cannot be loaded is left out; when nothing can, the generator keeps what it has.</summary>
    public IEnumerator LoadEnemies(string[] refIDs)
    {
        while (!AssetBundlesReady(refIDs))
            yield return null;

        List<SceneObject> templates = [];
        foreach (string id in refIDs)
        {
            if (GetBundleName(id) is not { Length: > 0 } bundle || GetPrefabName(id) is not { } prefab)
                continue;
            Coroutine<SceneObject> loading = this.StartCoroutine<SceneObject>(AssetManager.LoadPrefab(bundle, prefab, allowLanguageFallback: true));
            yield return loading.routine;
            if (loading.result is not { } template)
                continue;
            if (template.Get<Enemy>() is not null)
                templates.Add(template);
            else
                AssetManager.Refuse(bundle, $"{prefab} is no enemy");
        }
        if (templates.Count > 0)
            Scenes.Find<EnemyGenerator>()?.UpdatePools(templates);
    }

    public sealed class EnemyItem : ContentItem
    {
        [Authored] public string m_prefabName = "";
    }
}
