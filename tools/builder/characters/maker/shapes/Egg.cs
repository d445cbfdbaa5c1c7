using System.Numerics;

namespace Farlane.Characters;

public sealed class Egg(Vector3 centre, Vector3 radii, Quaternion? turn = null) : Placed(centre, turn, radii)
{
    readonly Vector3 m_radii = radii;

    protected override float Local(Vector3 p)
    {
        float scaled = (p / m_radii).Length(), slope = (p / (m_radii * m_radii)).Length();
        return slope < 1e-6f ? -MathF.Min(m_radii.X, MathF.Min(m_radii.Y, m_radii.Z)) : scaled * (scaled - 1) / slope;
    }
}
