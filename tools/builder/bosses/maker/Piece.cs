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

    /// <summary>It bends with the folds that hang on the same bone, and gives way to the legs.</summary>
    public bool IsCloth { get; init; }

    /// <summary>A joint that hangs on the rider and moves a part of his cloth.</summary>
    public bool IsFold => Bone != null && Hangs > 0;

    /// <summary>Pieces of the face move with the rider's skeleton, all others with the machine.</summary>
    public bool IsRiders => Bone != null || Parent is { IsRiders: true };
}
