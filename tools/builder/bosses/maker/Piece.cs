using System.Numerics;

namespace Farlane.Characters;

/// <summary>A stiff piece of a machine or of a rider's face, with a joint of its own.</summary>
public sealed record Piece(string Name, Piece? Parent, Bone? Bone, Vector3 Pivot)
{
    public List<Solid> Solids { get; } = [];

    /// <summary>How heavily it swings below its joint; 0 is stiff.</summary>
    public float Hangs { get; init; }

    /// <summary>Turns by itself in every clip: about which axis, how often a second, and by how many steps of a turn it looks the same.</summary>
    public (Vector3 Axis, float Speed, float Fold) Spin { get; init; }

    /// <summary>Clothes and such have no joint of their own, they go with the bone.</summary>
    public bool IsWorn { get; init; }

    /// <summary>Pieces of the face move with the rider's skeleton, all others with the machine.</summary>
    public bool IsRiders => Bone != null || Parent is { IsRiders: true };
}
