namespace Farlane.Game;

/// <summary>Where sharper textures would replace those of a bundle. This build has none, so whoever waits goes on at once.</summary>
public sealed class HDTextureLoader : Component
{
    public static IEnumerator ReplaceHDVariants(string bundleName, bool loadAsFastAsPossible, bool unregisterBundle)
    {
        yield break;
    }

    public static IEnumerator ReplaceHDVariants(Bundle bundle, bool loadAsFastAsPossible, bool unregisterBundle)
    {
        yield break;
    }

    /// <summary>Not registered with the bus.</summary>
    public void Event_OnAllAssetsLoaded()
        => StartRoutine(ReplaceHDVariants("HD Textures - Universal", loadAsFastAsPossible: true, unregisterBundle: true));
}
