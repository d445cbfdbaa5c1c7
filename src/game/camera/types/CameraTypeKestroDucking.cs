namespace Farlane.Game;

/// <summary>A plain follower that comes down when the runner is about to leave the picture at the bottom.</summary>
public sealed class CameraTypeKestroDucking : CameraTypeOnLane
{
    const float LowestHeight = .5f;

    [Authored] float m_backDistance = 5;
    [Authored] float m_upDistance = 3;

    /// <summary>Share of the picture's height below which the camera comes down.</summary>
    [Authored] float m_kestroLowDangerZone = .1f;
    [Authored] float m_dangerZoneHeightDamping = .2f;

    float m_smoothedYPosition, m_yPosVel;

    public CameraTypeKestroDucking() => m_targetLateralOffset = .5f;

    public override string Name => "KestroDuckingCam";

    float Height
    {
        get
        {
            float onScreen = CameraTypeMain.Instance.GetCamera().ToScreen(Runner.Transform.Position).Y / Screen.Height;
            return Utils.MapValue(onScreen, 0, m_kestroLowDangerZone, LowestHeight, m_upDistance);
        }
    }

    protected override void LateStep()
    {
        if (!Kestro.Tracker.Exists)
            return;
        if (!IsTrackerUsable && FindRunner())
        {
            m_tracker.UpdatePositionByDelta(m_lookForwardDistance);
            (m_smoothedYPosition, m_yPosVel) = (Height, 0);
        }
        Vector3 lookAt = IsTrackerUsable ? PointAhead(JumpHeight) : Runner.Transform.Position;
        LightweightTransform runner = RunnerFrame;
        GlideSideways(InwardOffset);
        m_smoothedYPosition = Maths.SmoothDamp(m_smoothedYPosition, Height, ref m_yPosVel, m_dangerZoneHeightDamping);
        Transform.Position = IdealPosition(runner, m_lateralOffset);
        Face(lookAt - Transform.Position, runner);
    }

    protected override Vector3 IdealPosition(in LightweightTransform runner, float lateralOffset)
        => runner.Location - runner.Forwards * m_backDistance + runner.Up * m_smoothedYPosition + runner.Right * lateralOffset;
}
