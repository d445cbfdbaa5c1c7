using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Farlane.Engine;

/// <summary>
/// Reads meshes/NAME.mesh: counts of vertices, indices and joints; the vertices and indices; with joints their rest and a skin for
/// each vertex. Behind that may come a distance and, in the same form, the coarser mesh that is drawn from there on.
/// </summary>
ref struct MeshReader(string name, ReadOnlySpan<byte> bytes)
{
    ReadOnlySpan<byte> m_rest = bytes;

    internal static Mesh? Read(string name)
        => ContentFiles.Exists(FileOf(name)) ? ContentFiles.Parse(FileOf(name), file => new MeshReader(name, file).Level()) : null;

    static string FileOf(string name) => $"meshes/{name}.mesh";

    Mesh Level()
    {
        ReadOnlySpan<int> counts = Take<int>(3);
        ReadOnlySpan<Vertex> vertices = Take<Vertex>(counts[0]);
        ReadOnlySpan<int> triangles = Take<int>(counts[1]);
        if (triangles.Length % 3 != 0 || (!triangles.IsEmpty && (vertices.IsEmpty || triangles.ContainsAnyExceptInRange(0, vertices.Length - 1))))
            throw new ContentError($"{FileOf(name)}: its triangles name corners that it does not have");
        var mesh = new Mesh { Name = name };
        mesh.Set(vertices, triangles);
        if (counts[2] != 0)
        {
            Matrix4x4[] rest = Take<Matrix4x4>(counts[2]).ToArray();
            mesh.Bind(Take<Skin>(vertices.Length).ToArray(), rest);
        }
        if (m_rest.IsEmpty)
            return mesh;
        mesh.CoarserFrom = Take<float>(1)[0];
        mesh.Coarser = Level();
        return mesh;
    }

    ReadOnlySpan<T> Take<T>(int count) where T : struct
    {
        long length = (long)count * Unsafe.SizeOf<T>();
        if (length < 0 || length > m_rest.Length)
            throw new ContentError($"{FileOf(name)}: it is shorter than its counts say");
        ReadOnlySpan<T> taken = MemoryMarshal.Cast<byte, T>(m_rest[..(int)length]);
        m_rest = m_rest[(int)length..];
        return taken;
    }
}
