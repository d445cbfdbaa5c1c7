using System.Numerics;

namespace Farlane.Characters;

/// <summary>Lanterns and the folds of a gown: a weight on a string below each joint that hangs.</summary>
public sealed class Swing(Machine machine)
{
    const float Gravity = 16, Drag = 1.6f, Longest = 1.1f;
    const int Substeps = 4;

    /// <summary>Cloth follows only this share of its weight's swing, or the legs would show through.</summary>
    const float FoldGive = .3f;

    // Radians of a fold's ripple: in still air, and for each unit of wind.
    const float Ripple = .04f, RippleOfWind = .012f;

    readonly Vector3[] m_bob = new Vector3[machine.Pieces.Count];
    readonly Vector3[] m_speed = new Vector3[machine.Pieces.Count];
    bool m_started;

    public void Step(Shift[] shifts, Vector3 wind, float flutter, float seconds)
    {
        for (int i = 0; i < shifts.Length; i++)
        {
            var piece = machine.Pieces[i];
            if (piece.Hangs <= 0)
                continue;
            // Parents come first, so their swing is already in the shifts.
            var place = PlaceOf(piece, shifts);
            var joint = place.Translation;
            float length = piece.Hangs * machine.Size;
            if (!m_started)
                m_bob[i] = joint - Vector3.UnitY * length;
            var breeze = new Vector3(MathF.Sin(MathF.Tau * flutter + i), 0, MathF.Cos(MathF.Tau * flutter + i * 2)) * .9f;
            if (piece.IsFold)
                breeze += wind;
            for (int step = 0; step < Substeps; step++)
            {
                float tick = seconds / Substeps;
                m_speed[i] = (m_speed[i] + (breeze - Vector3.UnitY * Gravity) * tick) * MathF.Exp(-Drag * tick);
                var next = joint + Vector3.Normalize(m_bob[i] + m_speed[i] * tick - joint) * length;
                m_speed[i] = (next - m_bob[i]) / tick;
                m_bob[i] = next;
            }
            Matrix4x4.Invert(place, out var back);
            var down = Vector3.Normalize(Vector3.TransformNormal(m_bob[i] - joint, back));
            var turn = Clay.Between(-Vector3.UnitY, down);
            float angle = 2 * MathF.Acos(Math.Clamp(turn.W, -1, 1));
            if (angle > Longest)
                turn = Quaternion.Slerp(Quaternion.Identity, turn, Longest / angle);
            if (piece.IsFold)
                turn = Quaternion.Slerp(Quaternion.Identity, turn, FoldGive) * Rippled(piece, wind, flutter);
            shifts[i] = shifts[i] with { Turn = turn * shifts[i].Turn };
        }
        m_started = true;
    }

    /// <summary>A wave that runs round the hem and lifts each fold outwards in turn.</summary>
    static Quaternion Rippled(Piece fold, Vector3 wind, float flutter)
    {
        Vector3 outwards = Vector3.Normalize(fold.Pivot with { Y = 0 });
        float wave = 1 + MathF.Sin(MathF.Tau * flutter + MathF.Atan2(outwards.X, outwards.Z));
        return Quaternion.CreateFromAxisAngle(Vector3.Cross(outwards, Vector3.UnitY), wave * (Ripple + RippleOfWind * wind.Length()));
    }

    /// <summary>Where a piece stands, seen from the boss's own root. The rider counts as standing at rest.</summary>
    Matrix4x4 PlaceOf(Piece piece, Shift[] shifts)
    {
        Shift shift = shifts[machine.Pieces.IndexOf(piece)];
        if (piece.IsFold && machine.Saddle is { } saddle)
            return Matrix4x4.CreateTranslation(saddle.Place - saddle.Parent.Pivot + piece.Pivot * machine.RiderSize) * PlaceOf(saddle.Parent, shifts);
        var place = Matrix4x4.CreateScale(shift.Size * (piece.Parent is null ? machine.Size : 1)) * Matrix4x4.CreateFromQuaternion(shift.Turn);
        place.Translation = piece.Pivot - (piece.Parent?.Pivot ?? Vector3.Zero) + shift.Move;
        return piece.Parent is null ? place : place * PlaceOf(piece.Parent, shifts);
    }
}
