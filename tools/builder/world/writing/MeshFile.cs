using System.Numerics;
using Farlane.Meshes;

namespace Farlane.Builder;

/// <summary>Meshes and patterns of the kit as the engine keeps them.</summary>
static class MeshFile
{
    /// <summary>A mesh, and the distance from which it is drawn. One without triangles ends the row: nothing is drawn beyond it.</summary>
    public readonly record struct Level(float From, Mesh Mesh, uint[]? Bones = null);

    public static void Mesh(this Output to, string name, Mesh mesh, bool hasPattern = false) => to.Mesh(name, [new Level(0, mesh)], hasPattern);

    public static void Mesh(this Output output, string name, Level[] levels, bool hasPattern = false, int bones = 0)
    {
        using BinaryWriter to = output.Open($"meshes/{name}.mesh");
        foreach (Level level in levels)
        {
            if (level.From > 0)
                to.Write(level.From);
            Write(to, level, hasPattern, bones);
        }
    }

    public static void Texture(this Output to, string name, Pattern pattern) => to.Texture(name, pattern.Width, pattern.Height, pattern.Pixels);

    /// <summary>Corners that look alike become one: recipes join parts without care, and software pays for every corner.</summary>
    static void Write(BinaryWriter to, Level level, bool hasPattern, int bones)
    {
        var corners = new OrderedDictionary<(Corner Corner, uint Bone), int>();
        var triangles = new List<int>();
        foreach (int index in level.Mesh.Indices)
        {
            corners.TryAdd((CornerOf(level.Mesh.Vertices[index], hasPattern), level.Bones?[index] ?? 0), 0, out int place);
            triangles.Add(place);
        }
        // Parts are modelled about their pivots, so every bone rests at the origin.
        Output.WriteMesh(to, [.. corners.Keys.Select(key => key.Corner)], [.. triangles], [.. Enumerable.Repeat(Matrix4x4.Identity, bones)],
            bones > 0 ? corners.Keys.Select(key => (key.Bone, Vector4.UnitX)).ToArray() : []);
    }

    static Corner CornerOf(Vertex vertex, bool hasPattern)
    {
        Vector3 picked = Vector3.Round(vertex.Colour.AsVector() * 255) / 255;
        return new Corner(vertex.Position, vertex.Sway, Vector3.Round(vertex.Normal * 127) / 127, hasPattern ? vertex.Uv : default, new(picked * picked, vertex.Glow));
    }
}
