namespace Farlane.Game;

/// <summary>A configuration file of the server, with the file of the player's A/B cohort lying over it key by key.</summary>
public sealed class ServerConfig(FileDownloader.Files defaultFile, FileDownloader.Files cohortFile, LSONFaster.LSONFlags flags = LSONFaster.LSONFlags.None)
{
    LSONFaster? m_default, m_cohort;

    /// <summary>Settings stay as they are while a run is played or about to be.</summary>
    public static bool IsFrozen => GameState.GetMode() == GameState.Mode.Game || GameState.GetNextMode() == GameState.Mode.Game;

    /// <summary>The last download brought the default file, from the server or from its kept copy.</summary>
    public bool HasArrived { get; private set; }

    /// <summary>A default file with something in it has been read at some time.</summary>
    public bool IsValid { get; private set; }

    /// <summary>For whoever lays them over each other himself: the default file, then the cohort's.</summary>
    public IEnumerable<LSONFaster> Files => new[] { m_default, m_cohort }.OfType<LSONFaster>();

    public LSONFaster.Root? FindRoot(string root) => m_cohort?.FindRoot(root) ?? m_default?.FindRoot(root);

    public LSONFaster.Property? FindProperty(string root, string key) => m_cohort?.FindProperty(root, key) ?? m_default?.FindProperty(root, key);

    /// <summary>A file that fails leaves its earlier values in force.</summary>
    public IEnumerator Download()
    {
        while (!ABTesting.URLReady)
            yield return null;
        var common = new FileDownloader(defaultFile, keepAndUseLocalCopy: true);
        bool hasOwnFile = FileDownloader.GetUrl(cohortFile) != FileDownloader.GetUrl(defaultFile);
        FileDownloader? own = hasOwnFile ? new FileDownloader(cohortFile, keepAndUseLocalCopy: true) : null;
        yield return common.Loading;
        if (own is not null)
            yield return own.Loading;

        HasArrived = common.Error is null;
        if (HasArrived)
            m_default = LSONFaster.Create(common.Text, flags);
        if (own is { Error: null })
            m_cohort = LSONFaster.Create(own.Text, flags);
        IsValid |= m_default is not null;
    }
}
