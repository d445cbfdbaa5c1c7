using System.Numerics;

namespace Farlane.Characters;

/// <summary>A tube through points with a thickness at each; flat &lt; 1 presses it into a ribbon along <paramref name="normal"/>.</summary>
public sealed class Tube : Shape
{
    readonly Vector3[] m_points;
    readonly float[] m_radii;
    readonly Vector3 m_normal;
    readonly float m_flat;

    public Tube(Vector3 a, Vector3 b, float ra, float rb) : this([a, b], [ra, rb]) { }

    public Tube(Vector3[] points, float[] radii, Vector3 normal = default, float flat = 1)
    {
        (m_points, m_radii) = points.Length > 2 ? Smooth(points, radii) : (points, radii);
        (m_normal, m_flat) = (normal, flat);
        Bounds = m_points.Select((p, i) => Box.Around(p, new(m_radii[i]))).Aggregate(Box.Empty, (a, b) => a.With(b));
        // A ribbon is a round tube in a space stretched along its thin side.
        m_points = [.. m_points.Select(Stretch)];
    }

    Vector3 Stretch(Vector3 p) => m_flat < 1 ? p + m_normal * (Vector3.Dot(m_normal, p) * (1 / m_flat - 1)) : p;

    public override Box Bounds { get; }

    public override float At(Vector3 p)
    {
        p = Stretch(p);
        float best = float.MaxValue;
        for (int i = 0; i + 1 < m_points.Length; i++)
        {
            var along = m_points[i + 1] - m_points[i];
            float length = along.Length(), shrink = m_radii[i] - m_radii[i + 1];
            if (length < 1e-5f)
                continue;
            along /= length;
            float reach = Vector3.Dot(p - m_points[i], along);
            float aside = (p - m_points[i] - along * reach).Length();
            // On a cone the nearest ball sits a little towards the thick end.
            reach -= aside * shrink / MathF.Sqrt(MathF.Max(length * length - shrink * shrink, 1e-6f));
            float t = Math.Clamp(reach / length, 0, 1);
            best = MathF.Min(best, (p - m_points[i] - along * (t * length)).Length() - (m_radii[i] - shrink * t));
        }
        return m_flat < 1 ? best * MathF.Sqrt(m_flat) : best;
    }

    /// <summary>Two more points between each two, on a curve through them all.</summary>
    static (Vector3[], float[]) Smooth(Vector3[] points, float[] radii)
    {
        const int steps = 3;
        var (finer, width) = (new Vector3[(points.Length - 1) * steps + 1], new float[(points.Length - 1) * steps + 1]);
        for (int i = 0; i < finer.Length; i++)
        {
            int at = Math.Min(i / steps, points.Length - 2);
            float t = i / (float)steps - at;
            int before = Math.Max(at - 1, 0), after = Math.Min(at + 2, points.Length - 1);
            Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
                .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
            finer[i] = Curve(points[before], points[at], points[at + 1], points[after]);
            width[i] = MathF.Max(Curve(new(radii[before]), new(radii[at]), new(radii[at + 1]), new(radii[after])).X, .002f);
        }
        return (finer, width);
    }
}
