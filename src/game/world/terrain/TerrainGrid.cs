using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>The heights of a square of land, and meshes of any part of it without what lies under water.</summary>
sealed class TerrainGrid(TerrainManager.TerrainSetting setting)
{
    /// <summary>The pattern of earth and turf repeats so often from the sea to the highest summit.</summary>
    const float Terraces = 7;

    /// <summary>Each cell is drawn as so many squared, or hills would have straight outlines.</summary>
    const int Finer = 2;

    /// <summary>In terraces. A lower islet is bare earth nearly all over, and looks like a slab cut off something.</summary>
    const float LowestSummit = .7f;

    readonly List<Vertex> m_corners = [];
    readonly List<int> m_triangles = [];
    readonly List<(int X, int Z, float Height)> m_sunk = [];
    float[] m_heights = [];

    /// <summary>A change holds from the next <see cref="Raise"/>.</summary>
    public TerrainManager.TerrainSetting Setting { get; set; } = setting;

    /// <summary>On each side, and the side of one.</summary>
    public int Squares => Setting.Resolution * Finer;
    public float SquareSize => Setting.CellSize / Finer;

    /// <summary>The land rises with the noise's red, except where the mask keeps it flat.</summary>
    public void Raise(Texture noise, TerrainMask? mask)
    {
        Array.Resize(ref m_heights, (Squares + 1) * (Squares + 1));
        Span<uint> pixels = noise.Pixels;
        for (int z = 0; z <= Setting.Resolution; z++)
            for (int x = 0; x <= Setting.Resolution; x++)
            {
                float red = (byte)pixels[PixelOf(x, noise.Width) + PixelOf(z, noise.Height) * noise.Width] / 255f;
                m_heights[IndexOf(x * Finer, z * Finer)] = Setting.BaseY + Setting.MaxHeight * red * (1 - (mask?[x, z] ?? 0));
            }
        Round();
        SinkShoals();
    }

    /// <summary>Beyond the grid its edge goes on.</summary>
    public float HeightAt(int x, int z) => m_heights[IndexOf(Math.Clamp(x, 0, Squares), Math.Clamp(z, 0, Squares))];

    /// <summary>With the part of so many squares a side that begins at that point.</summary>
    public void Fill(Mesh mesh, int firstX, int firstZ, int squares)
    {
        m_corners.Clear();
        m_triangles.Clear();
        m_triangles.EnsureCapacity(squares * squares * 6);
        for (int row = 0; row <= squares; row++)
            for (int column = 0; column <= squares; column++)
            {
                m_corners.Add(CornerAt(firstX + column, firstZ + row));
                if (row > 0 && column > 0)
                    AddSquare(m_corners.Count - 1, pointsInRow: squares + 1);
            }
        mesh.Set(CollectionsMarshal.AsSpan(m_corners), CollectionsMarshal.AsSpan(m_triangles));
    }

    /// <summary>Puts a point between each two, on the curve through them and their neighbours.</summary>
    void Round()
    {
        for (int z = 0; z <= Squares; z += Finer)
            for (int x = 1; x < Squares; x += Finer)
                m_heights[IndexOf(x, z)] = Between(HeightAt(x - 3, z), HeightAt(x - 1, z), HeightAt(x + 1, z), HeightAt(x + 3, z));
        for (int z = 1; z < Squares; z += Finer)
            for (int x = 0; x <= Squares; x++)
                m_heights[IndexOf(x, z)] = Between(HeightAt(x, z - 3), HeightAt(x, z - 1), HeightAt(x, z + 1), HeightAt(x, z + 3));
    }

    /// <summary>Takes each islet without a proper summit below the water.</summary>
    void SinkShoals()
    {
        float summit = Heights.Sea + LowestSummit * Setting.MaxHeight / Terraces;
        for (int z = 0; z <= Squares; z++)
            for (int x = 0; x <= Squares; x++)
                if (HeightAt(x, z) is var height && height > Heights.Sea && height < summit && height >= HighestBeside(x, z))
                    SinkAround(x, z, summit);
    }

    float HighestBeside(int x, int z)
        => MathF.Max(MathF.Max(HeightAt(x - 1, z), HeightAt(x + 1, z)), MathF.Max(HeightAt(x, z - 1), HeightAt(x, z + 1)));

    /// <summary>Sinks all land that joins this point, or nothing when some of it reaches that height.</summary>
    void SinkAround(int peakX, int peakZ, float summit)
    {
        m_sunk.Clear();
        bool isShoal = Sink(peakX, peakZ);
        for (int i = 0; i < m_sunk.Count && isShoal; i++)
        {
            (int x, int z, _) = m_sunk[i];
            isShoal = Sink(x - 1, z) && Sink(x + 1, z) && Sink(x, z - 1) && Sink(x, z + 1);
        }
        if (!isShoal)
            foreach ((int x, int z, float height) in m_sunk)
                m_heights[IndexOf(x, z)] = height;

        bool Sink(int x, int z)
        {
            float height = HeightAt(x, z);
            if (height > Heights.Sea && height < summit)
            {
                m_sunk.Add((x, z, height));
                m_heights[IndexOf(x, z)] = Setting.BaseY;
            }
            return height < summit;
        }
    }

    static float Between(float before, float last, float next, float after) => (9 * (last + next) - before - after) / 16;

    int IndexOf(int x, int z) => x + z * (Squares + 1);

    int PixelOf(int point, int pixels) => (int)MathF.Round((pixels - 1f) * point / Setting.Resolution);

    Vertex CornerAt(int x, int z)
    {
        float height = HeightAt(x, z), up = height / Setting.MaxHeight;
        return new Vertex
        {
            Position = new(x * SquareSize, height, z * SquareSize),
            Normal = Vector3.Normalize(new(HeightAt(x - 1, z) - HeightAt(x + 1, z), 2 * SquareSize, HeightAt(x, z - 1) - HeightAt(x, z + 1))),
            Uv = new(.5f, (height - Heights.Sea) / Setting.MaxHeight * Terraces),
            Colour = new(new Vector3(.75f + .25f * up), 0),
        };
    }

    void AddSquare(int farRight, int pointsInRow)
    {
        int farLeft = farRight - 1, right = farRight - pointsInRow, left = right - 1;
        if (IsDry(left) || IsDry(right) || IsDry(farLeft) || IsDry(farRight))
            m_triangles.AddRange(left, farLeft, right, right, farLeft, farRight);
    }

    bool IsDry(int corner) => m_corners[corner].Position.Y > Heights.Sea;
}
