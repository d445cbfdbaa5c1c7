using BundleDescription = Farlane.Game.AssetManager.BundleDescription;

namespace Farlane.Game;

/// <summary>
/// The downloaded bundles on the device, and the open ones in memory. A cached file is named as on the content host, so its name
/// says whether it is still what the server offers.
/// </summary>
public sealed class AssetBundleCache
{
    readonly Dictionary<string, CacheEntry> m_cachedBundles = [];

    static string Root => ZVPlugin.GetInternalStoragePath();

    public static string FolderOf(BundleDescription bundle) => $"{Root}/{bundle.m_destinationPath}";

    /// <summary>Null when there is none that can be used. Without a name from the server any cached file will do.</summary>
    public static string? FindFileInCache(BundleDescription bundle, string? CDNBundleFilename)
    {
        if (CDNBundleFilename is null || AssetManager.ParseBundleFilename(CDNBundleFilename) is not { } offered)
            return FilesOf(bundle).FirstOrDefault().Path;
        return Serves(offered, bundle) ? FilesOf(bundle).FirstOrDefault(file => file.Name.m_CRC == offered.m_CRC).Path : null;
    }

    /// <summary>Deletes the cached variants of the bundle for other languages.</summary>
    public static void CleanLocalisedVersions(BundleDescription bundle)
    {
        foreach ((string path, _) in FilesOf(bundle).Where(file => !Serves(file.Name, bundle)))
            Discard(path);
    }

    /// <summary>Yields true when the file is that bundle, has the checksum in its name, and has taken the place of all older ones.</summary>
    public IEnumerator InsertFile(BundleDescription bundle, string sourceFilename, string destinationFilename)
    {
        uint checksum = uint.Parse(AssetManager.ParseBundleFilename(destinationFilename)!.m_CRC);
        Loading<bool> check = Bundle.Check(MPFile.TryRead(sourceFilename) ?? [], checksum, bundle.m_bundleName);
        yield return check;
        if (check is not { Error: null, Result: true })
            yield break;

        UnloadBundleAndAssets(bundle.m_bundleName);
        string[] older = [.. FilesOf(bundle).Select(file => file.Path).Where(path => path != destinationFilename)];
        ProfileWrites.Try(() => Loop.Doors.Files.WriteSoon(files =>
        {
            files.Move(sourceFilename, destinationFilename);
            Array.ForEach(older, files.Delete);
        }));
        yield return true;
    }

    public Bundle? TryGetAssetBundle(string bundleName) => m_cachedBundles.GetValueOrDefault(bundleName)?.m_assetBundle;

    public void InsertAssetBundle(string bundleName, Bundle? bundle, string fullFilename) => m_cachedBundles[bundleName] = new(fullFilename, bundle);

    public void UnloadBundleAndAssets(string bundleName)
    {
        if (m_cachedBundles.Remove(bundleName, out CacheEntry? entry))
            entry.m_assetBundle?.Unload(andAssets: true);
    }

    internal static bool IsCached(string file) => file.StartsWith($"{Root}/", StringComparison.Ordinal);

    /// <summary>False for a file of the package, which stays.</summary>
    internal static bool Discard(string file) => IsCached(file) && ProfileWrites.Try(() => Loop.Doors.Files.Delete(file));

    /// <summary>The record's own languages count too: it may be the English one that stands in for the player's.</summary>
    static bool Serves(AssetManager.BundleFilenameDescription file, BundleDescription bundle)
        => file.m_languageExtensions?.Intersect(bundle.LanguageCodes.Append(QVLanguage.State.GetExtension())).Any() ?? true;

    static IEnumerable<(string Path, AssetManager.BundleFilenameDescription Name)> FilesOf(BundleDescription bundle)
    {
        string folder = FolderOf(bundle);
        foreach ((string file, string extension) in MPDirectory.DirectoryInfo(folder))
            if (extension == AssetManager.Extension && AssetManager.ParseBundleFilename(file) is { } name && name.m_bundleName == bundle.m_bundleName)
                yield return ($"{folder}/{file}", name);
    }

    sealed record CacheEntry(string m_fullFileName, Bundle? m_assetBundle);
}
