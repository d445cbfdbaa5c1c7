/*
 * Translates the ids of one kind of content into bundle names and leaves the loading and unloading
 * of those bundles to AssetManager. Subclasses supply ContentList, and lookups by id scan it
 * through GetIndex, then pass the index to ItemAt. ContentRequirements works through
 * IContentManager and calls UnloadContent before RequestContent, so that a new set replaces the
 * old one.
 */
namespace Farlane.Game;

/// <summary>A list of content by its ids, each with the bundle that holds it. Of two items with one id the first counts.</summary>
public abstract class ContentManager<T> : MonoSingleton<T>, IContentManager where T : ContentManager<T>
{
    public const int CONTENT_INDEX_NOT_FOUND = -1;

    public abstract IReadOnlyList<ContentItem> ContentList { get; }

    public int Count => ContentList.Count;

    public IEnumerable<string> ReferenceNames() => ContentList.Select(item => item.m_referenceName);

    public ContentItem? GetContentItem(string? referenceName) => ItemAt(GetIndex(referenceName));

    /// <summary>
    /// The comparison is exact, case included: "kestro" is found where "Kestro" is not.
    /// </summary>
    public int GetIndex(string? referenceName)
    {
        for (int i = 0; i < Count; i++)
            if (ContentList[i].m_referenceName == referenceName)
                return i;
        return CONTENT_INDEX_NOT_FOUND;
    }

    public string? GetReferenceName(int index) => ItemAt(index)?.m_referenceName;

    public string? GetBundleName(int index) => ItemAt(index)?.m_bundleName;

    public string? GetBundleName(string referenceName) => GetContentItem(referenceName)?.m_bundleName;

    /// <summary>For a manager whose ids are the names of their bundles.</summary>
    public AssetManager.BundleStatus GetStatus(string referenceName) => AssetManager.GetStatus(referenceName);

    /// <summary>Unknown ids are passed over.</summary>
    public bool AssetBundlesReady(string[] refIDs)
        => refIDs.Select(GetBundleName).OfType<string>().All(bundle => AssetManager.GetIsReady(bundle, isAllowFallback: true));

    public virtual void RequestContent(string[] contentIDs, Action<string?>? onRequestedContentReady, Action<float>? onBundlesProgress)
    {
        // An unknown id is logged and dropped, and the request goes ahead with the remaining
        // bundles.
        string[] bundles = [.. contentIDs.Select(ItemOrWarning).OfType<ContentItem>().Select(item => item.m_bundleName)];
        AssetManager.RequestBundles(bundles, onRequestedContentReady, onBundlesProgress);
    }

    public virtual void UnloadContent()
    {
        // Goes through the whole list, because no record is kept here of which bundles were
        // requested.
        foreach (ContentItem item in ContentList)
            AssetManager.UnloadBundleAndAssets(item.m_bundleName);
    }

    protected ContentItem? ItemOrWarning(string id)
    {
        ContentItem? item = GetContentItem(id);
        if (item is null)
            Log.Warning($"Content id {id} doesn't match any items in the serialised list.");
        return item;
    }

    /// <summary>
    /// CONTENT_INDEX_NOT_FOUND is -1 and fails this range check, so an unknown id ends as null
    /// instead of an exception.
    /// </summary>
    ContentItem? ItemAt(int index) => index >= 0 && index < Count ? ContentList[index] : null;

    public class ContentItem
    {
        [Authored] public string m_referenceName = "";
        [Authored] public string m_bundleName = "";
    }
}
