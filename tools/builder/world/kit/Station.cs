using System.Numerics;

namespace Farlane.Meshes;

/// <summary>A point of a path with its own directions.</summary>
public readonly record struct Station(Vector3 Position, Vector3 Right, Vector3 Up, float Distance)
{
    public Vector3 Forward => Vector3.Cross(Right, Up);
    public Vector3 Point(float across, float height) => Position + Right * across + Up * height;

    /// <summary>The matrix that stands a thing here, facing along the path.</summary>
    public Matrix4x4 Place(float across = 0, float height = 0, float yaw = 0)
    {
        Vector3 forward = Forward, place = Point(across, height);
        var directions = new Matrix4x4(
            Right.X, Right.Y, Right.Z, 0,
            Up.X, Up.Y, Up.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            place.X, place.Y, place.Z, 1);
        return Matrix4x4.CreateRotationY(yaw * MathF.PI / 180) * directions;
    }
}
