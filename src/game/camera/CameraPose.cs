namespace Farlane.Game;

/// <summary>What the main camera blends between camera types.</summary>
public record struct CameraPose(Vector3 Position, Vector3 LookAt, Vector3 Up)
{
    public static CameraPose Of(CameraType type) => new(type.Transform.Position, type.CachedLookAt, type.Transform.Up);

    public static CameraPose Lerp(in CameraPose from, in CameraPose to, float share)
        => new(Vector3.Lerp(from.Position, to.Position, share), Vector3.Lerp(from.LookAt, to.LookAt, share), Vector3.Lerp(from.Up, to.Up, share));

    public static CameraPose operator +(in CameraPose pose, in CameraPose offset) => new(pose.Position + offset.Position, pose.LookAt + offset.LookAt, pose.Up + offset.Up);

    public static CameraPose operator -(in CameraPose pose, in CameraPose other) => new(pose.Position - other.Position, pose.LookAt - other.LookAt, pose.Up - other.Up);
}
