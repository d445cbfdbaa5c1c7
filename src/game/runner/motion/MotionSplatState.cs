namespace Farlane.Game;

/// <summary>A crash: he is thrown back or tumbles on, slides to a halt and lies there for a moment.</summary>
public sealed class MotionSplatState(KestroAnimationControl.SplatType splatType) : MotionDeathState
{
    const float CreepSpeed = 0.01f;
    const float TightCurvature = 0.5f;
    const float CurvatureScope = 2;
    const float SettleSpeed = 5;
    const float CatchUp = 1.1f;
    const float OnTheGround = 1;

    KestroAnimationControl.SplatType m_splatType = splatType;
    float m_startSpeed = CreepSpeed;
    float m_splatDuration;
    float m_splatTimer;

    bool IsForwards => m_splatType == KestroAnimationControl.SplatType.Forwards;

    public override void Enter()
    {
        base.Enter();
        SplineTracker lane = Runner.InternalTracker!;
        if (m_splatType == KestroAnimationControl.SplatType.Stationary && !IsInTightCurve(lane))
            m_splatType = KestroAnimationControl.SplatType.Backwards;
        if (m_splatType != KestroAnimationControl.SplatType.Stationary)
            m_startSpeed += lane.TrackSpeed * Handling.SplatRestitution;

        m_splatDuration = Kestro.AnimationControl?.StartSplatAnim(m_splatType) ?? 0;
        lane.Start(m_startSpeed, lane.CurrentDistance, IsForwards ? Direction_1D.Forwards : Direction_1D.Backwards);
        Physics.ClearJump();
        Physics.HaltKestro();

        EventDispatch.GenerateEvent("OnKestroDeath");
        EventDispatch.GenerateEvent("OnKestroSplat");
        Kestro.AudioControl?.PlayDeathSFX();
        DeathControl.Api.NotifyOnCharacterDeath(false);
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        m_splatTimer += Time.Delta;
        bool isSliding = m_splatTimer < m_splatDuration && !tParams.OverGap;
        Physics.TargetSpeed = isSliding ? m_startSpeed * (1 - m_splatTimer / m_splatDuration) : 0;
        Physics.SkipAcceleration();

        SplineTracker lane = tParams.Tracker!;
        float step = Math.Max(SettleSpeed * Time.Delta, Math.Abs(lane.UpdatePosition())) * CatchUp;
        LightweightTransform ground = lane.CurrentSplineTransform;
        Vector3 way = ground.Location - tParams.CurrentTransform.Location;
        Vector3 position = way.Length() <= step ? ground.Location : tParams.CurrentTransform.Location + Vector3.Normalize(way) * step;

        if (m_splatTimer >= m_splatDuration + Handling.PostDeathPoseDuration && position.Y - ground.Location.Y < OnTheGround)
            DoDeath(true, tParams.StateMachine);
        return new LightweightTransform(position, IsForwards ? ground.Orientation : Maths.LookRotation(-ground.Forwards, ground.Up));
    }

    static bool IsInTightCurve(SplineTracker lane) =>
        lane.Target is not { } spline || spline.CalculateCurvatureAt(lane.CurrentDistance, CurvatureScope) > TightCurvature;
}
