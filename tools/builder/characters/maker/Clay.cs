using System.Numerics;

namespace Farlane.Characters;

/// <summary>Short words for places and turns, since models hold hundreds of them.</summary>
static class Clay
{
    /// <summary>Left and right.</summary>
    public static readonly float[] Sides = [-1, 1];

    public static T Of<T>(float side, T left, T right) => side < 0 ? left : right;

    public static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>A turn in degrees: about x the top comes forward, about y it looks right, about z the right side lifts.</summary>
    public static Quaternion Turn(float x, float y = 0, float z = 0) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));

    /// <summary>The level direction towards a heading: 0 is ahead, 90 right.</summary>
    public static Vector3 Heading(float degrees) => Vector3.Transform(Vector3.UnitZ, Turn(0, degrees));

    /// <summary>The direction of a clock's hand that starts upright, for a clock that is seen from the front.</summary>
    public static Vector3 Clock(float degrees) => Vector3.Transform(Vector3.UnitY, Turn(0, 0, degrees));

    public static Quaternion UpTo(Vector3 direction) => Between(Vector3.UnitY, Vector3.Normalize(direction));

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        float dot = Vector3.Dot(from, to);
        if (dot < -.9999f)
            return Quaternion.CreateFromAxisAngle(MathF.Abs(from.X) < .9f ? Vector3.UnitX : Vector3.UnitZ, MathF.PI);
        var axis = Vector3.Cross(from, to);
        return Quaternion.Normalize(new Quaternion(axis, 1 + dot));
    }

    /// <summary>The turn that brings up to <paramref name="up"/> and forward as near to <paramref name="ahead"/> as it can.</summary>
    public static Quaternion Facing(Vector3 up, Vector3 ahead)
    {
        up = Vector3.Normalize(up);
        ahead = Vector3.Normalize(ahead - up * Vector3.Dot(ahead, up));
        var right = Vector3.Cross(up, ahead);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, 0, 0, 0, 1));
    }

    public static Vector3 Darker(Vector3 colour, float by = .72f) => colour * by;

    public static Vector3 Lighter(Vector3 colour, float by = .35f) => Vector3.Lerp(colour, Vector3.One, by);
}
