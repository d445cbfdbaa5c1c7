/*
 * Offers the server's flags as typed values, with the caller's default for whatever is missing or
 * unreadable. Restart begins a download into the shared ServerConfig, and Ready turns true when
 * that ends. The getters may be called before then; they see the values of earlier downloads, or
 * none.
 */
using System.Diagnostics.CodeAnalysis;

namespace Farlane.Game;

/// <summary>The server's feature flags. Every getter names the value that holds without a server.</summary>
public sealed class FeatureState : MonoSingleton<FeatureState>
{
    static readonly ServerConfig s_config = new(FileDownloader.Files.FeatureStateDefault, FileDownloader.Files.FeatureStateAB);

    /// <summary>A download has been tried since the last <see cref="Restart"/>, with or without success.</summary>
    public static bool Ready { get; private set; }

    public static bool Valid => s_config.IsValid;

    public static void Restart()
    {
        if (ServerConfig.IsFrozen)
            return;
        Ready = false;
        // An older download is stopped first, or its end would set Ready while the new one is
        // still running.
        Instance.StopRoutines();
        Instance.StartRoutine(Download());
    }

    /// <summary>
    /// A root in the cohort's file hides the default file's whole root here, whereas the getters
    /// fall back key by key.
    /// </summary>
    public static LSONFaster.Root? FindRoot(string rootName) => s_config.FindRoot(rootName);

    public static bool GetBoolWithDefault(bool defaultValue, string rootName, string propertyName)
    {
        // A property that is present but not true, yes or 1 gives false, even where the default is
        // true.
        bool value = false;
        return s_config.FindProperty(rootName, propertyName)?.AsBool(ref value) == true ? value : defaultValue;
    }

    public static int GetIntWithDefault(int defaultValue, string rootName, string propertyName)
    {
        int value = 0;
        return s_config.FindProperty(rootName, propertyName)?.AsInt(ref value) == true ? value : defaultValue;
    }

    public static float GetFloatWithDefault(float defaultValue, string rootName, string propertyName)
    {
        float value = 0;
        return s_config.FindProperty(rootName, propertyName)?.AsFloat(ref value) == true ? value : defaultValue;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetStringWithDefault(string? defaultValue, string rootName, string propertyName)
        => s_config.FindProperty(rootName, propertyName)?.StringValue ?? defaultValue;

    static IEnumerator Download()
    {
        yield return s_config.Download();
        // Set before the event, so that its listeners already see Ready as true.
        Ready = true;
        EventDispatch.GenerateEvent("FeatureStateReady");
    }
}
