namespace Farlane.Game;

/// <summary>Stands in: loads from bundles. Everything comes with the game.</summary>
public sealed class AssetManager : MonoSingleton<AssetManager>
{
    public static IEnumerator LoadPrefab(string bundleName, string templateName, bool allowLanguageFallback)
    {
        yield return Assets.Find<SceneObject>(templateName);
    }
}
