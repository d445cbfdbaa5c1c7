namespace Farlane.Engine;

/// <summary>Finds the first touch of a shape on a straight way, however long the way and however thin what lies on it.</summary>
static class Sweep
{
    /// <summary>Shapes that are nearer than this touch.</summary>
    internal const float Touching = .001f;

    const int MostAdvances = 24;

    internal static bool Meets(in Shape mover, Vector3 way, in Shape other, out Meeting meeting, float margin = Touching)
    {
        if (mover.IsRound)
            return RoundMeets(mover, way, other, margin, out meeting);
        if (!other.IsRound)
            return BoxMeetsBox(mover, way, other, margin, out meeting);

        bool meets = RoundMeets(other, -way, mover, margin, out Meeting reversed);
        meeting = new Meeting(reversed.Share, reversed.Point + way * reversed.Share, -reversed.Normal);
        return meets;
    }

    /// <summary>Advances as far as the gap allows, again and again. Both shapes are convex, so it never goes too far.</summary>
    static bool RoundMeets(in Shape round, Vector3 way, in Shape other, float margin, out Meeting meeting)
    {
        Quaternion intoOther = Quaternion.Conjugate(other.Turn);
        Vector3 centre = Vector3.Transform(round.Centre - other.Centre, intoOther);
        Vector3 arm = round.Half.Y > 0 ? Vector3.Transform(round.Half, intoOther * round.Turn) : Vector3.Zero;
        Vector3 localWay = Vector3.Transform(way, intoOther);
        float share = 0;
        for (int i = 0; i < MostAdvances && share <= 1; i++)
        {
            Vector3 onLine = NearestOfLine(centre + localWay * share - arm, arm * 2, other.Half);
            Vector3 onBox = Vector3.Clamp(onLine, -other.Half, other.Half);
            float distance = Vector3.Distance(onLine, onBox);
            Vector3 normal = distance > Touching / 4 ? (onLine - onBox) / distance : NearestFace(onLine, other.Half);
            float gap = distance - round.Radius - other.Radius;
            if (gap <= margin)
            {
                Vector3 point = other.Centre + Vector3.Transform(onBox + normal * other.Radius, other.Turn);
                meeting = new Meeting(share, point, Vector3.Transform(normal, other.Turn));
                return true;
            }
            float closing = -Vector3.Dot(localWay, normal);
            if (closing <= 0)
                break;
            share += (gap - margin / 2) / closing;
        }
        meeting = default;
        return false;
    }

    /// <summary>
    /// The point of a line that is nearest to a box around the origin. How fast the distance grows along the line changes
    /// only where the line crosses the plane of a face, so the answer lies between two such places.
    /// </summary>
    static Vector3 NearestOfLine(Vector3 start, Vector3 line, Vector3 half)
    {
        (float At, float Slope) low = (0, SlopeAt(0));
        if (low.Slope >= 0)
            return start;
        (float At, float Slope) high = (1, SlopeAt(1));
        if (high.Slope <= 0)
            return start + line;

        Vector3 first = (-half - start) / line, second = (half - start) / line;
        foreach (float at in (ReadOnlySpan<float>)[first.X, first.Y, first.Z, second.X, second.Y, second.Z])
        {
            if (!(at > low.At && at < high.At))
                continue;
            float slope = SlopeAt(at);
            if (slope < 0)
                low = (at, slope);
            else
                high = (at, slope);
        }
        return start + line * float.Lerp(low.At, high.At, low.Slope / (low.Slope - high.Slope));

        float SlopeAt(float at)
        {
            Vector3 point = start + line * at;
            return Vector3.Dot(point - Vector3.Clamp(point, -half, half), line);
        }
    }

    /// <summary>The shortest way out for a point inside a box.</summary>
    static Vector3 NearestFace(Vector3 point, Vector3 half)
    {
        Vector3 depth = half - Vector3.Abs(point);
        Vector3 axis = depth.Y <= depth.X && depth.Y <= depth.Z ? Vector3.UnitY : depth.X <= depth.Z ? Vector3.UnitX : Vector3.UnitZ;
        return Vector3.Dot(point, axis) < 0 ? -axis : axis;
    }

    /// <summary>Two boxes touch while their shadows overlap on each of fifteen axes: their own six, and those across two of them.</summary>
    static bool BoxMeetsBox(in Shape mover, Vector3 way, in Shape other, float margin, out Meeting meeting)
    {
        meeting = default;
        Span<Vector3> axes = stackalloc Vector3[15];
        WriteAxes(other.Turn, axes);
        WriteAxes(mover.Turn, axes[3..]);
        for (int i = 0; i < 9; i++)
            axes[6 + i] = Vector3.Cross(axes[i / 3], axes[3 + i % 3]);

        float enter = 0, leave = 1, widestGap = float.MinValue;
        Vector3 normal = Vector3.UnitY;
        foreach (Vector3 direction in axes)
        {
            if (direction.LengthSquared() < 1e-4f)
                continue;
            float apart = Vector3.Dot(mover.Centre - other.Centre, direction);
            Vector3 axis = Vector3.Normalize(apart < 0 ? -direction : direction);
            apart = MathF.Abs(apart) / direction.Length();
            float reach = Shadow(other.Half, axes, axis) + Shadow(mover.Half, axes[3..], axis) + margin;
            float gap = apart - reach, closing = -Vector3.Dot(way, axis);
            if (gap > 0 && closing <= 0)
                return false;
            if (closing != 0)
                leave = MathF.Min(leave, (closing > 0 ? apart + reach : gap) / closing);
            if (gap > 0 && gap / closing > enter)
                (enter, normal) = (gap / closing, axis);
            else if (enter == 0 && gap > widestGap)
                (widestGap, normal) = (gap, axis);
            if (enter > leave)
                return false;
        }
        Vector3 local = Vector3.Transform(mover.Centre + way * enter - other.Centre, Quaternion.Conjugate(other.Turn));
        meeting = new Meeting(enter, other.Centre + Vector3.Transform(Vector3.Clamp(local, -other.Half, other.Half), other.Turn), normal);
        return true;
    }

    static void WriteAxes(Quaternion turn, Span<Vector3> axes)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(turn);
        (axes[0], axes[1], axes[2]) = (matrix.X.AsVector3(), matrix.Y.AsVector3(), matrix.Z.AsVector3());
    }

    static float Shadow(Vector3 half, ReadOnlySpan<Vector3> axes, Vector3 on)
        => Vector3.Dot(half, Vector3.Abs(new Vector3(Vector3.Dot(axes[0], on), Vector3.Dot(axes[1], on), Vector3.Dot(axes[2], on))));
}
