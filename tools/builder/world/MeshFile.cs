using Farlane.Meshes;

namespace Farlane.Builder;

/// <summary>Meshes and patterns of the kit as the engine keeps them.</summary>
static class MeshFile
{
    public static void Mesh(this Output to, string name, Mesh mesh)
    {
        // Corners that look alike become one: recipes join parts without care, and software pays for every corner.
        var corners = new Dictionary<Corner, int>();
        var triangles = new List<int>();
        foreach (int index in mesh.Indices)
        {
            Vertex v = mesh.Vertices[index];
            var corner = new Corner(v.Position, v.Sway, v.Normal, v.Uv, new(v.Colour.R * v.Colour.R, v.Colour.G * v.Colour.G, v.Colour.B * v.Colour.B, v.Glow));
            if (!corners.TryGetValue(corner, out int known))
                corners[corner] = known = corners.Count;
            triangles.Add(known);
        }
        to.Mesh(name, [.. corners.Keys], [.. triangles]);
    }

    public static void Texture(this Output to, string name, Pattern pattern) => to.Texture(name, pattern.Width, pattern.Height, pattern.Pixels);
}
