namespace Farlane.Engine;

/// <summary>
/// Where glyphs and drawings become pixels, each at the size at which it is shown and all on one sheet, so that a page is one batch.
/// It cannot overflow: when the sheet is full a new one is begun, and the old one lives as long as a graphic still shows it.
/// </summary>
static class Atlas
{
    const int Side = 2048;

    /// <summary>Larger pictures are textures of their own.</summary>
    const int LargestCell = 640;
    const int LargestPicture = 4096;

    /// <summary>Below this many pixels a picture is drawn finer than it is shown, to stay sharp between whole pixels.</summary>
    const float SmallPicture = 160;

    static readonly Dictionary<(object Source, int Number, float Scale, float Spread), Cell> s_cells = [];
    static readonly Dictionary<Sprite, (float Scale, Texture Texture)> s_large = [];
    static Shelves? s_sheet;

    /// <summary>A picture's place on a texture, in shares of it; for a glyph also its box. No texture when there is no ink.</summary>
    internal readonly record struct Cell(Texture? Texture, Area Uv, Area Box = default);

    /// <summary>The sheet that is being filled.</summary>
    internal static Texture Sheet => Shelves.Texture;

    /// <summary>For plain areas.</summary>
    internal static Cell White
    {
        get
        {
            var key = (typeof(Atlas), 0, 0f, 0f);
            return s_cells.TryGetValue(key, out Cell known) ? known : s_cells[key] = Put(Texture.White());
        }
    }

    static Shelves Shelves => s_sheet ??= new Shelves(Side);

    /// <summary>Scale in pixels for each unit of the sprite.</summary>
    internal static Cell Of(Sprite sprite, float scale)
    {
        if (sprite.Drawing is null)
            return new Cell(sprite.Texture, Share(sprite.Area, sprite.Texture));
        float longest = Math.Max(sprite.Size.X, sprite.Size.Y);
        scale = Math.Min(Detail(scale, longest), LargestPicture / longest);
        if (scale * longest > LargestCell)
            return new Cell(Large(sprite, scale), new Area(0, 0, 1, 1));
        var key = (sprite, 0, scale, 0f);
        return s_cells.TryGetValue(key, out Cell known) ? known : s_cells[key] = Put(Loop.Doors.Pictures.Draw(sprite.Drawing, scale));
    }

    /// <summary>For a text of so many pixels, with the glyph made fatter by a share of that.</summary>
    internal static Cell Of(Glyph glyph, float pixels, float spread)
    {
        pixels = Detail(pixels, 1);
        var key = (glyph.Font, glyph.Number, pixels, spread);
        if (s_cells.TryGetValue(key, out Cell known))
            return known;
        Texture? ink = Loop.Doors.Typesetter.Draw(glyph, pixels, spread, out Area box);
        return s_cells[key] = ink is null ? default : Put(ink) with { Box = box };
    }

    /// <summary>The next of a few scales, two to each doubling, so that a window being dragged larger does not draw everything in each frame.</summary>
    static float Detail(float scale, float units)
    {
        float steps = MathF.Ceiling(2 * MathF.Log2(Math.Max(scale, 4 / units)) - .1f);
        return MathF.Pow(2, (scale * units < SmallPicture ? steps + 1 : steps) / 2);
    }

    /// <summary>One texture a sprite, which serves down to half its size.</summary>
    static Texture Large(Sprite sprite, float scale)
    {
        if (!s_large.TryGetValue(sprite, out (float Scale, Texture Texture) drawn) || drawn.Scale < scale || drawn.Scale > 2 * scale)
            s_large[sprite] = drawn = (scale, Loop.Doors.Pictures.Draw(sprite.Drawing!, scale));
        return drawn.Texture;
    }

    static Cell Put(Texture picture)
    {
        if (!Shelves.TryPut(picture, out Area place))
        {
            s_cells.Clear();
            s_sheet = null;
            Shelves.TryPut(picture, out place);
        }
        return new Cell(Sheet, Share(place, Sheet));
    }

    static Area Share(Area pixels, Texture of) => new(pixels.X / of.Width, pixels.Y / of.Height, pixels.Width / of.Width, pixels.Height / of.Height);
}
