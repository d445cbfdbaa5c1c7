namespace Farlane.Game;

/// <summary>A square grid that says how flat the land is kept: 1 on the track's way, 0 far from it.</summary>
public sealed class TerrainMask(int width)
{
    readonly float[] m_pixels = new float[width * width];

    public float this[int x, int z] => m_pixels[x + width * z];

    /// <summary>The way goes on straight beyond its last cell, so many of its last steps far.</summary>
    public static List<(int X, int Z)> WithTail(List<(int X, int Z)> cells, int steps)
    {
        (int x, int z) = cells[^1];
        int before = cells.FindLastIndex(cell => cell != (x, z));
        return before < 0 ? [.. cells, (x, z)] : [.. cells, (x + steps * (x - cells[before].X), z + steps * (z - cells[before].Z))];
    }

    public static List<(int X, int Z)> FillPolyline(List<(int X, int Z)> points) => [.. points.Zip(points.Skip(1), FillLine).SelectMany(line => line)];

    /// <summary>Both ends included.</summary>
    public static IEnumerable<(int X, int Z)> FillLine((int X, int Z) begin, (int X, int Z) end)
    {
        (int across, int along) = (end.X - begin.X, end.Z - begin.Z);
        int steps = Math.Max(Math.Abs(across), Math.Abs(along));
        int Part(int whole, int step) => steps == 0 ? 0 : (int)Math.Round((double)whole * step / steps);
        return Enumerable.Range(0, steps + 1).Select(step => (begin.X + Part(across, step), begin.Z + Part(along, step)));
    }

    /// <summary>The grid's middle is the origin. A place outside gives a cell outside.</summary>
    public (int X, int Z) PositionToCell(Vector3 position, float cellSize)
        => ((int)MathF.Floor(position.X / cellSize + width / 2f), (int)MathF.Floor(position.Z / cellSize + width / 2f));

    /// <summary>A square brush: 1 as far as its size, then easing out over the blur.</summary>
    public void BrushMap(List<(int X, int Z)> cells, int brushSize, int blurSize)
    {
        int reach = brushSize + blurSize;
        foreach ((int x, int z) in cells)
            for (int row = Math.Max(z - reach, 0); row <= Math.Min(z + reach, width - 1); row++)
                for (int column = Math.Max(x - reach, 0); column <= Math.Min(x + reach, width - 1); column++)
                {
                    int beyond = Math.Max(Math.Abs(column - x), Math.Abs(row - z)) - brushSize;
                    float left = beyond <= 0 ? 1 : 1 - (float)beyond / blurSize;
                    SetPoint(column, row, left * left);
                }
    }

    void SetPoint(int x, int z, float intensity)
    {
        ref float pixel = ref m_pixels[x + width * z];
        pixel = MathF.Max(pixel, intensity);
    }
}
