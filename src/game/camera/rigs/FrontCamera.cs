namespace Farlane.Game;

/// <summary>The rig of boss phases that look the runner in the face.</summary>
public sealed class FrontCamera : GameCamera
{
    const float BlendIntoSwing = .1f;

    [Authored] CameraType? m_defaultCamera;
    [Authored] CameraTypeTransitionTrackingObject m_transitionToBackLookAtCamera = null!;
    [Authored] float m_transitionTime = 1;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static FrontCamera Instance { get; private set; } = null!;

    /// <summary>Swings round to where the behind rig films from, with the eyes on the boss all the way.</summary>
    public void TransitionToBackCamera(float duration, Transform lookAt)
    {
        if (MainCamera.GetCurrentCameraType() is not { } from || BehindCamera.Instance.CurrentCameraType is not { } to)
            return;
        m_transitionToBackLookAtCamera.BeginTransition(from, to, lookAt, duration);
        SetActiveCamera(m_transitionToBackLookAtCamera, BlendIntoSwing);
    }

    protected override void Wake()
    {
        base.Wake();
        if (!Instance.Exists)
            Instance = this;
    }

    protected override void OnEnabled() => SetActiveCamera(m_defaultCamera, m_transitionTime);
}
