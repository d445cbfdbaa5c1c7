namespace Farlane.Game;

/// <summary>Frames a scene without game rules as the follow camera frames a run.</summary>
public sealed class FollowsRunner : Component
{
    // For an upright and for a wide window.
    static readonly Vector2 s_back = new(5, 6.6f), s_up = new(4.3f, 3.4f), s_pitch = new(14.5f, 10.5f), s_fieldOfView = new(72, 54);

    [Authored] Transform m_runner = null!;

    protected override void LateStep()
    {
        Need<Camera>().FieldOfView = WindowShape.Pick(s_fieldOfView);
        Transform.Position = m_runner.ToWorld(new Vector3(0, WindowShape.Pick(s_up), -WindowShape.Pick(s_back)));
        Transform.Rotation = m_runner.Rotation * Maths.Around(Vector3.UnitX, WindowShape.Pick(s_pitch));
    }
}
