using System.Numerics;

namespace Farlane.World;

/// <summary>How far a string is pulled: degrees (pitch looks down, yaw right, roll lifts the right side), metres, and growth (0 = as built).</summary>
public readonly record struct Pull(float Pitch = 0, float Yaw = 0, float Roll = 0, Vector3 Move = default, Vector3 Growth = default)
{
    public Quaternion Turn => Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(Yaw), float.DegreesToRadians(Pitch), float.DegreesToRadians(Roll));
    public Vector3 Size => Vector3.One + Growth;

    public static Vector3 Squash(float amount) => new(amount * 0.6f, -amount, amount * 0.6f);
}
