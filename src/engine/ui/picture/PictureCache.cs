namespace Farlane.Engine;

/// <summary>The pixels of drawings and glyphs that were drawn once, so that a new sheet of the atlas only has to copy them.</summary>
static class PictureCache
{
    /// <summary>It is emptied beyond so many windows full of pixels, as when a window has been dragged through many sizes.</summary>
    const long WindowsKept = 16, LeastPixelsKept = 16 << 20;

    static readonly Dictionary<Key, Picture> s_pictures = [];
    static readonly HashSet<Key> s_ordered = [];
    static long s_pixels;

    /// <summary>A sprite at a scale, or a glyph of a font at a size and fatness.</summary>
    internal readonly record struct Key(object Source, int Number, float Scale, float Spread);

    /// <summary>No texture when a glyph has no ink.</summary>
    internal readonly record struct Picture(Texture? Texture, Area Box = default);

    /// <summary>Counts the ordered pictures that have come.</summary>
    internal static int Arrivals { get; private set; }

    internal static Picture? Find(Key key) => s_pictures.TryGetValue(key, out Picture known) ? known : null;

    internal static Picture Keep(Key key, Picture picture)
    {
        if (s_pixels > Math.Max(LeastPixelsKept, WindowsKept * Screen.Width * Screen.Height))
        {
            s_pictures.Clear();
            s_pixels = 0;
        }
        s_pixels += picture.Texture is { } texture ? texture.Width * texture.Height : 0;
        return s_pictures[key] = picture;
    }

    /// <summary>Has it drawn without holding up this frame.</summary>
    internal static void Order(Key key, byte[] drawing)
    {
        if (!s_ordered.Add(key))
            return;
        IPictures pictures = Loop.Doors.Pictures;
        pictures.MakeSoon(() => pictures.Draw(drawing, key.Scale), texture =>
        {
            s_ordered.Remove(key);
            Keep(key, new Picture(texture));
            Arrivals++;
        });
    }
}
