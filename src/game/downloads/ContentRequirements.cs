namespace Farlane.Game;

/// <summary>
/// The sets of enemies, bosses and sounds that a run needs. The default set is the whole list; a courier's own set replaces some of
/// its subsets.
/// </summary>
public sealed class ContentRequirements : MonoSingleton<ContentRequirements>, IContentDownloader
{
    public const string DefaultContentSetID = "default_content_set";

    [Authored] List<ContentSet> m_contentSetDefinitions = [];

    readonly OrderedDictionary<ContentType, List<string>> m_contentIDsToLoad = [];
    float m_accumulatedProgress;
    int m_contentItemTotalCount;
    Routine? m_loadContentSetCoroutine;

    public enum ContentType
    {
        Enemy,
        Powerup,
        Obstacle,
        Boss,
        Audio,
    }

    /// <summary>The set that was last loaded well; null before, and after a load that failed or was given up.</summary>
    public static string? ActiveContentSetID { get; private set; }

    /// <summary>Counts the loads that exchange content. A track that was laid before the latest one has lost its enemies.</summary>
    public int LoadNumber { get; private set; }

    public bool IsDone { get; private set; }
    public bool IsDownloadRequired { get; private set; }
    public float DownloadProgress { get; private set; }
    public string? Error { get; private set; }

    public static bool IsActiveContentSet(string contentSetID) => contentSetID.Equals(ActiveContentSetID, StringComparison.OrdinalIgnoreCase);

    public static List<string> GetContentIds(string subsetID, List<ContentSubset>? subsets)
        => [.. subsets?.Find(subset => subset.m_subsetID == subsetID)?.m_contentIDs ?? []];

    public static IEnumerable<string> GetBundleNamesForSubSet(ContentSubset subset)
        => ManagerOf(subset.m_contentType) is { } manager ? subset.m_contentIDs.Select(manager.GetBundleName).OfType<string>() : [];

    /// <summary>Null is the default set. A load that is still under way is given up.</summary>
    public IEnumerator LoadContentSet(string? contentSetID)
    {
        if (m_loadContentSetCoroutine is { IsRunning: true })
        {
            // It may have exchanged a part of the active set already.
            m_loadContentSetCoroutine.Stop();
            ActiveContentSetID = null;
        }
        m_loadContentSetCoroutine = StartRoutine(LoadContentSetInternal(contentSetID ?? DefaultContentSetID));
        while (!IsDone)
            yield return null;
    }

    /// <summary>Every bundle of the set's own subsets is on the device.</summary>
    public bool ValidateContentSet(string contentSetID)
        => AssetManager.ValidateBundles([.. (GetContentSubSets(contentSetID) ?? []).SelectMany(GetBundleNamesForSubSet)]);

    public List<ContentSubset>? GetContentSubSets(string contentSetID) => m_contentSetDefinitions.Find(set => set.m_contentSetID == contentSetID)?.m_subsets;

    static IContentManager? ManagerOf(ContentType type) => type switch
    {
        ContentType.Enemy => EnemyContentManager.Instance,
        ContentType.Boss => BossContentManager.Instance,
        ContentType.Audio => AudioContentManager.Instance,
        _ => null,
    };

    IEnumerator LoadContentSetInternal(string contentSetID)
    {
        IsDone = false;
        IsDownloadRequired = false;
        DownloadProgress = 0;
        Error = null;
        if (contentSetID != ActiveContentSetID || !ValidateContentSet(contentSetID))
        {
            LoadNumber++;
            GatherContentIDs(contentSetID);
            foreach (ContentType type in m_contentIDsToLoad.Keys)
                yield return LoadContent(type);
            ActiveContentSetID = Error is null ? contentSetID : null;
        }
        IsDone = true;
    }

    void GatherContentIDs(string contentSetID)
    {
        m_contentIDsToLoad.Clear();
        foreach (ContentSubset usual in GetContentSubSets(DefaultContentSetID) ?? [])
        {
            List<string> own = GetContentIds(usual.m_subsetID, GetContentSubSets(contentSetID));
            AddContentIDsToLoad(usual.m_contentType, own.Count > 0 ? own : usual.m_contentIDs);
        }
        m_accumulatedProgress = 0;
        m_contentItemTotalCount = m_contentIDsToLoad.Values.Sum(ids => ids.Count);
    }

    void AddContentIDsToLoad(ContentType contentType, List<string> ids)
    {
        m_contentIDsToLoad.TryAdd(contentType, []);
        m_contentIDsToLoad[contentType].AddRange(ids);
    }

    IEnumerator LoadContent(ContentType contentType)
    {
        // The flags say where the content host keeps each bundle.
        while (!FeatureState.Ready)
            yield return null;
        if (ManagerOf(contentType) is not { } manager)
            yield break;
        List<string> gathered = m_contentIDsToLoad[contentType];
        float proportion = (float)gathered.Count / Math.Max(1, m_contentItemTotalCount);
        string[] ids = contentType == ContentType.Audio ? [.. gathered.Union([AudioContentManager.DefaultAudio])] : [.. gathered];

        // The callbacks only write to locals: they still come after this load has been given up.
        bool isAnswered = false;
        string? error = null;
        float? progress = null;
        manager.UnloadContent();
        manager.RequestContent(ids, answer => (isAnswered, error) = (true, answer), share => progress = share);
        while (!isAnswered)
        {
            IsDownloadRequired |= progress is not null;
            DownloadProgress = m_accumulatedProgress + proportion * (progress ?? 0);
            yield return null;
        }
        m_accumulatedProgress += proportion;
        PrepareErrorMessage(error);

        if (error is null && manager is EnemyContentManager enemies)
            yield return enemies.LoadEnemies(ids);
        else if (error is null && manager is AudioContentManager sounds)
            yield return sounds.LoadAudioPrefabs(ids);
    }

    void PrepareErrorMessage(string? errorMessage) => Error = AssetManager.ConcatenateErrorMessage(Error, errorMessage);

    public sealed class ContentSet
    {
        [Authored] public string m_contentSetID = "";
        [Authored] public List<ContentSubset> m_subsets = [];
    }

    public sealed class ContentSubset
    {
        [Authored] public string m_subsetID = "";
        [Authored] public ContentType m_contentType;
        [Authored] public List<string> m_contentIDs = [];
    }
}
