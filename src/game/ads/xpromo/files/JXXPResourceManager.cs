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

    public JXXPromoTexturePool Icons { get; } = new(iconImagePoolSize);
    public JXXPromoTexturePool MainImages { get; } = new(mainImagePoolSize);
    public JXXPromoTexturePool Buttons { get; } = new(mainImagePoolSize);

    public void DownloadMetaData(string metadataURL, Action<bool> callback) => downloadManager.StartDownload(PathOf(META_FILENAME), metadataURL, callback);

    public string? RequestMetaData() => Read(META_FILENAME) is { } bytes ? System.Text.Encoding.UTF8.GetString(bytes) : null;

    /// <summary>Deletes the pictures that no game needs, and fetches those that are missing.</summary>
    public void VerifyAdResources(JXXPromoAd[] ads)
    {
        JXXPromoTexture[] needed = [.. ads.SelectMany(ad => new[] { ad.IconTexture, ad.FullScreenTexture, ad.ButtonTexture })];
        IEnumerable<string> kept = needed.Select(picture => picture.LocalFileName).Append(META_FILENAME).Select(PathOf);
        foreach (string obsolete in Loop.Doors.Files.List(m_localFolder).Except(kept))
            ProfileWrites.Try(() => Loop.Doors.Files.Delete(obsolete));
        foreach (JXXPromoTexture picture in needed)
            DownloadIfMissing(picture);
    }

    /// <summary>Each picture that is still missing may be asked for once more.</summary>
    public void AllowRetries() => m_requested.Clear();

    /// <summary>Null when the picture is missing or broken, or all of the pool is in use. Give it back to the pool.</summary>
    public Texture? HandleTextureRequest(JXXPromoTexturePool pool, JXXPromoTexture texMeta)
    {
        DownloadIfMissing(texMeta);
        return pool.GetTexture(texMeta.LocalFileName, LoadTextureFromDevice);
    }

    /// <summary>Has the pictures read with which the gallery would open, without holding up a frame.</summary>
    public void PrepareGallery(JXXPromoAd[] ads, int firstAd)
    {
        foreach (int index in (ReadOnlySpan<int>)[firstAd, firstAd + 1, firstAd + ads.Length - 1])
        {
            JXXPromoAd ad = ads[index % ads.Length];
            Prepare(MainImages, ad.FullScreenTexture);
            Prepare(Buttons, ad.ButtonTexture);
        }
    }

    static bool HasSoundSize(Texture texture) => texture is { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide };

    void Prepare(JXXPromoTexturePool pool, JXXPromoTexture picture)
    {
        string name = picture.LocalFileName;
        if (pool.Holds(name) || Read(name) is not { } file)
            return;
        var texture = new Texture(2, 2);
        texture.DecodeSoon(file, isPicture =>
        {
            if (isPicture && HasSoundSize(texture))
                pool.Keep(name, texture);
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

    byte[]? Read(string name)
    {
        try
        {
            return MPFile.Exists(PathOf(name)) ? Loop.Doors.Files.Read(PathOf(name)) : null;
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            Log.Warning($"{PathOf(name)} cannot be read: {fault.Message}");
            return null;
        }
    }
}
