using Language = Farlane.Game.QVLanguageState.Language;

namespace Farlane.Game;

/// <summary>
/// Knows every bundle of the game, finds it in the package or in the cache, downloads what is missing, and opens it. The builder
/// writes the catalogue from content/recipes/bundles.txt.
/// </summary>
public sealed partial class AssetManager : MonoSingleton<AssetManager>
{
    public const string Extension = ".motra3d";

    /// <summary>The root of the feature flags that says where the content host keeps each bundle.</summary>
    const string CONTENT_MANAGER_ROOT = "content_management";

    /// <summary>A bundle with language variants has one record for each, all under its name.</summary>
    [Authored] List<BundleDescription> m_bundles = [];

    readonly AssetBundleCache m_assetBundleCache = new();

    public enum BundleType
    {
        Scene,
        Prefab,
        Audio,
    }

    public enum BundleStatus
    {
        /// <summary>Not looked for yet, or still to be downloaded.</summary>
        Pending,
        Downloading,
        Ready,
        NotAvailable,
    }

    public enum BundleIncludeMode
    {
        DownloadFromCDN,
        IncludeInBuild,
        NotIncluded,
    }

    public static int Count => Instance.m_bundles.Count;

    static Language CurrentLanguage => QVLanguage.State.CurrentLanguage;

    /// <summary>The variant for that language, else the US English one; null when there is neither.</summary>
    public static BundleDescription? GetBundleDescription(string bundleName, Language language)
        => Find(bundleName, language) ?? Find(bundleName, Language.English_US);

    public static string[] GetBundleNames() => [.. BundleNames()];

    public static IEnumerable<string> BundleNames() => Instance.m_bundles.Select(bundle => bundle.m_bundleName);

    public static BundleType GetBundleType(string bundleName) => RecordOf(bundleName)?.m_type ?? BundleType.Scene;

    public static string? GetSourcePath(string bundleName) => RecordOf(bundleName)?.m_sourcePath;

    public static string? GetDestinationPath(string bundleName, Language language) => GetBundleDescription(bundleName, language)?.m_destinationPath;

    public static BundleIncludeMode GetIncludeMode(string bundleName, Language language)
        => GetBundleDescription(bundleName, language)?.IncludeMode ?? BundleIncludeMode.DownloadFromCDN;

    public static bool IsAvailableOnCurrentPlatform(BundleDescription bundle) => bundle.IncludeMode != BundleIncludeMode.NotIncluded;

    public static BundleIncludeMode ExtractIncludeModeFromPlatform(BundlePlatform platform) => platform.m_Google;

    public static string GetCompatiblePostfixPlatform() => Platform.Name;

    public static string? GetBundleName(int index) => At(index)?.m_bundleName;

    public static BundleType GetBundleType(int index) => At(index)?.m_type ?? BundleType.Scene;

    public static string? GetSourcePath(int index) => At(index)?.m_sourcePath;

    public static string[]? GetNamedPrefabs(int index) => At(index) is { m_type: BundleType.Prefab, m_namedPrefabs: [_, ..] names } ? names : null;

    public static string? GetDestinationPath(int index) => At(index)?.m_destinationPath;

    public static BundleIncludeMode GetIncludeMode(int index) => At(index)?.IncludeMode ?? BundleIncludeMode.NotIncluded;

    public static Language GetLanguage(int index) => At(index)?.m_language ?? 0;

    public static bool IsAvailableOnCurrentPlatform(int index) => GetIncludeMode(index) != BundleIncludeMode.NotIncluded;

    /// <summary>"uk_us"; null for a bundle that serves every language.</summary>
    public static string? GenLanguageCodeForBundle(BundleDescription bundle) => bundle.m_language == 0 ? null : string.Join('_', bundle.LanguageCodes);

    /// <summary>The bundle's file in the package. Downloaded variants for other languages are removed on the way.</summary>
    public static string GenStreamingAssetsPathForBundle(BundleDescription bundle)
    {
        if (GenLanguageCodeForBundle(bundle) is not { } languages)
            return $"{bundle.m_destinationPath}/{bundle.m_bundleName}-{GetCompatiblePostfixPlatform()}{Extension}";
        AssetBundleCache.CleanLocalisedVersions(bundle);
        return $"{bundle.m_destinationPath}/{bundle.m_bundleName}-{languages}-{GetCompatiblePostfixPlatform()}{Extension}";
    }

    /// <summary>Null for a name that is neither NAME-PLATFORM-CRC nor NAME-LANGUAGES-PLATFORM-CRC.</summary>
    public static BundleFilenameDescription? ParseBundleFilename(string filename) => Path.GetFileNameWithoutExtension(filename).Split('-') switch
    {
        [var name, var platform, var crc] => new(name, null, platform, crc),
        [var name, var languages, var platform, var crc] => new(name, languages.Split('_'), platform, crc),
        _ => null,
    };

    static BundleDescription? RecordOf(string bundleName) => GetBundleDescription(bundleName, CurrentLanguage);

    static BundleDescription? At(int index) => Instance.m_bundles.ElementAtOrDefault(index);

    static BundleDescription? Find(string bundleName, Language language)
    {
        foreach (BundleDescription bundle in Instance.m_bundles)
            if (bundle.m_bundleName == bundleName && (bundle.m_language == 0 || (bundle.m_language & language) == language))
                return bundle;
        return null;
    }

    public sealed class BundleDescription
    {
        [Authored] public string m_bundleName = "";
        [Authored] public BundleType m_type;
        [Authored] public string m_sourcePath = "";
        [Authored] public string[] m_namedPrefabs = [];

        /// <summary>The folder of its files, in the package and in the cache alike.</summary>
        [Authored] public string m_destinationPath = "";

        /// <summary>0 serves every language.</summary>
        [Authored] public Language m_language;
        [Authored] public BundlePlatform m_platform = new();

        /// <summary>The file to open once it is ready.</summary>
        public string m_bundleFilename = "";

        /// <summary>While it is queued or being downloaded.</summary>
        public string m_bundleURI = "";
        public BundleStatus m_status;

        internal BundleIncludeMode IncludeMode => ExtractIncludeModeFromPlatform(m_platform);

        internal IEnumerable<string> LanguageCodes
            => Enum.GetValues<Language>().Where(language => (m_language & language) != 0).Select(QVLanguageState.GetExtension).OfType<string>();
    }

    /// <summary>One mode for each store; this build reads the first.</summary>
    public sealed class BundlePlatform
    {
        [Authored("google")] public BundleIncludeMode m_Google;
        [Authored("iOS")] public BundleIncludeMode m_iOS;
        [Authored("amazon")] public BundleIncludeMode m_Amazon;
        [Authored("vesper")] public BundleIncludeMode m_Vesper;
        [Authored("windowsStore")] public BundleIncludeMode m_WindowsStore;
        [Authored("windowsPhone")] public BundleIncludeMode m_WindowsPhone;
    }

    /// <param name="m_languageExtensions">Null when the name has no languages.</param>
    public sealed record BundleFilenameDescription(string m_bundleName, string[]? m_languageExtensions, string m_platform, string m_CRC);
}
