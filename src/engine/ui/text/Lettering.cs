namespace Farlane.Engine;

/// <summary>Turns the lines of a paragraph into quads: first the thickness below the letters, then their rims, then their faces.</summary>
readonly struct Lettering
{
    /// <summary>In sizes of the text.</summary>
    const float RimWidth = .08f, Thickness = .08f;
    const float LargestGlyph = 256;

    public required Paragraph Paragraph { get; init; }
    public required Area Box { get; init; }

    /// <summary>Units of one size of the text; less across than upright when the letters are narrowed.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>How high the text is in the window.</summary>
    public required float Pixels { get; init; }

    /// <summary>0 0 sets the text into the lower left of the box, 1 1 into the upper right.</summary>
    public required Vector2 Alignment { get; init; }
    public required Colour Colour { get; init; }
    public required Colour Foot { get; init; }
    public required Colour Rim { get; init; }

    /// <summary>Answers the texture that the quads show.</summary>
    internal Texture AddTo(List<PageVertex> corners)
    {
        int start = corners.Count;
        float pixels = Math.Min(Pixels, LargestGlyph);
        for (int attempt = 0; ; attempt++)
        {
            Texture sheet = Atlas.Sheet;
            AddLayers(corners, pixels);
            if (sheet == Atlas.Sheet)
                return sheet;
            // The sheet ran full on the way. If it does so again, this text alone is too much for one, and is drawn coarser.
            corners.RemoveRange(start, corners.Count - start);
            pixels = attempt == 0 ? pixels : pixels / 2;
        }
    }

    /// <summary>Draws now what a counter may come to show, so that no later frame has to.</summary>
    internal void PrepareDigits(Font? font)
    {
        foreach (char digit in "0123456789,.:")
            foreach (Glyph glyph in Words.Of([digit], font).Glyphs)
            {
                Atlas.Of(glyph, Math.Min(Pixels, LargestGlyph), 0);
                Atlas.Of(glyph, Math.Min(Pixels, LargestGlyph), Rim.A > 0 ? RimWidth : 0);
            }
    }

    void AddLayers(List<PageVertex> corners, float pixels)
    {
        if (Rim.A > 0)
        {
            AddLines(corners, pixels, RimWidth, Thickness);
            AddLines(corners, pixels, RimWidth, 0);
        }
        AddLines(corners, pixels, 0, 0);
    }

    void AddLines(List<PageVertex> corners, float pixels, float spread, float drop)
    {
        float height = Paragraph.Lines.Count * Font.LineHeight * Size.Y;
        float top = Box.Y + (Box.Height - height) * Alignment.Y + height;
        // Capitals stand in the middle of their line.
        float baseLine = top - ((Font.LineHeight + Font.CapitalHeight) / 2 + drop) * Size.Y;
        foreach (Paragraph.Line line in Paragraph.Lines)
        {
            float pen = Box.X + (Box.Width - line.Width * Size.X) * Alignment.X;
            for (int i = line.First; i < line.End; i++)
            {
                Paragraph.Piece piece = Paragraph.Pieces[i];
                bool isWrapped = i == line.First && i > 0 && piece.Joint == Paragraph.Joint.MayBreak;
                pen += isWrapped ? 0 : piece.Gap * Size.X;
                AddWord(corners, piece, new Vector2(pen, baseLine), pixels, spread);
                pen += piece.Word.Width * Size.X;
            }
            baseLine -= Font.LineHeight * Size.Y;
        }
    }

    void AddWord(List<PageVertex> corners, Paragraph.Piece piece, Vector2 start, float pixels, float spread)
    {
        foreach (Glyph glyph in piece.Word.Glyphs)
        {
            Atlas.Cell cell = Atlas.Of(glyph, pixels, spread);
            if (cell.Texture is null)
                continue;
            Vector2 low = glyph.Place + cell.Box.Low, high = glyph.Place + cell.Box.High;
            Area box = Area.Between(start + low * Size, start + high * Size);
            if (spread > 0)
                corners.AddQuad(box, cell.Uv, Faded(Rim));
            else if (piece.Colour is { } marked)
                corners.AddQuad(box, cell.Uv, Faded(marked));
            else
                corners.AddQuad(box, cell.Uv, ColourAt(low.Y), ColourAt(high.Y));
        }
    }

    Colour ColourAt(float height) => Foot.A > 0 ? Colour.Lerp(Faded(Foot), Colour, height / Font.CapitalHeight) : Colour;

    Colour Faded(Colour colour) => colour with { A = colour.A * Colour.A };
}
