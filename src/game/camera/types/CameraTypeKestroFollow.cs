namespace Farlane.Game;

/// <summary>The camera of the run: behind and above the runner, swinging out of bends, ducking under bridges, closing in on a dash.</summary>
public sealed partial class CameraTypeKestroFollow : CameraTypeOnLane
{
    const float InnerLaneSwing = 1.5f, OuterLaneSwing = .5f;

    [Authored] float m_lookAtSmooth = .15f;

    /// <summary>The camera lags by the speed times this.</summary>
    [Authored] float m_positionSmoothing = .1f;
    [Authored("enableSmoothingOnMainCamera")] bool m_EnableSmoothingOnMainCamera;
    [Authored] Curve m_backDistanceOverCurvature = Curve.Flat(3);
    [Authored] float m_backDistanceSmoothing = .15f;
    [Authored] Curve m_lateralOffsetOutOfCornerByCurvature = Curve.Flat(0);

    // For an upright and for a wide window.
    [Authored] Vector2 m_upDistance = new(3);
    [Authored] Vector2 m_lookAtHeight;
    [Authored] Vector2 m_backDistanceFactor = Vector2.One;

    [Authored] float m_lookatJumpProportion;

    float m_backDistance = 3, m_backDistanceVelocity;
    float m_currentSplineLead;
    Vector3 m_localPosVelocity, m_smoothVelocity;
    bool m_noSmoothingNextFrame = true;

    public override string Name => "KestroFollowCam";
    public override bool EnableSmoothing => m_EnableSmoothingOnMainCamera;

    public override void ResetCamera()
    {
        base.ResetCamera();
        (m_startTimer, m_backDistanceVelocity, m_dashAmount) = (m_startDelay, 0, 0);
        (m_noSmoothingNextFrame, m_localPosVelocity) = (true, Vector3.Zero);
        m_duckDesiredProportion = 0;

        Camera main = CameraTypeMain.Instance.GetCamera();
        Transform.Position = main.Transform.Position;
        CachedLookAt = main.Transform.Position + main.Transform.Forward * LookAtDistance;
        CachedRotation = main.Transform.Rotation;
        if (Properties.NearPlane == 0)
            Properties.NearPlane = main.NearPlane;
    }

    public override void onActive()
    {
        // It has stood still where it last filmed; smoothing from there would sweep the whole road.
        if (!Object.Active)
            m_noSmoothingNextFrame = true;
        base.onActive();
    }

    public override void OnKestroMovement(KestroSplineTracker.MovementInfo info)
    {
        base.OnKestroMovement(info);
        if (IsTrackerUsable && info.Delta >= 0)
            m_duckDesiredProportion = DuckWanted(info.Lane);
    }

    protected override void Wake()
    {
        base.Wake();
        m_normalFOV = Properties.FOV;
        m_preRun = Object.Name == PreRunName ? Need<ConfigPreRunCameraStart>() : null;
    }

    protected override void LateStep()
    {
        if (!Kestro.Tracker.Exists)
            return;
        BlendDash();
        KeepAhead();
        EaseDuck();
        float curvature = Curvature(), bend = MathF.Abs(curvature);
        m_backDistance = Utils.SmoothDamp(m_backDistance, m_backDistanceOverCurvature.At(bend), ref m_backDistanceVelocity, m_backDistanceSmoothing);
        m_dashingBackDistance = Utils.SmoothDamp(
            m_dashingBackDistance, m_dashingBackDistanceOverCurvature.At(bend),
            ref m_dashingBackDistanceVelocity, m_dashingBackDistanceSmoothing);

        Vector3 lookAt = LookTarget(), lookedAt = CachedLookAt;
        LightweightTransform runner = RunnerFrame;
        GlideSideways(InwardOffset + SwingOutOfCorner(curvature));
        MoveTowards(IdealPosition(runner, m_lateralOffset));
        if (!HoldsAtStart())
            TurnTowards(lookAt, runner);
        LookAsPreRun(lookedAt);
        CachedRotation = Transform.Rotation;
        ShowDash();
        (m_prevCamPos, m_noSmoothingNextFrame) = (Transform.Position, false);
    }

    protected override Vector3 IdealPosition(in LightweightTransform runner, float lateralOffset)
    {
        float running = float.Lerp(WindowShape.Pick(m_upDistance), m_upDuckDistance, m_duckProportion);
        float height = float.Lerp(running, WindowShape.Pick(m_dashingUpDistance), m_dashAmount);
        float back = float.Lerp(m_backDistance, m_dashingBackDistance, m_dashAmount) * WindowShape.Pick(m_backDistanceFactor);
        return runner.Location - runner.Forwards * back + runner.Up * height + runner.Right * lateralOffset;
    }

    /// <summary>The road ahead may not have been laid yet when the lead was taken.</summary>
    void KeepAhead()
    {
        if (!IsTrackerUsable && FindRunner())
            m_currentSplineLead = 0;
        if (!IsTrackerUsable || m_currentSplineLead >= m_lookForwardDistance - .001f)
            return;
        m_tracker.Restart();
        m_tracker.UpdatePositionByDelta(m_lookForwardDistance - m_currentSplineLead);
        m_currentSplineLead += m_tracker.PreviousDelta;
    }

    /// <summary>Degrees for each unit ahead, positive to the right.</summary>
    float Curvature()
    {
        if (!m_tracker.CanUpdate)
            return 0;
        Transform runner = Runner.Transform;
        Vector3 ahead = (m_tracker.CurrentSplineTransform.Location - runner.Position) with { Y = 0 };
        float side = Vector3.Dot(ahead, runner.Right) > 0 ? 1 : -1;
        return Maths.Angle(ahead, runner.Forward with { Y = 0 }) * side / m_lookForwardDistance;
    }

    float SwingOutOfCorner(float curvature)
    {
        Track.Lane inner = curvature > 0 ? Track.Lane.Right : Track.Lane.Left;
        float swing = m_currentLane == Track.Lane.Middle ? 1 : m_currentLane == inner ? InnerLaneSwing : OuterLaneSwing;
        return swing * m_lateralOffsetOutOfCornerByCurvature.At(MathF.Abs(curvature)) * (curvature > 0 ? -1 : 1);
    }

    Vector3 LookTarget()
    {
        float height = WindowShape.Pick(m_lookAtHeight);
        Transform runner = Runner.Transform;
        return IsTrackerUsable
            ? PointAhead(height + JumpHeight * m_lookatJumpProportion)
            : runner.Position + runner.Forward * m_lookForwardDistance + Vector3.UnitY * height;
    }

    void MoveTowards(Vector3 target)
    {
        if (m_noSmoothingNextFrame)
        {
            Transform.Position = target;
            return;
        }
        Vector3 local = Object.Parent?.Transform.ToLocal(target) ?? target;
        Transform.LocalPosition = Maths.SmoothDamp(Transform.LocalPosition, local, ref m_localPosVelocity, m_positionSmoothing);
    }

    void TurnTowards(Vector3 target, in LightweightTransform runner)
    {
        Vector3 wanted = target == Transform.Position ? Transform.Forward : Vector3.Normalize(target - Transform.Position);
        Vector3 present = m_noSmoothingNextFrame ? wanted : Vector3.Transform(Vector3.UnitZ, CachedRotation);
        Face(Maths.SmoothDamp(present, wanted, ref m_smoothVelocity, m_lookAtSmooth), runner);
    }
}
