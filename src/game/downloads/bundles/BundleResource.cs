namespace Farlane.Game;

/// <summary>A fixed number of slots for open bundles that are not in the catalogue. Names match in any case.</summary>
public static class BundleResource
{
    static Slot[] s_slots = [];

    public static int BundleCount
    {
        get => s_slots.Length;
        set => InitialiseBundleList(value);
    }

    /// <summary>What the last <see cref="LoadAsync"/> found.</summary>
    public static object? AsyncAsset { get; private set; }

    /// <summary>The first slots keep their bundles; those that are dropped are not unloaded.</summary>
    public static void InitialiseBundleList(int bundleListCount) => Array.Resize(ref s_slots, bundleListCount);

    /// <summary>Nothing happens when no slot is empty.</summary>
    public static void RegisterBundle(string bundleName, Bundle bundle)
    {
        int empty = Array.FindIndex(s_slots, slot => slot.m_bundle is null);
        if (empty >= 0)
            s_slots[empty] = new Slot(IdOf(bundleName), bundle);
    }

    public static void UnregisterBundle(string bundleName, bool deleteAllLoadedObjects)
    {
        foreach (ref Slot slot in s_slots.AsSpan())
        {
            if (slot.m_bundleID != IdOf(bundleName))
                continue;
            slot.m_bundle?.Unload(deleteAllLoadedObjects);
            slot = default;
        }
    }

    public static bool BundleRegistered(string bundleName) => FindAssetBundle(bundleName) is not null;

    public static Bundle? FindAssetBundle(string bundleName) => Array.Find(s_slots, slot => slot.m_bundleID == IdOf(bundleName)).m_bundle;

    public static List<string>? GetBundleContent(string bundleName) => Load<SceneObject>(bundleName, "bundlecontent")?.Get<StringCollection>()?.m_strings;

    /// <summary>Folder and extension of the name do not count.</summary>
    public static T? Load<T>(string bundleName, string assetName) where T : class
        => FindAssetBundle(bundleName)?.Load<T>(Path.GetFileNameWithoutExtension(assetName));

    public static T[]? LoadAll<T>(string bundleName) where T : class => FindAssetBundle(bundleName)?.LoadAll<T>();

    public static IEnumerator LoadAsync<T>(string bundleName, string assetName) where T : class
    {
        if (!BundleRegistered(bundleName))
            yield break;
        yield return null;
        AsyncAsset = Load<T>(bundleName, assetName);
    }

    static uint IdOf(string bundleName) => CRC32.Generate(bundleName, CRC32.Case.Lower);

    readonly record struct Slot(uint m_bundleID, Bundle? m_bundle);
}
