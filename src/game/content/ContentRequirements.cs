namespace Farlane.Game;

/// <summary>Stands in: the sets of enemies, bosses and sounds that go with a character. Everything comes with the game.</summary>
public sealed class ContentRequirements : MonoSingleton<ContentRequirements>, IContentDownloader
{
    public const string DefaultContentSetID = "default_content_set";

    public static string? ActiveContentSetID { get; private set; }

    public bool IsDone => ActiveContentSetID is not null;
    public bool IsDownloadRequired => false;
    public float DownloadProgress => 1;
    public string? Error => null;

    public IEnumerator LoadContentSet(string? contentSetID)
    {
        ActiveContentSetID = contentSetID ?? DefaultContentSetID;
        yield break;
    }
}
