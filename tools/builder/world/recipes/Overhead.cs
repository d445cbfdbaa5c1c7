using Farlane.Meshes;

namespace Farlane.World;

/// <summary>Something that spans the road. Its feet stand on the road's walls; over the lanes it leaves <see cref="Clearance"/> free.</summary>
public sealed record Overhead(Mesh Frame, params Ornament[] Ornaments)
{
    /// <summary>Above the tallest hazard and above the camera in a jump.</summary>
    public const float Clearance = 6.8f;

    public const float FootX = 7.3f;
}
