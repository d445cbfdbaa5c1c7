using Farlane.Meshes;

namespace Farlane.World;

/// <summary>What a zone builds where the road leaves the ground.</summary>
public sealed record FlightTrim
{
    /// <summary>Hangs in a row from the girders below the road, its top at y = 0.</summary>
    public required Mesh Pendant { get; init; }

    /// <summary>A ring that stands upright round the origin, free inside for 7.2: the corkscrew runs through a row of them.</summary>
    public required Mesh Hoop { get; init; }

    /// <summary>Stands on the rails, and hangs from them where the road is upside down.</summary>
    public required Mesh Fringe { get; init; }

    /// <summary>Floats in the middle of the loop, up to 12 across, seen from the front; it turns about its z axis.</summary>
    public required Mesh Heart { get; init; }
    public float HeartTurns { get; init; }
}
