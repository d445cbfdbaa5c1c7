namespace Farlane.Engine;

/// <summary>A square texture that is filled with pictures, those of about one height side by side on one shelf.</summary>
sealed class Shelves(int side)
{
    const int HeightStep = 8;

    /// <summary>A picture's outermost pixels are repeated around it, so that filtering never reaches a neighbour.</summary>
    const int Seam = 1;

    readonly List<(int Y, int Height, int Filled)> m_shelves = [];
    int m_top;

    internal Texture Texture { get; } = new(side, side) { Name = "atlas", HasMipmaps = false };

    /// <summary>False when there is no room left for it.</summary>
    internal bool TryPut(Texture picture, out Area place)
    {
        place = default;
        int width = picture.Width + 2 * Seam, height = picture.Height + 2 * Seam;
        int index = ShelfFor(width, (height + HeightStep - 1) / HeightStep * HeightStep);
        if (index < 0)
            return false;
        (int y, int shelfHeight, int x) = m_shelves[index];
        m_shelves[index] = (y, shelfHeight, x + width);
        Copy(picture, x, y);
        Texture.Changed(new Texture.Part(x, y, width, height));
        place = new Area(x + Seam, y + Seam, picture.Width, picture.Height);
        return true;
    }

    int ShelfFor(int width, int height)
    {
        for (int i = 0; i < m_shelves.Count; i++)
            if (m_shelves[i].Height >= height && m_shelves[i].Height <= height * 3 / 2 && m_shelves[i].Filled + width <= side)
                return i;
        if (m_top + height > side || width > side)
            return -1;
        m_shelves.Add((m_top, height, 0));
        m_top += height;
        return m_shelves.Count - 1;
    }

    void Copy(Texture picture, int x, int y)
    {
        for (int row = -Seam; row < picture.Height + Seam; row++)
        {
            Span<uint> from = picture.Pixels.Slice(Math.Clamp(row, 0, picture.Height - 1) * picture.Width, picture.Width);
            Span<uint> to = Texture.Pixels.Slice((y + Seam + row) * side + x, picture.Width + 2 * Seam);
            from.CopyTo(to[Seam..]);
            (to[0], to[^1]) = (from[0], from[^1]);
        }
    }
}
