using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>Land, or foam, of one slice: joined from several meshes, so that it is drawn at once.</summary>
/// <param name="room">Corners that it takes without allocating.</param>
sealed class BentLand(int room)
{
    readonly List<Vertex> m_corners = new(room);
    readonly List<int> m_triangles = new(3 * room);

    SceneryMesh? m_look;

    public Mesh Mesh { get; } = new(room);

    public void Clear()
    {
        m_look = null;
        m_corners.Clear();
        m_triangles.Clear();
    }

    /// <returns>Its corners, to be moved where they belong.</returns>
    public Span<Vertex> Add(SceneryMesh part)
    {
        m_look = part;
        int first = m_corners.Count;
        m_corners.AddRange(part.Mesh.Vertices);
        foreach (int corner in part.Mesh.Triangles)
            m_triangles.Add(first + corner);
        return CollectionsMarshal.AsSpan(m_corners)[first..];
    }

    public void Join() => Mesh.Set(CollectionsMarshal.AsSpan(m_corners), CollectionsMarshal.AsSpan(m_triangles));

    public void DrawAt(in Matrix4x4 track)
    {
        if (m_look is not null)
            Draw.Mesh(Mesh, m_look.Material, track, m_look.Object.Layer);
    }
}
