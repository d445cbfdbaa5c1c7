namespace Farlane.Game;

// The camera's part in the dance: it hints, shakes its head, and turns those dancers who do not turn by themselves.
public sealed partial class CameraTypeSpring
{
    const float FacesAheadWithin = .01f;

    [Authored] Curve m_failureHeadshakeLateralOffsetOverTime = new();
    [Authored] float m_failureHeadshakeLateralOffsetMagnitude = .2f;
    [Authored("gestureHintOffsetMagnitude")] float m_GestureHintOffsetMagnitude = .2f;
    [Authored] float m_hintingGestureAnimDuration = 1;
    [Authored] float m_hintingGestureRestoreDuration = .5f;

    Transform? m_dashShieldTransform, m_headStartTransform;
    Routine? m_headshake;
    float m_headshakeOffset;
    CartesianDir m_hintingGestureDir = CartesianDir.None;
    bool m_hintingGesture;
    float m_hintShare;
    float m_dancerYaw, m_dancerYawVelocity;

    /// <summary>The camera stays in front of such a courier, who turns instead.</summary>
    public bool characterDoesSpecialDancing => Kestro.AnimationControl?.ShouldStopWhileDancing() == true;
    public bool specialDancing => dancing && characterDoesSpecialDancing;

    bool IsShakingHead => m_headshake is { IsRunning: true };

    /// <summary>Leans towards the wanted gesture, then back.</summary>
    Vector3 Hint()
    {
        m_hintShare += Time.Delta / (m_hintingGesture ? m_hintingGestureAnimDuration : -m_hintingGestureRestoreDuration);
        m_hintingGesture &= m_hintShare < 1;
        m_hintShare = Math.Clamp(m_hintShare, 0, 1);
        return m_GestureHintOffsetMagnitude * m_hintShare * m_hintingGestureDir switch
        {
            CartesianDir.Up => Transform.Up,
            CartesianDir.Right => Transform.Right,
            CartesianDir.Down => -Transform.Up,
            CartesianDir.Left => -Transform.Right,
            _ => Vector3.Zero,
        };
    }

    IEnumerator ShakeHead()
    {
        for (float time = 0; time < m_failureHeadshakeLateralOffsetOverTime.Length; time += Time.Delta)
        {
            m_headshakeOffset = m_failureHeadshakeLateralOffsetOverTime.At(time) * m_failureHeadshakeLateralOffsetMagnitude;
            yield return null;
        }
        m_headshakeOffset = 0;
    }

    void FindDancerEffects()
    {
        SceneObject? model = Kestro.MeshTransform?.Object.Parent;
        m_dashShieldTransform = model?.Get<DashFX>(Reach.AllChildren)?.Transform;
        m_headStartTransform = model?.Get<HeadstartFX>(Reach.AllChildren)?.Transform;
    }

    void RotateAllCharacterMeshes(float yaw)
    {
        m_dancerYaw = Maths.Turn(yaw + 180) - 180;
        foreach (Transform? part in (ReadOnlySpan<Transform?>)[m_dashShieldTransform, m_headStartTransform, Mesh])
            part?.LocalRotation = Maths.Around(Vector3.UnitY, m_dancerYaw);
    }

    void TurnDancerBack()
    {
        RotateAllCharacterMeshes(Maths.SmoothDamp(m_dancerYaw, 0, ref m_dancerYawVelocity, m_decendSmoothing));
        if (MathF.Abs(m_dancerYaw) < FacesAheadWithin)
            EndDance();
    }

    void EndDance()
    {
        if (m_dancerYaw != 0)
            RotateAllCharacterMeshes(0);
        (dancing, m_hintingGesture) = (false, false);
        (m_hintShare, m_headshakeOffset, m_dancerYawVelocity) = (0, 0, 0);
    }

    void Event_SpringGestureFailure()
    {
        if (!IsShakingHead)
            m_headshake = StartRoutine(ShakeHead());
    }

    void Event_MotionSpringGestureWindowStarted(CartesianDir direction)
    {
        if (specialDancing)
            (m_hintingGesture, m_hintingGestureDir, m_hintShare) = (true, direction, 0);
    }

    void Event_MotionSpringGestureWindowEnded() => m_hintingGesture = false;
}
