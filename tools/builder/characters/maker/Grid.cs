using System.Numerics;

namespace Farlane.Characters;

/// <summary>The distances to a shape at evenly spaced points around it.</summary>
sealed class Grid
{
    /// <summary>Most of the box is air or flesh: there one look at the middle of a block of points is enough.</summary>
    const int Block = 4;

    readonly float[] m_value;

    public Grid(Shape shape, float cell)
    {
        Box box = shape.Bounds.Grown(cell * 1.6f);
        Vector3 size = box.Max - box.Min;
        Cell = cell;
        Origin = box.Min;
        (Width, Height, Depth) = ((int)(size.X / cell) + 2, (int)(size.Y / cell) + 2, (int)(size.Z / cell) + 2);
        m_value = new float[Width * Height * Depth];
        for (int z = 0; z < Depth; z += Block)
            for (int y = 0; y < Height; y += Block)
                for (int x = 0; x < Width; x += Block)
                    Measure(shape, x, y, z);
    }

    public float Cell { get; }
    public Vector3 Origin { get; }
    public int Width { get; }
    public int Height { get; }
    public int Depth { get; }
    public int Count => m_value.Length;

    public float this[int x, int y, int z] => m_value[Index(x, y, z)];

    public int Index(int x, int y, int z) => (z * Height + y) * Width + x;

    void Measure(Shape shape, int left, int low, int near)
    {
        float middle = shape.At(Origin + (new Vector3(left, low, near) + new Vector3((Block - 1) / 2f)) * Cell);
        bool isFar = MathF.Abs(middle) > Block * Cell * 1.9f;
        for (int z = near; z < Math.Min(near + Block, Depth); z++)
            for (int y = low; y < Math.Min(low + Block, Height); y++)
                for (int x = left; x < Math.Min(left + Block, Width); x++)
                    m_value[Index(x, y, z)] = isFar ? middle : shape.At(Origin + new Vector3(x, y, z) * Cell);
    }
}
