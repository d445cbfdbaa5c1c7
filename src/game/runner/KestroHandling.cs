namespace Farlane.Game;

/// <summary>All that tunes the runner's movement. Seconds, metres, metres a second.</summary>
public sealed class KestroHandling : Component
{
    JumpCurve? m_jump;

    [Authored] float m_startSpeed = 30;
    [Authored] float m_preRunSpeed = 15;
    [Authored] float m_speedSmoothing = 3;
    [Authored] float m_preRunSmoothing = 5;
    [Authored] Curve m_springHeight = Curve.Flat(0);

    bool m_preRunInProgress;

    public readonly record struct RollStats(
        float Duration,
        float StartVelocity,
        float SpinUpDuration,
        float SpinUpVelocity,
        float SpinVelocity,
        float DistanceCovered);

    /// <summary>The speed at the start of a run once its pre-run is over; the first track is laid for it.</summary>
    public float AuthoredStartSpeed => m_startSpeed;

    public float StartSpeed => m_preRunInProgress ? m_preRunSpeed : m_startSpeed;

    /// <summary>The acceleration towards the target speed.</summary>
    public float SpeedSmoothing => m_preRunInProgress ? m_preRunSmoothing : m_speedSmoothing;

    public float GameplayAcceleration => GameplayAccelerationPerMinute / 60;
    [Authored] public float GameplayAccelerationPerMinute { get; set; } = 3;
    [Authored] public float RewindSpeedModifier { get; set; } = 4;

    [Authored] public float StrafeDuration { get; set; } = 1;

    /// <summary>Up to this time into a lane change a second swipe acts at once; a later one waits for its end.</summary>
    [Authored] public float DoubleStrafeCutoffTime { get; set; } = 0.6f;

    [Authored] public float AirStrafeDurationMultiplier { get; set; } = 0.5f;
    [Authored] public float AirStrafeSmoothness { get; set; } = 5;

    [Authored] public float JumpDuration { get; set; } = 10;
    [Authored] public float JumpHeight { get; set; } = 10;
    [Authored] public float DiveSpeed { get; set; } = 20;

    [Authored] public float AttackSpeed { get; set; } = 30;
    [Authored] public bool AttackAccelerationEnabled { get; set; }
    [Authored] public float AttackAcceleration { get; set; } = 1;

    [Authored] public bool InstantDashSpeedGain { get; set; }
    [Authored] public float TimeToDashMaxSpeed { get; set; } = 0.3f;
    [Authored] public bool InstantDashSpeedLoss { get; set; }
    [Authored] public float TimeToDashNormalSpeed { get; set; } = 0.3f;

    /// <summary>Like those of the head starts it comes on top of the normal speed: 2 is three times as fast.</summary>
    [Authored] public float DashSpeedMultiplier { get; set; } = 2;

    [Authored] public float HeadstartSpeedMultiplier { get; set; } = 2;
    [Authored] public float SuperHeadstartSpeedMultiplier { get; set; } = 2;
    [Authored] public float SetPieceDashPadSpeedMultiplier { get; set; } = 2;

    [Authored] public float RollDuration { get; set; } = 4;
    [Authored] public float RollDurationProportionSpinningUp { get; set; } = 0.4f;
    [Authored] public float RollBoostSpeedModifier { get; set; } = 1.5f;

    /// <summary>Seconds that each further swipe down adds to a roll.</summary>
    [Authored] public float RollBoostTimeIncrementPercent { get; set; } = 0.5f;

    [Authored] public float RollTimeToAllowBoosts { get; set; } = 1;
    [Authored] public int RollMaxNumBoosts { get; set; } = 3;
    [Authored] public Curve RollSpeedCurve { get; set; } = new(new(0, 0), new(1, 1));
    [Authored] public float RollCoolDownDuration { get; set; } = 1;

    /// <summary>A roll goes on while a wall to roll under is less than this time ahead.</summary>
    [Authored] public float SafeUnrollTimeWindow { get; set; } = 0.5f;

    [Authored] public float SplatRestitution { get; set; } = 0.5f;
    [Authored] public float PostDeathPoseDuration { get; set; } = 1;
    [Authored] public float StumbleDuration { get; set; } = 3;
    [Authored] public float StumblePenetrationDistance { get; set; } = 0.1f;
    [Authored] public float InvulnerableDuration { get; set; } = 1;

    /// <summary>The time for one gesture in the sky, over the difficulty.</summary>
    [Authored] public Curve SpringGestureWindow { get; set; } = Curve.Flat(1);

    [Authored] public float PostGestureDelay { get; set; } = 1.5f;

    /// <summary>At most four: no direction is asked for twice.</summary>
    [Authored] public int GesturesPerSpring { get; set; } = 3;

    public float CalculateVelocityAt(float time) => StartSpeed + GameplayAcceleration * time;

    public float CalculatePositionDelta(float windowStartTime, float windowDuration) =>
        CalculateVelocityAt(windowStartTime + windowDuration / 2) * windowDuration;

    public float GetJumpLength(float kestroSpeed) => JumpDuration * kestroSpeed;

    public JumpCurve CreateJump()
        => m_jump is { } last && (last.JumpHeight, last.JumpDuration) == (JumpHeight, JumpDuration) ? last : m_jump = new(JumpHeight, JumpDuration);

    public float EvaluateRollSpeed(float fPercentageTime) => RollSpeedCurve.At(fPercentageTime);

    /// <summary>The speeds with which a roll covers as much ground as running would.</summary>
    public RollStats CalculateRollStats(float currentGameTime)
    {
        float speed = CalculateVelocityAt(currentGameTime);
        float distance = CalculatePositionDelta(currentGameTime, RollDuration);
        float spinUp = RollDuration * RollDurationProportionSpinningUp;
        float spinSpeed = (distance - spinUp * speed) / (RollDuration - spinUp);
        return new RollStats(RollDuration, speed, spinUp, speed, spinSpeed, distance);
    }

    public JumpAnimationCurve GetNewSpringJumpCurve(float heightAboveLowGround)
    {
        Curve heights = m_springHeight.Copy();
        heights[0] = heights[0] with { Time = 0, Value = heightAboveLowGround };
        return new JumpAnimationCurve(0, heights);
    }

    protected override void Wake()
    {
        Kestro.Initialise();
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("OnNewGameHudShown", this);
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_OnNewGameStarted() => m_preRunInProgress = true;

    void Event_OnNewGameHudShown() => m_preRunInProgress = false;
}
