using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>A stiff part of a clockwork keeper, modelled about its pivot. Its own motion lies beside its shape.</summary>
public sealed record KeeperPiece(Mesh Mesh, Vector3 Pivot, Func<Act, float, Pull>? Live = null)
{
    /// <summary>Feet and wheels stay on the floor while the rest hops, leans and looks round.</summary>
    public bool IsOnFloor { get; init; }
}
