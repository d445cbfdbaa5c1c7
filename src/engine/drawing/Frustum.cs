/*
 * Turns a view-projection matrix into six planes that face inwards, and tests balls against them.
 */
namespace Farlane.Engine;

/// <summary>The room that a camera sees.</summary>
public readonly struct Frustum
{
    readonly Plane m_left, m_right, m_bottom, m_top, m_near, m_far;

    public Frustum(in Matrix4x4 viewProjection)
    {
        // Transposed, because vectors multiply from the left. Inside, x and y lie between -w and
        // w, but depth between 0 and w, so the near plane is Z alone.
        Matrix4x4 rows = Matrix4x4.Transpose(viewProjection);
        (m_left, m_right) = (Side(rows.W + rows.X), Side(rows.W - rows.X));
        (m_bottom, m_top) = (Side(rows.W + rows.Y), Side(rows.W - rows.Y));
        (m_near, m_far) = (Side(rows.Z), Side(rows.W - rows.Z));
    }

    /// <summary>Whether any of a ball may be seen.</summary>
    public bool Touches(Vector3 middle, float radius)
        => Plane.DotCoordinate(m_left, middle) >= -radius && Plane.DotCoordinate(m_right, middle) >= -radius
        && Plane.DotCoordinate(m_near, middle) >= -radius && Plane.DotCoordinate(m_far, middle) >= -radius
        && Plane.DotCoordinate(m_bottom, middle) >= -radius && Plane.DotCoordinate(m_top, middle) >= -radius;

    /// <summary>
    /// Unit normals make the plane distances comparable with a radius.
    /// </summary>
    static Plane Side(Vector4 plane) => new(plane / plane.AsVector3().Length());
}
