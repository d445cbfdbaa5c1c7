namespace Farlane.Game;

/// <summary>Stands in: a list of content by its ids. Every bundle is always there.</summary>
public abstract class ContentManager<T> : MonoSingleton<T> where T : ContentManager<T>
{
    public abstract IReadOnlyList<ContentItem> ContentList { get; }

    public ContentItem? GetContentItem(string referenceName) => ContentList.FirstOrDefault(item => item.m_referenceName == referenceName);

    public string? GetBundleName(string referenceName) => GetContentItem(referenceName)?.m_bundleName;

    public bool AssetBundlesReady(string[] refIDs) => true;

    public class ContentItem
    {
        [Authored] public string m_referenceName = "";
        [Authored] public string m_bundleName = "";
    }
}
