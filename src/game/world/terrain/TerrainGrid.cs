using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>The heights of a square of land, and meshes of any part of it without what lies under water.</summary>
sealed class TerrainGrid(TerrainManager.TerrainSetting setting)
{
    /// <summary>The pattern of earth and turf repeats so often from the sea to the highest summit.</summary>
    const float Terraces = 7;

    readonly List<Vertex> m_corners = [];
    readonly List<int> m_triangles = [];
    float[] m_heights = [];

    /// <summary>A change holds from the next <see cref="Raise"/>.</summary>
    public TerrainManager.TerrainSetting Setting { get; set; } = setting;

    /// <summary>The land rises with the noise's red, except where the mask keeps it flat.</summary>
    public void Raise(Texture noise, TerrainMask? mask)
    {
        int points = Setting.Resolution + 1;
        Array.Resize(ref m_heights, points * points);
        Span<uint> pixels = noise.Pixels;
        for (int z = 0; z < points; z++)
            for (int x = 0; x < points; x++)
            {
                float red = (byte)pixels[PixelOf(x, noise.Width) + PixelOf(z, noise.Height) * noise.Width] / 255f;
                m_heights[x + z * points] = Setting.BaseY + Setting.MaxHeight * red * (1 - (mask?[x, z] ?? 0));
            }
    }

    /// <summary>Beyond the grid its edge goes on.</summary>
    public float HeightAt(int x, int z)
        => m_heights[Math.Clamp(x, 0, Setting.Resolution) + Math.Clamp(z, 0, Setting.Resolution) * (Setting.Resolution + 1)];

    /// <summary>With the square of so many cells a side that begins at that point.</summary>
    public void Fill(Mesh mesh, int firstX, int firstZ, int cells)
    {
        m_corners.Clear();
        m_triangles.Clear();
        m_triangles.EnsureCapacity(cells * cells * 6);
        for (int row = 0; row <= cells; row++)
            for (int column = 0; column <= cells; column++)
            {
                m_corners.Add(CornerAt(firstX + column, firstZ + row));
                if (row > 0 && column > 0)
                    AddCell(m_corners.Count - 1, pointsInRow: cells + 1);
            }
        mesh.Set(CollectionsMarshal.AsSpan(m_corners), CollectionsMarshal.AsSpan(m_triangles));
    }

    int PixelOf(int point, int pixels) => (int)MathF.Round((pixels - 1f) * point / Setting.Resolution);

    Vertex CornerAt(int x, int z)
    {
        float height = HeightAt(x, z), up = height / Setting.MaxHeight;
        return new Vertex
        {
            Position = new(x * Setting.CellSize, height, z * Setting.CellSize),
            Normal = Vector3.Normalize(new(HeightAt(x - 1, z) - HeightAt(x + 1, z), 2 * Setting.CellSize, HeightAt(x, z - 1) - HeightAt(x, z + 1))),
            Uv = new(.5f, (height - Heights.Sea) / Setting.MaxHeight * Terraces),
            Colour = new(new Vector3(.75f + .25f * up), 0),
        };
    }

    void AddCell(int farRight, int pointsInRow)
    {
        int farLeft = farRight - 1, right = farRight - pointsInRow, left = right - 1;
        if (IsDry(left) || IsDry(right) || IsDry(farLeft) || IsDry(farRight))
            m_triangles.AddRange(left, farLeft, right, right, farLeft, farRight);
    }

    bool IsDry(int corner) => m_corners[corner].Position.Y > Heights.Sea;
}
