namespace Farlane.Game;

// Tokens, pictures and texts: from the event's bundle, else from the game's own content.
public sealed partial class FestiveEvent
{
    public string[] m_asCollectibleNames = [];
    public string? m_sLocalisationKey;
    public string? m_sLocalisationFileName;

    /// <summary>Where the event's file came from. Its bundle lies beside that.</summary>
    public string m_assetbundleUrl = "";
    public Bundle? m_aEventAssetsBundleAssets;
    public bool m_bAssetsReady;
    public bool m_bLocalisationReady;
    public string? m_sLocalisationText;
    public bool m_bCollectiblesAddedToTrackGeneration;

    readonly List<TextureAsset> m_textureAssets = [];
    readonly List<EventCollectable> m_pooledEventCollectibles = [];
    bool m_downloadFailed;
    int m_downloadFailedCount;

    public enum TextureAssetRef
    {
        Content_UI_MainImage,
        Content_UI_Hud,
        Content_UI_ProgressionIcon_frontEnd,
        Content_UI_GameTitle,
        Content_UI_LoadingScreen,
        Content_UI_RewardImage,
        end,
    }

    public bool IsLoadingAssets { get; set; }
    public bool IsFullyLoaded => !IsLoadingAssets && m_bAssetsReady && m_bLocalisationReady;

    public bool AreFilesInAssetBundle() => m_aEventAssetsBundleAssets is not null;

    public bool AreFilesInResources() => NameOf(TextureAssetRef.Content_UI_MainImage) is { } name && GetAsset_Resources<Texture>(name) is not null;

    public bool AreAssetsAvailable() => AreFilesInAssetBundle() || AreFilesInResources();

    /// <summary>Null also for one that is damaged.</summary>
    public T? GetAsset<T>(string? name) where T : class
    {
        try
        {
            return name is null ? null : GetAsset_AssetBundle<T>(name) ?? GetAsset_Resources<T>(name);
        }
        catch (ContentError problem)
        {
            Log.Warning($"The event {m_sEventName} has a damaged asset: {problem.Message}");
            return null;
        }
    }

    public string? GetText(string name)
    {
        string builtIn = $"texts/{ResourcePath(name)}.xml";
        return m_aEventAssetsBundleAssets?.LoadText(name) ?? (MPFile.Exists(builtIn) ? MPFile.ReadAllText(builtIn) : null);
    }

    /// <summary>A picture may be pixels or a drawing.</summary>
    public Texture? LoadTexture(TextureAssetRef slot)
        => m_bAssetsReady ? GetAsset<Texture>(NameOf(slot)) ?? GetAsset<Sprite>(NameOf(slot))?.Texture : null;

    public void SetupHUDForEvent()
    {
        if (NameOf(TextureAssetRef.Content_UI_Hud) is not null)
            FestiveEventManager.Instance.EventPickupTexture = LoadTexture(TextureAssetRef.Content_UI_Hud);
    }

    /// <summary>Lends the event's tokens to the road. An event without any cannot be won, and is dropped.</summary>
    public void SetupTrackCollectibles()
    {
        if (m_bCollectiblesAddedToTrackGeneration || !AreAssetsAvailable())
            return;
        foreach (string name in m_asCollectibleNames)
            if (GetAsset<SceneObject>(name)?.Get<EventCollectable>() is { } token)
                AddToPool(token);
        m_bCollectiblesAddedToTrackGeneration = m_pooledEventCollectibles.Count > 0;
        if (m_bCollectiblesAddedToTrackGeneration)
            return;
        if (AreFilesInAssetBundle() && AreFilesInResources())
        {
            UnloadBundle();
            SetupTrackCollectibles();
            return;
        }
        Log.Warning($"The event {m_sEventName} is dropped: its content holds none of its tokens");
        FestiveEventManager.Instance.InvalidateEvent(this);
    }

    public void DisableTrackCollectibles(bool destroy)
    {
        foreach (EventCollectable token in m_pooledEventCollectibles)
            FestiveEventManager.Instance.m_PowerUpGenerator.DestroySpawnPool(token.Object.Name);
        m_bCollectiblesAddedToTrackGeneration = false;
        if (destroy)
            m_pooledEventCollectibles.Clear();
    }

    public void UnloadBundle()
    {
        m_aEventAssetsBundleAssets?.Unload(andAssets: true);
        m_aEventAssetsBundleAssets = null;
    }

    public bool HasDownloadFailed() => m_downloadFailed;

    public int GetDownloadFailedCount() => m_downloadFailedCount;

    public void SetDownloadFailed(bool status, bool resetCounter)
    {
        m_downloadFailed = status;
        if (status)
            m_downloadFailedCount++;
        else if (resetCounter)
            m_downloadFailedCount = 0;
    }

    T? GetAsset_AssetBundle<T>(string name) where T : class
    {
        T? asset = m_aEventAssetsBundleAssets?.Load<T>(name);
        if (asset is SceneObject go)
            FestiveEventManager.RefreshMaterials(go);
        return asset;
    }

    T? GetAsset_Resources<T>(string name) where T : class => Assets.Find<T>(ResourcePath(name));

    string ResourcePath(string name) => $"{FestiveEventFileDownloader.s_folderPath}/{m_sEventName}/{name}";

    string? NameOf(TextureAssetRef slot) => m_textureAssets.ElementAtOrDefault((int)slot).assetName;

    void AddToPool(EventCollectable token)
    {
        PowerupGenerator generator = FestiveEventManager.Instance.m_PowerUpGenerator;
        token.SetEventName(m_sEventName);
        m_pooledEventCollectibles.Add(token);

        // Pools are taken away by name.
        if (generator.IsObjectPooledByName(token.Object))
            token.Object.Name += $"_{m_sEventUniqueID}";
        generator.AddToSpawnPool(token.Transform);
    }

    readonly record struct TextureAsset(TextureAssetRef assetType, string? assetName);
}
