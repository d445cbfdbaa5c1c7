namespace Farlane.Engine;

/// <summary>Four corners at a time: lower left, lower right, upper right, upper left.</summary>
public static class Quads
{
    public static void AddQuad(this List<PageVertex> corners, Area box, Area uv, Colour colour) => corners.AddQuad(box, uv, colour, colour);

    public static void AddQuad(this List<PageVertex> corners, Area box, Area uv, Colour below, Colour above)
    {
        corners.Add(new PageVertex { Position = box.Low, Uv = uv.Low, Colour = below });
        corners.Add(new PageVertex { Position = new(box.High.X, box.Y), Uv = new(uv.High.X, uv.Y), Colour = below });
        corners.Add(new PageVertex { Position = box.High, Uv = uv.High, Colour = above });
        corners.Add(new PageVertex { Position = new(box.X, box.High.Y), Uv = new(uv.X, uv.High.Y), Colour = above });
    }

    /// <summary>The upright box around all corners; empty when there are none.</summary>
    public static Area Around(ReadOnlySpan<PageVertex> corners)
    {
        if (corners.IsEmpty)
            return default;
        Vector2 low = corners[0].Position, high = low;
        foreach (ref readonly PageVertex corner in corners)
            (low, high) = (Vector2.Min(low, corner.Position), Vector2.Max(high, corner.Position));
        return Area.Between(low, high);
    }
}
