namespace Farlane.Game;

/// <summary>Holds so many pictures and counts who uses them. One that nobody uses stays until its place is needed.</summary>
public sealed class JXXPromoTexturePool(int maxPoolSize)
{
    readonly List<Entry> m_pool = [];

    public bool Holds(string name) => m_pool.Exists(entry => entry.Name == name);

    /// <summary>For whoever asks for it next, if there is a free place.</summary>
    public void Keep(string name, Texture texture)
    {
        if (!Holds(name) && MakeRoom())
            m_pool.Add(new Entry(name, texture));
    }

    /// <summary>Null when it cannot be loaded, or when every place is in use.</summary>
    public Texture? GetTexture(string name, Func<string, Texture?> load)
    {
        Entry? entry = m_pool.Find(entry => entry.Name == name);
        if (entry is null && MakeRoom() && load(name) is { } texture)
            m_pool.Add(entry = new Entry(name, texture));
        entry?.RefCount += 1;
        return entry?.Texture;
    }

    /// <summary>Takes the picture off the image.</summary>
    public void ReleaseResource(RawImage image)
    {
        m_pool.Find(entry => entry.Texture == image.Texture)?.RefCount -= 1;
        image.Texture = null;
    }

    bool MakeRoom() => m_pool.Count < maxPoolSize || m_pool.Find(entry => entry.RefCount == 0) is { } unused && m_pool.Remove(unused);

    sealed record Entry(string Name, Texture Texture)
    {
        public int RefCount { get; set; }
    }
}
