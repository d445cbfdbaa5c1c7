namespace Farlane.Game;

/// <summary>Holds so many pictures and counts who uses them. One that nobody uses stays until its place is needed.</summary>
public sealed class JXXPromoTexturePool(int maxPoolSize)
{
    readonly List<JXXPromoRefCountedTexture> m_pool = [];

    public bool IsResourceLoaded(string name) => m_pool.Exists(entry => entry.Name == name);

    /// <summary>For whoever asks for it next, if there is a free place.</summary>
    public void AddResource(string name, Texture texture)
    {
        if (!IsResourceLoaded(name) && MakeRoom())
            m_pool.Add(new JXXPromoRefCountedTexture(name, texture));
    }

    /// <summary>Null when it cannot be loaded, or when every place is in use.</summary>
    public Texture? GetTextureFromResource(string name, Func<string, Texture?> load)
    {
        JXXPromoRefCountedTexture? entry = m_pool.Find(entry => entry.Name == name);
        if (entry is null && MakeRoom() && load(name) is { } texture)
            m_pool.Add(entry = new JXXPromoRefCountedTexture(name, texture));
        entry?.RefCount += 1;
        return entry?.Texture;
    }

    /// <summary>Takes the picture off the image.</summary>
    public void ReleaseResource(RawImage image)
    {
        m_pool.Find(entry => entry.Texture == image.Texture)?.RefCount -= 1;
        image.Texture = null;
    }

    bool MakeRoom() => PoolHasFreeSpace() || FreeUpPoolSlot();

    bool PoolHasFreeSpace() => m_pool.Count < maxPoolSize;

    bool FreeUpPoolSlot() => m_pool.Find(entry => entry.RefCount == 0) is { } unused && m_pool.Remove(unused);
}
