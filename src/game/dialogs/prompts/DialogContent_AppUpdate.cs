namespace Farlane.Game;

/// <summary>Knows whether the server announces a newer version, and where to get it.</summary>
public sealed class DialogContent_AppUpdate : MonoSingleton<DialogContent_AppUpdate>
{
    const string Root = "version_new";
    const string VersionKey = "versionnumber";

    public bool ValidToDisplay() => FeatureState.Valid && ServerValues.Get(Root, VersionKey, IsNewer) == true;

    /// <summary>A version that only the flags announce has no link of its own: the game's page in the store has it.</summary>
    public void Trigger_UpdateToNewVersion()
    {
        if (API.Instance.UpdateLink is { Length: > 0 } link)
            ZVWebView.OpenWebWindow(link);
        else
            ZVPlugin.OpenRatePage();
    }

    /// <summary>Null for a text that is no version.</summary>
    static bool? IsNewer(string version)
    {
        if (!version.Split('.').All(component => int.TryParse(component, out _)))
            return null;
        return VersionIdentifiers.CheckVersionNumbers(version, VersionIdentifiers.Current) == VersionIdentifiers.VersionStatus.Higher;
    }
}
