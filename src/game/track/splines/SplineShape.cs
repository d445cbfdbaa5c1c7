namespace Farlane.Game;

/// <summary>
/// The samples of one lane of a bent piece, seen from its first knot. It enters towards +z. Made once and shared by every
/// placed copy of the piece.
/// </summary>
public sealed class SplineShape
{
    const int StepsPerSpan = 16;

    readonly SplineKnot[] m_knots;
    readonly Vector3 m_exit;
    readonly LightweightTransform[] m_samples;
    readonly float[] m_distances;

    public SplineShape(IEnumerable<SplineKnot> knots, Vector3 exit)
    {
        m_knots = [.. knots];
        m_exit = Vector3.Normalize(exit);
        m_samples = new LightweightTransform[(m_knots.Length - 1) * StepsPerSpan + 1];
        m_distances = new float[m_samples.Length];
        for (int i = 0; i < m_samples.Length; i++)
        {
            int span = Math.Min(i / StepsPerSpan, m_knots.Length - 2);
            m_samples[i] = Sample(span, (i - span * StepsPerSpan) / (float)StepsPerSpan);
            if (i > 0)
                m_distances[i] = m_distances[i - 1] + Vector3.Distance(m_samples[i - 1].Location, m_samples[i].Location);
        }
    }

    public ReadOnlySpan<SplineKnot> Knots => m_knots;
    public float Length => m_distances[^1];
    public LightweightTransform End => m_samples[^1];

    /// <summary>The lane that runs so far to the right of this one.</summary>
    public SplineShape Beside(float offset)
    {
        Vector3 start = Vector3.UnitX * offset;
        return new(m_knots.Select((knot, i) => knot with { Position = knot.Position + m_samples[i * StepsPerSpan].Right * offset - start }), m_exit);
    }

    public LightweightTransform At(float distance)
    {
        int found = m_distances.AsSpan().BinarySearch(distance);
        int next = Math.Clamp(found < 0 ? ~found : found, 1, m_samples.Length - 1);
        float share = (distance - m_distances[next - 1]) / (m_distances[next] - m_distances[next - 1]);
        return LightweightTransform.Lerp(m_samples[next - 1], m_samples[next], share);
    }

    /// <summary>Of two points that are equally near, the earlier.</summary>
    public Utils.ClosestPoint Nearest(Vector3 point)
    {
        var best = new Utils.ClosestPoint(0, float.MaxValue);
        for (int i = 1; i < m_samples.Length; i++)
        {
            Vector3 start = m_samples[i - 1].Location;
            float length = m_distances[i] - m_distances[i - 1];
            Utils.ClosestPoint near = Utils.CalculateClosestPoint(start, (m_samples[i].Location - start) / length, length, point);
            if (near.SqrError < best.SqrError)
                best = near with { LineDistance = m_distances[i - 1] + near.LineDistance };
        }
        return best;
    }

    LightweightTransform Sample(int span, float t)
    {
        var controls = new Spline.ControlList();
        for (int i = 0; i < 4; i++)
            controls[i] = Control(span - 1 + i);
        Vector3 up = Vector3.Lerp(m_knots[span].Up, m_knots[span + 1].Up, t);
        return new(Spline.CalculatePoint(ref controls, t), Maths.LookRotation(Spline.CalculateTangent(ref controls, t), up));
    }

    // The points beyond both ends make the curve enter along +z and leave along the exit, so that pieces join without a kink.
    Vector3 Control(int index)
    {
        if (index < 0)
            return m_knots[1].Position - 2 * Vector3.Distance(m_knots[0].Position, m_knots[1].Position) * Vector3.UnitZ;
        if (index == m_knots.Length)
            return m_knots[^2].Position + 2 * Vector3.Distance(m_knots[^1].Position, m_knots[^2].Position) * m_exit;
        return m_knots[index].Position;
    }
}
