using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// Something that spans the road. Its feet stand on the road's walls. Over the lanes it leaves 6.8 metres free, which is above the
/// tallest hazard and above the camera in a jump.
/// </summary>
public sealed record Overhead(Mesh Frame, params Ornament[] Ornaments)
{
    public const float FootX = 7.3f;
}
