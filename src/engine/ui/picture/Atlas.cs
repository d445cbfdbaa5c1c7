using Picture = Farlane.Engine.PictureCache.Picture;

namespace Farlane.Engine;

/// <summary>
/// Where glyphs and drawings become pixels, each at the size at which it is shown and all on one sheet, so that a page is one batch.
/// When the sheet is full a new one is begun, and the old one lives as long as a graphic still shows it.
/// </summary>
static class Atlas
{
    const int SmallSheet = 2048, LargeSheet = 4096;

    const int LargestPicture = 4096;

    /// <summary>Pixels for each unit of a draft: what a page in a small window needs.</summary>
    const float DraftScale = .5f;

    /// <summary>Below this many pixels a picture is drawn finer than it is shown, to stay sharp between whole pixels.</summary>
    const float SmallPicture = 160;

    /// <summary>A page for a window of so many pixels can be drawn within a frame or two.</summary>
    const float SmallWindow = 540 * 960;

    static readonly Dictionary<PictureCache.Key, Cell> s_cells = [];
    static Shelves? s_sheet;

    /// <summary>A picture's place on a texture, in shares of it; for a glyph also its box. No texture when there is no ink.</summary>
    /// <param name="IsStandIn">It is coarser than asked for. Ask again when <see cref="PictureCache.Arrivals"/> has changed.</param>
    internal readonly record struct Cell(Texture? Texture, Area Uv, Area Box = default, bool IsStandIn = false);

    /// <summary>The sheet that is being filled.</summary>
    internal static Texture Sheet => Shelves.Texture;

    /// <summary>For plain areas.</summary>
    internal static Cell White
    {
        get
        {
            var key = new PictureCache.Key(typeof(Atlas), 0, 0, 0);
            return s_cells.TryGetValue(key, out Cell known) ? known : Put(key, new Picture(Texture.White()));
        }
    }

    /// <summary>How many times finer than in a small window things are shown.</summary>
    static float Fineness => MathF.Sqrt((float)Screen.Width * Screen.Height / SmallWindow);

    static bool IsWindowLarge => Fineness > 1.5f;

    /// <summary>Larger drawings are textures of their own. In a large window they would fill the sheet, and leave none to the glyphs.</summary>
    static int LargestCell => IsWindowLarge ? 256 : 640;
    static Shelves Shelves => s_sheet ??= NewSheet();

    /// <summary>Has the draft made on another thread, so that the drawing can be shown in a large window at once.</summary>
    internal static void Expect(Sprite sprite)
    {
        IPictures pictures = Loop.Doors.Pictures;
        if (IsWindowLarge)
            pictures.MakeSoon(() => pictures.Draw(sprite.Drawing!, DraftScale), draft => sprite.Draft ??= draft);
    }

    /// <summary>
    /// Scale in pixels for each unit of the sprite. In a large window the drawing would take many frames' time, so it is done on
    /// another thread, and meanwhile the draft stands in.
    /// </summary>
    internal static Cell Of(Sprite sprite, float scale)
    {
        if (sprite.Drawing is not { } drawing)
            return new Cell(sprite.Texture, new Area(0, 0, 1, 1));
        PictureCache.Key key = KeyOf(sprite, scale);
        if (Find(key) is { } known)
            return known;
        if (!IsWindowLarge)
            return DrawNow(key, drawing);
        PictureCache.Order(key, drawing);
        return Find(key) ?? DraftOf(sprite, drawing) with { IsStandIn = true };
    }

    /// <summary>For a text of so many pixels, with the glyph made fatter by a share of that.</summary>
    internal static Cell Of(Glyph glyph, float pixels, float spread)
    {
        var key = new PictureCache.Key(glyph.Font, glyph.Number, Detail(pixels, 1), spread);
        if (Find(key) is { } known)
            return known;
        Texture? ink = Loop.Doors.Typesetter.Draw(glyph, key.Scale, spread, out Area box);
        return Put(key, PictureCache.Keep(key, new Picture(ink, box)));
    }

    static Shelves NewSheet()
    {
        if (!IsWindowLarge)
            return new Shelves(SmallSheet);
        var sheet = new Shelves(LargeSheet);
        sheet.Texture.TouchMemory();
        return sheet;
    }

    static PictureCache.Key KeyOf(Sprite sprite, float scale)
    {
        float longest = Math.Max(sprite.Size.X, sprite.Size.Y);
        return new PictureCache.Key(sprite, 0, Math.Min(Detail(scale, longest), LargestPicture / longest), 0);
    }

    /// <summary>The next of a few scales, two to each doubling, so that a window being dragged larger does not draw everything in each frame.</summary>
    static float Detail(float scale, float units)
    {
        float steps = MathF.Ceiling(2 * MathF.Log2(Math.Max(scale, 4 / units)) - .1f);
        return MathF.Pow(2, (scale * units < SmallPicture ? steps + 1 : steps) / 2);
    }

    static Cell? Find(PictureCache.Key key)
    {
        if (s_cells.TryGetValue(key, out Cell known))
            return known;
        return PictureCache.Find(key) is { } picture ? Put(key, picture) : null;
    }

    static Cell DraftOf(Sprite sprite, byte[] drawing)
    {
        var key = new PictureCache.Key(sprite, 0, DraftScale, 0);
        if (s_cells.TryGetValue(key, out Cell known))
            return known;
        return Put(key, new Picture(sprite.Draft ??= Loop.Doors.Pictures.Draw(drawing, DraftScale)));
    }

    static Cell DrawNow(PictureCache.Key key, byte[] drawing)
        => Put(key, PictureCache.Keep(key, new Picture(Loop.Doors.Pictures.Draw(drawing, key.Scale))));

    static Cell Put(PictureCache.Key key, Picture picture)
    {
        if (picture.Texture is not { } pixels)
            return default;
        if (key.Source is Sprite && Math.Max(pixels.Width, pixels.Height) > LargestCell)
            return new Cell(pixels, new Area(0, 0, 1, 1));
        if (!Shelves.TryPut(pixels, out Area place))
        {
            s_cells.Clear();
            s_sheet = null;
            Shelves.TryPut(pixels, out place);
        }
        return s_cells[key] = new Cell(Sheet, Share(place, Sheet), picture.Box);
    }

    static Area Share(Area pixels, Texture of) => new(pixels.X / of.Width, pixels.Y / of.Height, pixels.Width / of.Width, pixels.Height / of.Height);
}
