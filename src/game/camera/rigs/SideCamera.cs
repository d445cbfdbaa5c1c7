namespace Farlane.Game;

/// <summary>The rig of boss phases that are filmed from the side.</summary>
public sealed class SideCamera : GameCamera
{
    [Authored] CameraType? m_defaultCamera;
    [Authored] float m_transitionTime = 1;

    protected override void OnEnabled() => SetActiveCamera(m_defaultCamera, m_transitionTime);
}
