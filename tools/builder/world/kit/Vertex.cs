using System.Numerics;

namespace Farlane.Meshes;

public struct Vertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Colour Colour;
    public Vector2 Uv;

    /// <summary>0 = lit by the world, 1 = shines by itself.</summary>
    public float Glow;

    /// <summary>0 = stiff, 1 = bends fully with the wind.</summary>
    public float Sway;
}
