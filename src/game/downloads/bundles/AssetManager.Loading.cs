namespace Farlane.Game;

// Routines that open a ready bundle and hand out what is in it. Read their result with StartCoroutine<T>; there is none on a failure.
public sealed partial class AssetManager
{
    /// <summary>So that two who want one bundle at the same time open it once.</summary>
    readonly Dictionary<string, Loading<Bundle?>> m_opening = [];

    public static bool GetIsLoaded(string bundleName) => Instance.m_assetBundleCache.TryGetAssetBundle(bundleName) is not null;

    public static void UnloadBundleAndAssets(string bundleName) => Instance.m_assetBundleCache.UnloadBundleAndAssets(bundleName);

    /// <summary>Loads the scene that is named like the bundle, over the others.</summary>
    public static IEnumerator LoadScene(string bundleName, bool isAllowFallback)
    {
        Coroutine<bool> reading = Instance.StartCoroutine<bool>(PrepareScene(bundleName, isAllowFallback));
        yield return reading.routine;
        if (reading.result)
            Scenes.Load(bundleName);
    }

    /// <summary>Reads the bundle's scene without waking it. Yields true when <see cref="Scenes.Load"/> can follow and will not fail.</summary>
    public static IEnumerator PrepareScene(string bundleName, bool isAllowFallback)
    {
        yield return Instance.Open(bundleName, BundleType.Scene, isAllowFallback);
        if (Opened(bundleName, BundleType.Scene) is not { } bundle)
            yield break;
        Loading<SceneObject> reading = bundle.PrepareScene(bundleName);
        yield return reading;
        if (reading.Error is not null)
        {
            Refuse(bundleName, reading.Error);
            yield break;
        }
        yield return Instance.FixShaders(bundle, reading.Result);
        yield return Opened(bundleName, BundleType.Scene) == bundle;
    }

    /// <summary>Yields the template of that name; without a name, the one that is named like the bundle.</summary>
    public static IEnumerator LoadPrefab(string bundleName, string? prefabName, bool allowLanguageFallback)
    {
        yield return Instance.Open(bundleName, BundleType.Prefab, allowLanguageFallback);
        if (Opened(bundleName, BundleType.Prefab) is not { } bundle || ReadTemplate(bundle) is not { } template)
            yield break;
        yield return Instance.FixShaders(bundle, template);
        yield return template;

        SceneObject? ReadTemplate(Bundle from)
        {
            try
            {
                return from.Load<SceneObject>(string.IsNullOrEmpty(prefabName) ? bundleName : prefabName);
            }
            catch (ContentError mistake) when (!from.IsBuiltIn)
            {
                Refuse(bundleName, mistake.Message);
                return null;
            }
        }
    }

    /// <summary>Yields the open <see cref="Bundle"/>, to take clips from.</summary>
    public static IEnumerator LoadAudio(string bundleName, bool isAllowFallback)
    {
        yield return Instance.Open(bundleName, BundleType.Audio, isAllowFallback);
        if (Opened(bundleName, BundleType.Audio) is { } bundle)
            yield return bundle;
    }

    /// <summary>For tools: does at once what the loaders spread over frames.</summary>
    public static void FixShaderForEditor(SceneObject? root)
        => CoroutineUtils.LaunchFunction(Instance, Instance.Need<FixBundleShader>().RefreshShaders(root), isCoroutine: false);

    /// <summary>Closes an open bundle that cannot be used, since it stands in front of the game's own files, and deletes its download.</summary>
    internal static void Refuse(string bundleName, string problem)
    {
        Log.Warning($"Asset bundle {bundleName} cannot be used: {problem}");
        if (Instance.m_assetBundleCache.TryGetAssetBundle(bundleName) is not { } bundle)
            return;
        UnloadBundleAndAssets(bundleName);
        Discard(bundle.File);
    }

    static Bundle? Opened(string bundleName, BundleType type)
        => GetBundleType(bundleName) == type ? Instance.m_assetBundleCache.TryGetAssetBundle(bundleName) : null;

    /// <summary>Deletes a download that cannot be used. In the cache it would count as ready, and fail, for ever.</summary>
    static void Discard(string file)
    {
        if (!AssetBundleCache.Discard(file))
            return;
        foreach (BundleDescription record in Instance.m_bundles.Where(record => record.m_bundleFilename == file))
            record.m_status = BundleStatus.Pending;
    }

    IEnumerator Open(string bundleName, BundleType type, bool isAllowFallback)
    {
        if (GetBundleType(bundleName) != type)
        {
            Log.Error($"Asset bundle {bundleName} is not of type {type.ToString().ToLowerInvariant()}.");
            yield break;
        }
        if (GetIsLoaded(bundleName) || ReadyVariantOf(bundleName, isAllowFallback) is not { } record)
            yield break;
        string file = record.m_bundleFilename;
        if (!m_opening.TryGetValue(bundleName, out Loading<Bundle?>? opening))
        {
            m_opening[bundleName] = opening = AssetBundleCache.IsCached(file) ? Bundle.Open(file) : Bundle.OpenBuiltIn(file);

            // On this component, so that the bundle gets its entry even when whoever asked has been stopped.
            StartRoutine(Keep(record, file, opening));
        }
        while (m_opening.GetValueOrDefault(bundleName) == opening)
            yield return null;
    }

    IEnumerator Keep(BundleDescription record, string file, Loading<Bundle?> opening)
    {
        yield return opening;
        m_opening.Remove(record.m_bundleName);
        Bundle? bundle = opening.Error is null ? opening.Result : null;
        m_assetBundleCache.InsertAssetBundle(record.m_bundleName, bundle, file);
        if (bundle is null)
            Discard(file);
    }

    static BundleDescription? ReadyVariantOf(string bundleName, bool isAllowFallback)
    {
        BundleDescription? record = RecordOf(bundleName);
        if (record is null ? isAllowFallback : record is { m_language: not 0, m_status: not BundleStatus.Ready })
            record = EnglishOf(bundleName);

        // What comes with the game needs no request.
        if (record is { IncludeMode: BundleIncludeMode.IncludeInBuild, m_status: BundleStatus.Pending })
            record.m_status = Locate(record);
        return record is { m_status: BundleStatus.Ready } ? record : null;
    }

    /// <summary>Only materials that came over the network can name a shader that this version of the game lacks.</summary>
    IEnumerator FixShaders(Bundle bundle, SceneObject template)
    {
        if (!bundle.IsBuiltIn && bundle.Holds<Material>())
            yield return Need<FixBundleShader>().RefreshShaders(template);
    }
}
