using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>Foam and shallows where land goes down gently into the sea: its own faces, laid flat on the water.</summary>
/// <param name="room">Corners that it takes without allocating.</param>
sealed class Surf(int room)
{
    const float AboveSea = .03f, Width = 3.5f, DeepestBelt = 2;

    /// <summary>Square metres. Smaller faces are cliffs, seen from above, or grass.</summary>
    const float SmallestFace = 2;

    readonly List<Vertex> m_corners = new(room);
    readonly List<int> m_triangles = new(room);
    readonly Mesh m_belt = new(room);

    public void Wash(Mesh land)
    {
        ReadOnlySpan<Vertex> corners = land.Vertices;
        ReadOnlySpan<int> triangles = land.Triangles;
        m_corners.Clear();
        m_triangles.Clear();
        if (ShoreLine.IsSupported)
            for (int i = 0; i < triangles.Length; i += 3)
                WashFace(corners[triangles[i]], corners[triangles[i + 1]], corners[triangles[i + 2]]);
        m_belt.Set(CollectionsMarshal.AsSpan(m_corners), CollectionsMarshal.AsSpan(m_triangles));
    }

    public void DrawAt(in Matrix4x4 place)
    {
        if (m_corners.Count > 0)
            Draw.Mesh(m_belt, Assets.Load<Material>("shore"), place, GameLayers.Shoreline);
    }

    void WashFace(in Vertex a, in Vertex b, in Vertex c)
    {
        Vector3 up = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
        if (up.Y < 2 * SmallestFace)
            return;
        float depthOfOpenSea = MathF.Min(Width * new Vector2(up.X, up.Z).Length() / up.Y, DeepestBelt);
        float highest = MathF.Max(a.Position.Y, MathF.Max(b.Position.Y, c.Position.Y)), lowest = MathF.Min(a.Position.Y, MathF.Min(b.Position.Y, c.Position.Y));
        if (lowest >= Heights.Sea || highest <= Heights.Sea - depthOfOpenSea)
            return;
        Lay(a, depthOfOpenSea);
        Lay(b, depthOfOpenSea);
        Lay(c, depthOfOpenSea);
    }

    /// <summary>For the shader u is 0 at the shore and 1 at open sea; v lets the foam breathe unevenly.</summary>
    void Lay(Vertex corner, float depthOfOpenSea)
    {
        corner.Uv = new((Heights.Sea - corner.Position.Y) / depthOfOpenSea, corner.Position.X + corner.Position.Z);
        corner.Position.Y = Heights.Sea + AboveSea;
        m_triangles.Add(m_corners.Count);
        m_corners.Add(corner);
    }
}
