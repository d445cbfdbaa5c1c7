/*
 * Builds a square and a sky dome in code, once each, when the static fields are set; the
 * properties then hand out the same shared Mesh to everybody. Changing a mesh got from here
 * therefore changes it for all its users.
 */
namespace Farlane.Engine;

/// <summary>Meshes that need no file.</summary>
public static class Primitives
{
    [Kept] static readonly Mesh s_square = MakeSquare();
    [Kept] static readonly Mesh s_dome = MakeDome();

    /// <summary>White, from -1 to 1 in x and y, seen from -z.</summary>
    public static Mesh Square => s_square;

    /// <summary>A sphere of radius 1 for the sky: u goes once round, v is 0 at the horizon and 1 overhead.</summary>
    public static Mesh Dome => s_dome;

    static Mesh MakeSquare()
    {
        // Maps u and v from 0..1 to -1..1: Corner(0, 1) lies at (-1, 1, 0).
        static Vertex Corner(float u, float v) => new() { Position = new(2 * u - 1, 2 * v - 1, 0), Normal = -Vector3.UnitZ, Uv = new(u, v), Colour = new(1, 1, 1, 0) };

        var square = new Mesh { Name = "square" };
        // Both triangles share the diagonal from corner 0 to corner 2.
        square.Set([Corner(0, 0), Corner(0, 1), Corner(1, 1), Corner(1, 0)], [0, 1, 2, 0, 2, 3]);
        return square;
    }

    static Mesh MakeDome()
    {
        const int Sides = 64;
        ReadOnlySpan<float> heights = [-1, -.3f, 0, .02f, .045f, .07f, .1f, .14f, .18f, .23f, .29f, .36f, .45f, .56f, .7f, 1];
        List<Vertex> vertices = [];
        List<int> triangles = [];
        // 16 rings of 65 corners. The last corner of a ring repeats the place of the first with u
        // = 1, so the picture closes without running backwards.
        foreach (float height in heights)
            for (int side = 0; side <= Sides; side++)
            {
                (float rise, float width) = MathF.SinCos(height * MathF.PI / 2);
                (float x, float z) = MathF.SinCos(side * MathF.Tau / Sides);
                // The same side one ring lower, 65 corners back. It is negative throughout the
                // first ring, which so gets no triangles.
                int here = vertices.Count, below = here - Sides - 1;
                vertices.Add(new Vertex { Position = new(x * width, rise, z * width), Uv = new((float)side / Sides, MathF.Max(height, 0)) });
                if (below >= 0 && side > 0)
                    triangles.AddRange(below - 1, here - 1, here, below - 1, here, below);
            }
        var dome = new Mesh { Name = "dome" };
        dome.Set([.. vertices], [.. triangles]);
        return dome;
    }
}
