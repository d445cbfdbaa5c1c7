namespace Farlane.Game;

/// <summary>Curled into a ball: he spins up, surges forward, and stands up again where there is room for it.</summary>
public sealed class MotionRollState : MotionState
{
    const float WallBehind = 2;
    const float WarningTime = 0.3f;
    const int MostBoostsWithWarning = 2;

    KestroHandling.RollStats m_stats;
    int m_numberOfBoosts;
    bool m_hasWarned;
    bool m_cancelRollAnimOnExit;

    /// <summary>The tutorial stops time until he rolls, so no cool-down could run out there.</summary>
    public static bool CanBegin => !SpeedBoost.HoldsRunner && (Physics.TimeSpentNotRolling > Handling.RollCoolDownDuration || TutorialSystem.IsTeaching);

    public float ElapsedTime { get; private set; }

    float TimeLeft => m_stats.Duration + m_numberOfBoosts * Handling.RollBoostTimeIncrementPercent - ElapsedTime;

    public static MotionRollState Create() => Pool.Take<MotionRollState>();

    /// <summary>While he changes lane, a gate of any lane counts: he may still be under that of an old one.</summary>
    public static bool IsSafeToUnroll()
    {
        const TrackEntity.Kind overhead = TrackEntity.Kind.MedWall | TrackEntity.Kind.TallWall;
        LaneSet lanes = Runner.StrafeHelper is null ? Runner.getLane().AsSet() : LaneSet.All;
        float ahead = Runner.Speed * Handling.SafeUnrollTimeWindow;
        return !Runner.Track.Info.IsEntityInRange(overhead, Runner.TrackPosition - WallBehind, Runner.TrackPosition + ahead, lanes);
    }

    public override void Reset()
    {
        ElapsedTime = 0;
        m_numberOfBoosts = 0;
        m_hasWarned = false;
        m_cancelRollAnimOnExit = true;
    }

    public override void Enter()
    {
        m_stats = Handling.CalculateRollStats(GameState.TimeInGame);
        Kestro.AnimationControl?.StartRollAnim();
        EventDispatch.GenerateEvent("EnterMotionRollState");
        EventDispatch.GenerateEvent("KirrowCharge", 1);
        Physics.ClearJump();
    }

    public override void Exit()
    {
        if (m_cancelRollAnimOnExit)
            Kestro.AnimationControl?.StopRollAnim();
        EventDispatch.GenerateEvent("ExitMotionRollState");
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        ElapsedTime += Time.Delta;
        Physics.TargetSpeed = ElapsedTime <= m_stats.SpinUpDuration ? m_stats.SpinUpVelocity : RollingSpeed();
        Physics.SkipAcceleration();
        Physics.TimeSpentNotRolling = 0;
        WarnOfEnd();

        LightweightTransform ground = FollowLane(tParams);
        if (HasNoFloor(tParams) || (TimeLeft < 0 && IsSafeToUnroll()))
            EndOnGround(tParams);
        return ground;
    }

    /// <summary>A further swipe down makes it last longer.</summary>
    public override MotionState? OnRoll()
    {
        if (ElapsedTime >= Handling.RollTimeToAllowBoosts || m_numberOfBoosts >= Handling.RollMaxNumBoosts)
            return null;
        m_hasWarned = false;
        m_numberOfBoosts++;
        EventDispatch.GenerateEvent("KirrowCharge", m_numberOfBoosts + 1);
        return null;
    }

    public override MotionState? OnJump() => SpeedBoost.HoldsRunner ? null : MotionJumpState.Create();

    public override MotionState? OnStumble() => MotionStumbleState.Create();

    public override MotionState? OnStrafe(SideDirection direction)
    {
        MotionStrafeState.CreateHelper(direction, Handling.StrafeDuration);
        Kestro.AudioControl?.PlayStrafeSFX();
        return null;
    }

    public override MotionState? OnSetPiece()
    {
        m_cancelRollAnimOnExit = false;
        return base.OnSetPiece();
    }

    float RollingSpeed()
    {
        float share = (ElapsedTime - m_stats.SpinUpDuration) / (m_stats.Duration - m_stats.SpinUpDuration);
        float surge = share < 1 ? Handling.EvaluateRollSpeed(share) : 0;
        return m_stats.SpinVelocity * float.Lerp(1, Handling.RollBoostSpeedModifier, surge);
    }

    void WarnOfEnd()
    {
        if (m_hasWarned || m_numberOfBoosts > MostBoostsWithWarning || TimeLeft >= WarningTime * (m_numberOfBoosts + 1))
            return;
        m_hasWarned = true;
        EventDispatch.GenerateEvent("LeavingRollState");
    }
}
