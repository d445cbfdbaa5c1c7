using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>A moving part of an <see cref="Overhead"/>. It moves about its mesh's origin, which lies at the pivot.</summary>
public sealed record Ornament(Mesh Mesh, Vector3 Pivot, Ornament.Motion Moves)
{
    public enum Motion
    {
        /// <summary>From side to side, like a bell.</summary>
        Swings,

        /// <summary>Facing the runner, like a mill.</summary>
        Wheels,

        /// <summary>About the upright, like a globe.</summary>
        Spins,

        /// <summary>Swells and shrinks, like a balloon.</summary>
        Breathes,

        /// <summary>Three of them fly round the pivot.</summary>
        Circles,
    }
}
