/*
 * Copies the folder settings of a component into static properties when it is enabled, so that
 * they can be read without an instance. Until then both lists are null and the wallpapers folder
 * is empty. The locations for characters, bosses and audio are fixed and follow no setting.
 */
namespace Farlane.Game;

/// <summary>Folders and reserved names of bundles, for tools. The game itself goes by the catalogue.</summary>
public sealed class BundleManager : Component
{
    public const string Wallpapers_BundleName = "Wallpapers", Tracks_BundleName = "Tracks";

    public static IReadOnlyList<string> HDTextures_BundleNames => ["HDTexturesGUI", "HDTexturesTracks", "HDTexturesUniversal"];
    public static IReadOnlyList<string> BossAudio_BundleNames => ["Vorlask_Audio", "Ombrik_Audio"];

    /// <summary>These three are those of the manager that was enabled last.</summary>
    public static IReadOnlyList<PathString>? HDTextures_Location { get; private set; }
    public static string Wallpapers_Location { get; private set; } = "";
    public static IReadOnlyList<Track>? Tracks_Location { get; private set; }

    public static string Characters_Location => "";
    public static string Bosses_Location => "";
    public static string Audio_Location => "";
    /// <summary>
    /// Null here, where the three above give an empty string, so a reader must allow for both.
    /// </summary>
    public static string? BossAudio_Location => null;

    [Authored("hdTextures")] public List<PathString> HDTexturesFolder { get; set; } = [new()];
    [Authored("wallpapers")] public string WallpapersFolder { get; set; } = "";
    [Authored("tracks")] public List<Track> TracksFolder { get; set; } = [];

    protected override void OnEnabled() => UpdateStaticValues();

    void UpdateStaticValues()
    {
        // The lists are shared, not copied: a later change inside one shows at once, while a newly
        // assigned list or wallpapers folder shows only after the next enabling.
        HDTextures_Location = HDTexturesFolder;
        Wallpapers_Location = WallpapersFolder;
        Tracks_Location = TracksFolder;
    }

    public sealed class Track
    {
        [Authored] public string name = "";
        [Authored] public string scenics = "";
        [Authored] public string obstacles = "";
        [Authored] public string trackPieces = "";
    }

    /// <summary>
    /// The default entry of HDTexturesFolder is one of these with an empty value, so the list
    /// starts with one item, not none.
    /// </summary>
    public sealed class PathString
    {
        [Authored] public string value = "";
    }
}
