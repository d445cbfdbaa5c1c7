using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// A thing of the scenery and, where it has one, a part that turns.
/// Details as small as <paramref name="Detail"/> are gone in its first coarser copy; 0 takes a sixteenth of the thing's size.
/// </summary>
public sealed record Prop(Mesh Near, float Detail = 0)
{
    Mesh? m_particle;

    public float Size { get; } = (Near.Bounds().High - Near.Bounds().Low).Length();

    /// <summary>On the hills, where a tree is twenty pixels high.</summary>
    public Mesh Particle => m_particle ??= Near.Coarser(Coarseness * 3.4f);

    /// <summary>Sails, wheels, lamps: drawn with the prop, turned about its own z axis.</summary>
    public (Mesh Mesh, Vector3 Hub, float TurnsPerSecond)? Turning { get; init; }

    /// <summary>What counts is how large the thing looks: a tree changes at 28, 60 and 110 units, a lighthouse later; a flower soon goes.</summary>
    public (float From, Mesh Mesh)[] Levels
    {
        get
        {
            float size = MathF.Max(Size, 3), gone = Size * 60;
            (float From, Mesh Mesh)[] seen = [(0, Near), (size * 4.6f, Near.Coarser(Coarseness)), (size * 10, Near.Coarser(Coarseness * 2)), (size * 18, Particle)];
            return [.. seen.Where(level => level.From < gone), (gone, new Mesh())];
        }
    }

    float Coarseness => Detail > 0 ? Detail : Size / 16;
}
