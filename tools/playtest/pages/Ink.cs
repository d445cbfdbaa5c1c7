namespace Farlane.Playtest;

/// <summary>What one graphic has painted in the last picture, to the single pixel. It lasts until the next frame.</summary>
/// <param name="mask">The shape that cuts it; null when only rectangles do.</param>
sealed class Ink(DrawList list, DrawList.PageBatch batch, Ink? mask)
{
    const int CornersOfQuad = 4;

    /// <summary>From so much opacity on it hides what lies below it.</summary>
    const float Solid = .5f;

    public Graphic Graphic => batch.Graphic;

    /// <summary>Of a text's letters, or the tint of a picture.</summary>
    public Colour Tint => Corners[FirstFace].Colour;

    /// <summary>The shape around this one.</summary>
    public Ink? Mask => mask;

    /// <summary>The part of the window where it can be.</summary>
    public Area Box { get; } = Quads.Around(list.Corners.Slice(batch.FirstCorner, batch.Corners)).Within(batch.Clip);

    ReadOnlySpan<PageVertex> Corners => list.Corners.Slice(batch.FirstCorner, batch.Corners);

    /// <summary>The letters of a text are drawn after their rims: one below them, one around them.</summary>
    int FirstFace => Graphic is Text { Rim.A: > 0 } ? batch.Corners / 3 * 2 : 0;

    /// <summary>Below it all may lie as it will: a page's ground, or the shade behind a dialog.</summary>
    public bool IsVeil
    {
        get
        {
            const float Darkest = .3f;
            return Box.Width >= Screen.Width - 1 && Box.Height >= Screen.Height - 1 && Grid(Box, 3).All(pixel => OpacityAt(pixel) > Darkest);
        }
    }

    /// <summary>It is neither faint nor fading, nor shrunk to nothing.</summary>
    public bool IsStrong => Corners[FirstFace].Colour.A >= Solid && Box is { Width: > 1, Height: > 1 };

    public bool IsAt(Vector2 pixel) => OpacityAt(pixel) >= Solid;

    public float OpacityAt(Vector2 pixel)
    {
        if (!Box.Contains(pixel) || mask?.IsAt(pixel) == false)
            return 0;
        float opacity = 0;
        for (int i = 0; i < Corners.Length; i += CornersOfQuad)
            opacity = Math.Max(opacity, OpacityOf(Corners.Slice(i, CornersOfQuad), pixel));
        return opacity;
    }

    /// <summary>What it has painted there, as the uppermost of its quads shows it. Clear where it has not.</summary>
    public Colour ColourAt(Vector2 pixel)
    {
        if (Box.Contains(pixel) && mask?.IsAt(pixel) != false)
            for (int i = Corners.Length - CornersOfQuad; i >= 0; i -= CornersOfQuad)
                if (ColourOf(Corners.Slice(i, CornersOfQuad), pixel) is { A: > 0 } colour)
                    return colour;
        return Colour.Clear;
    }

    /// <summary>Pixels that it has painted, evenly spread over each letter of a text, or over the whole of a picture.</summary>
    public List<Vector2> Samples()
    {
        const int AcrossALetter = 6, AcrossAPicture = 32;
        if (Graphic is not Text)
            return [.. Grid(Box, AcrossAPicture).Where(IsAt)];
        var samples = new List<Vector2>();
        for (int i = FirstFace; i < Corners.Length; i += CornersOfQuad)
            foreach (Vector2 pixel in Grid(Quads.Around(Corners.Slice(i, CornersOfQuad)), AcrossALetter))
                if (Box.Contains(pixel) && OpacityOf(Corners.Slice(i, CornersOfQuad), pixel) >= Solid)
                    samples.Add(pixel);
        return samples;
    }

    /// <summary>Whether a pixel lies in the box of one of a text's letters.</summary>
    public bool HasLetterAt(Vector2 pixel)
    {
        for (int i = FirstFace; i < Corners.Length; i += CornersOfQuad)
            if (Quads.Around(Corners.Slice(i, CornersOfQuad)).Contains(pixel))
                return true;
        return false;
    }

    static IEnumerable<Vector2> Grid(Area area, int count)
    {
        for (int y = 0; y < count; y++)
            for (int x = 0; x < count; x++)
                yield return area.Low + area.Size * new Vector2(x + .5f, y + .5f) / count;
    }

    float OpacityOf(ReadOnlySpan<PageVertex> quad, Vector2 pixel) => ColourOf(quad, pixel).A;

    /// <summary>A quad may be turned or mirrored, but is never bent.</summary>
    Colour ColourOf(ReadOnlySpan<PageVertex> quad, Vector2 pixel)
    {
        Vector2 from = pixel - quad[0].Position;
        Vector2 across = quad[1].Position - quad[0].Position;
        Vector2 up = quad[3].Position - quad[0].Position;
        float size = Cross(across, up);
        Vector2 share = new Vector2(Cross(from, up), Cross(across, from)) / size;
        if (size == 0 || Vector2.Clamp(share, Vector2.Zero, Vector2.One) != share)
            return Colour.Clear;
        Colour tint = quad[0].Colour.A > quad[2].Colour.A ? quad[0].Colour : quad[2].Colour;
        if (batch.Texture is not { } picture)
            return tint;
        if (picture is RenderTexture)
            return Colour.Clear; // Only the GPU knows it.
        Vector2 uv = quad[0].Uv + (quad[1].Uv - quad[0].Uv) * share.X + (quad[3].Uv - quad[0].Uv) * share.Y;
        int x = Math.Clamp((int)(uv.X * picture.Width), 0, picture.Width - 1);
        int y = Math.Clamp((int)(uv.Y * picture.Height), 0, picture.Height - 1);
        uint texel = picture.Pixels[y * picture.Width + x];
        return tint * new Colour((texel & 255) / 255f, (texel >> 8 & 255) / 255f, (texel >> 16 & 255) / 255f, (texel >> 24) / 255f);
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
