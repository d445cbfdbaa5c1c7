namespace Farlane.Game;

/// <summary>Keeps the settings file and the pictures on the device, and lends the pictures out of three small pools.</summary>
public sealed class JXXPResourceManager(JXXPDownloadManager downloadManager, int iconImagePoolSize, int mainImagePoolSize)
{
    const string DESTINATION_FOLDER = "grid";
    const string META_FILENAME = "settings.json";
    const int LongestSide = 4096;

    readonly string m_localFolder = $"{JXXPromo.Config.PersistentDataPath}/{DESTINATION_FOLDER}";

    /// <summary>Pictures that were asked for. Each failure tries the launch button again, which would ask for its icon without end.</summary>
    readonly HashSet<string> m_requested = [];

    readonly JXXPromoTexturePool m_iconImagePool = new(iconImagePoolSize);
    readonly JXXPromoTexturePool m_mainImagePool = new(mainImagePoolSize);
    readonly JXXPromoTexturePool m_buttonImagePool = new(mainImagePoolSize);

    public void DownloadMetaData(string metadataURL, Action<bool> callback) => downloadManager.StartDownload(PathOf(META_FILENAME), metadataURL, callback);

    public string? RequestMetaData() => Read(META_FILENAME) is { } bytes ? System.Text.Encoding.UTF8.GetString(bytes) : null;

    /// <summary>Deletes the pictures that no game needs, and fetches those that are missing.</summary>
    public void VerifyAdResources(JXXPromoAd[] ads)
    {
        JXXPromoTexture[] needed = [.. ads.SelectMany(ad => new[] { ad.IconTexture, ad.FullScreenTexture, ad.ButtonTexture })];
        DeleteObsoleteAssets(needed);
        DownloadRequiredAssets(needed);
    }

    /// <summary>Each picture that is still missing may be asked for once more.</summary>
    public void AllowRetries() => m_requested.Clear();

    // A request answers null when the picture is missing or broken, or when all of its pool is in use. A release takes the picture off
    // the image and gives it back.
    public Texture? RequestIconTexture(JXXPromoTexture texMeta) => HandleTextureRequest(m_iconImagePool, texMeta);

    public Texture? RequestFullScreenTexture(JXXPromoTexture texMeta) => HandleTextureRequest(m_mainImagePool, texMeta);

    public Texture? RequestButtonTexture(JXXPromoTexture texMeta) => HandleTextureRequest(m_buttonImagePool, texMeta);

    public void ReleaseIconTexture(RawImage image) => m_iconImagePool.ReleaseResource(image);

    public void ReleaseFullScreenTexture(RawImage image) => m_mainImagePool.ReleaseResource(image);

    public void ReleaseButtonTexture(RawImage image) => m_buttonImagePool.ReleaseResource(image);

    /// <summary>Has the pictures read with which the gallery would open, without holding up a frame.</summary>
    public void PrepareGallery(JXXPromoAd[] ads, int firstAd)
    {
        foreach (int index in (ReadOnlySpan<int>)[firstAd, firstAd + 1, firstAd + ads.Length - 1])
        {
            JXXPromoAd ad = ads[index % ads.Length];
            Prepare(m_mainImagePool, ad.FullScreenTexture);
            Prepare(m_buttonImagePool, ad.ButtonTexture);
        }
    }

    static bool HasSoundSize(Texture texture) => texture is { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide };

    void DeleteObsoleteAssets(JXXPromoTexture[] needed)
    {
        IEnumerable<string> kept = needed.Select(picture => picture.LocalFileName).Append(META_FILENAME).Select(PathOf);
        foreach (string obsolete in Loop.Doors.Files.List(m_localFolder).Except(kept))
            ProfileWrites.Try(() => Loop.Doors.Files.Delete(obsolete));
    }

    void DownloadRequiredAssets(JXXPromoTexture[] needed) => Array.ForEach(needed, DownloadIfMissing);

    Texture? HandleTextureRequest(JXXPromoTexturePool pool, JXXPromoTexture texMeta)
    {
        DownloadIfMissing(texMeta);
        return pool.GetTextureFromResource(texMeta.LocalFileName, LoadTextureFromDevice);
    }

    void Prepare(JXXPromoTexturePool pool, JXXPromoTexture picture)
    {
        string name = picture.LocalFileName;
        if (pool.IsResourceLoaded(name) || Read(name) is not { } file)
            return;
        var texture = new Texture(2, 2);
        texture.DecodeSoon(file, isPicture =>
        {
            if (isPicture && HasSoundSize(texture))
                pool.AddResource(name, texture);
        });
    }

    string PathOf(string name) => $"{m_localFolder}/{name}";

    void DownloadIfMissing(JXXPromoTexture picture)
    {
        string file = PathOf(picture.LocalFileName);
        if (!MPFile.Exists(file) && m_requested.Add(file))
            downloadManager.StartDownload(file, picture.URL, JXXPromo.JXXPDownloadCompleteCallback);
    }

    Texture? LoadTextureFromDevice(string name)
    {
        var texture = new Texture(2, 2);
        return Read(name) is { } bytes && texture.Decode(bytes) && HasSoundSize(texture) ? texture : null;
    }

    byte[]? Read(string name) => MPFile.TryRead(PathOf(name));
}
