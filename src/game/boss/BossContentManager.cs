namespace Farlane.Game;

/// <summary>The list of bosses. One may come when the content set names him, the server has him switched on and his bundles are there.</summary>
public sealed class BossContentManager : ContentManager<BossContentManager>
{
    /// <summary>The one who is on when the server says nothing.</summary>
    const string DEFAULT_BOSS_REF_NAME = "vorlask";
    const string BOSS_ROOT = "bosses";

    readonly Dictionary<string, bool> m_activeStates = [];

    [Authored] List<BossItem> m_contentList = [];

    string[] m_requestedBossNames = [];

    public override IReadOnlyList<ContentItem> ContentList => m_contentList;
    public IReadOnlyList<BossItem> ContentListBoss => m_contentList;

    public override void RequestContent(string[] contentIDs, Action<string?>? onRequestedContentReady, Action<float>? onBundlesProgress)
    {
        m_requestedBossNames = contentIDs;
        StartRoutine(RequestWhenFlagsAreReady(onRequestedContentReady, onBundlesProgress));
    }

    public bool IsActive(string referenceName)
        => m_activeStates.GetValueOrDefault(referenceName)
            && m_requestedBossNames.Contains(referenceName)
            && Find(referenceName)!.Bundles.All(bundle => AssetManager.GetIsReady(bundle, isAllowFallback: true));

    public bool IsAnyActiveBosses() => m_requestedBossNames.Any(IsActive);

    /// <summary>The excluded boss comes only when no other can.</summary>
    public string? RandomAvailableBossName(string? excludeBossName)
    {
        string[] candidates = [.. m_requestedBossNames.Where(name => name != excludeBossName && IsActive(name))];
        if (candidates.Length > 0)
            return candidates[Chance.Below(candidates.Length)];
        return excludeBossName is not null && IsActive(excludeBossName) ? excludeBossName : null;
    }

    public string? GetDisplayNameKey(string? referenceName) => Find(referenceName)?.m_displayNameKey;

    public string? GetFeatureStateKey(string? referenceName) => Find(referenceName)?.m_FeatureStateKey;

    public string? GetAudioBundleName(string? referenceName) => Find(referenceName)?.m_audioBundleName;

    public int GetTVType(string? referenceName) => Find(referenceName)?.m_tvType ?? -1;

    public IEnumerator LoadBoss(string referenceName) => AssetManager.LoadScene(GetBundleName(referenceName)!, isAllowFallback: true);

    /// <summary>His bundles stay open, so that his next battle reads nothing.</summary>
    public void UnloadBoss(string referenceName) => Scenes.Unload(GetBundleName(referenceName)!);

    IEnumerator RequestWhenFlagsAreReady(Action<string?>? onReady, Action<float>? onProgress)
    {
        while (!FeatureState.Ready)
            yield return null;
        foreach (BossItem boss in m_contentList)
            m_activeStates[boss.m_referenceName] = FeatureState.GetBoolWithDefault(boss.m_referenceName == DEFAULT_BOSS_REF_NAME, BOSS_ROOT, boss.m_FeatureStateKey);

        List<string> bundles = [];
        foreach (string name in m_requestedBossNames)
            if (ItemOrWarning(name) is BossItem boss && m_activeStates[name])
                bundles.AddRange(boss.Bundles);
        AssetManager.RequestBundles([.. bundles], error => StartRoutine(Preload(then: () => onReady?.Invoke(error))), onProgress);
    }

    /// <summary>Reads those who may come while the content set still loads: their meshes and music would hitch the flight to them.</summary>
    IEnumerator Preload(Action then)
    {
        foreach (BossItem boss in m_contentList.Where(boss => Preloading.IsWanted && IsActive(boss.m_referenceName)))
        {
            yield return AssetManager.PrepareScene(boss.m_bundleName, isAllowFallback: true);
            yield return AssetManager.LoadAudio(boss.m_audioBundleName, isAllowFallback: true);
        }
        then();
    }

    BossItem? Find(string? referenceName) => m_contentList.Find(item => item.m_referenceName == referenceName);

    public sealed class BossItem : ContentItem
    {
        /// <summary>The server's switch for him, below the root "bosses".</summary>
        [Authored("featureStateKey")] public string m_FeatureStateKey = "";
        [Authored] public string m_displayNameKey = "";
        [Authored] public string m_audioBundleName = "";

        /// <summary>His tile on the sign of a spring.</summary>
        [Authored] public int m_tvType;

        public string[] Bundles => [m_bundleName, m_audioBundleName];
    }
}
