/*
 * Simulates the runner's motion without driving the game. Of takes a snapshot of the live runner,
 * TryMake starts a move at the present moment, and Advance carries distance, height, pose and
 * strafe on by one step. The timings come from the game's own handling, so the sketch follows its
 * tuning. A caller makes its move first and advances afterwards.
 */
namespace Farlane.Playtest;

/// <summary>Where a player expects the runner to be: a sketch of his handling, good enough to plan with.</summary>
record struct Forecast(float Distance, Track.Lane Lane, Forecast.Poses Pose, float PoseTime, float Height)
{
    /// <summary>
    /// The power makes a strafe quick at first and slow at its end: at half its time (1 - 0.5)^3 =
    /// 0.125 of the way is left.
    /// </summary>
    const float EaseOut = 3;

    Jump m_jump;
    /// <summary>
    /// The offset the strafe began at. A new snapshot leaves all three strafe fields at zero, which
    /// counts as a finished strafe and puts him on the offset of his lane.
    /// </summary>
    float m_strafeFrom;
    float m_strafeTime;
    float m_strafeDuration;

    public enum Poses
    {
        Running,
        Jumping,
        Diving,
        Rolling,
    }

    /// <summary>Metres to the right of the middle lane.</summary>
    public readonly float Aside => m_strafeTime >= m_strafeDuration
        ? Track.OffsetOf(Lane)
        : float.Lerp(Track.OffsetOf(Lane), m_strafeFrom, MathF.Pow(1 - m_strafeTime / m_strafeDuration, EaseOut));

    static KestroHandling Handling => Kestro.Handling;

    /// <summary>Null while he does something that cannot be steered.</summary>
    public static Forecast? Of(KestroSplineTracker runner)
    {
        KestroPhysics physics = runner.getPhysics();
        var now = new Forecast(runner.TrackPosition, runner.getLane(), Poses.Running, physics.TimeSpentNotRolling, physics.JumpHeight);
        return runner.InternalMotionState.CurrentState switch
        {
            MotionRunningState => now,
            MotionJumpState when physics.CurrentJump is { } jump => now with { Pose = Poses.Jumping, PoseTime = jump.Time, m_jump = jump },
            MotionRollState roll => now with { Pose = Poses.Rolling, PoseTime = roll.ElapsedTime },
            _ => null,
        };
    }

    /// <summary>False when the move would do nothing now.</summary>
    public bool TryMake(Move move)
    {
        // The order matters little but the pose does: a dive refuses every key, a roll can be
        // broken off by a jump, and Roll in the air starts a dive. Strike has no case and is
        // answered with false.
        switch (move, Pose)
        {
            case (Move.None, _): return true;
            case (Move.Left, not Poses.Diving): return TryStrafe(Lane - 1);
            case (Move.Right, not Poses.Diving): return TryStrafe(Lane + 1);
            case (Move.Jump, Poses.Running or Poses.Rolling): TakeOff(); return true;
            case (Move.Roll, Poses.Jumping): Become(Poses.Diving); return true;
            case (Move.Roll, Poses.Running) when PoseTime > Handling.RollCoolDownDuration: Become(Poses.Rolling); return true;
            default: return false;
        }
    }

    /// <summary>
    /// Without room to stand a roll goes on past its duration, until a later step reports room.
    /// </summary>
    public void Advance(float seconds, float speed, bool hasRoomToStand)
    {
        // The surge is read at the pose time from before this step.
        Distance += speed * seconds * (Pose == Poses.Rolling ? RollSurge() : 1);
        PoseTime += seconds;
        m_strafeTime += seconds;
        if (Pose == Poses.Jumping)
        {
            m_jump.Advance(seconds);
            Height = m_jump.Height;
        }
        if (Pose == Poses.Diving)
            Height = Math.Max(0, Height - Handling.DiveSpeed * seconds);

        // Landing sets the pose without Become, so the time in the air still counts towards the
        // cool-down that TryMake checks before a roll. The end of a roll does restart it.
        if (Pose == Poses.Jumping && m_jump.TimeRemaining <= 0)
            Pose = Poses.Running;
        else if (Pose == Poses.Diving && Height == 0)
            Become(Poses.Rolling);
        else if (Pose == Poses.Rolling && PoseTime >= Handling.RollDuration && hasRoomToStand)
            Become(Poses.Running);
    }

    void Become(Poses pose) => (Pose, PoseTime) = (pose, 0);

    void TakeOff()
    {
        Become(Poses.Jumping);
        m_jump = new(Handling.CreateJump());
    }

    bool TryStrafe(Track.Lane lane)
    {
        float inAir = Handling.StrafeDuration * Handling.AirStrafeDurationMultiplier;
        // A strafe in the air needs at least 60% of its duration left in the jump: one of 0.5 s is
        // refused with less than 0.3 s to go.
        bool isTooLate = Pose == Poses.Jumping && m_jump.TimeRemaining < inAir * 0.6f;
        if (isTooLate || lane is < Track.Lane.Left or > Track.Lane.Right)
            return false;
        (m_strafeFrom, m_strafeTime, m_strafeDuration) = (Aside, 0, Pose == Poses.Jumping ? inAir : Handling.StrafeDuration);
        // Set only after Aside has been read above, because Aside depends on Lane. A strafe begun
        // during another thus starts from where he is.
        Lane = lane;
        return true;
    }

    readonly float RollSurge()
    {
        // The share runs from 0 to 1 over what follows the spin-up. For a roll of 1 s with a
        // spin-up of 0.2, a pose time of 0.6 gives 0.5. Outside that range the speed is plain.
        float spinUp = Handling.RollDuration * Handling.RollDurationProportionSpinningUp;
        float share = (PoseTime - spinUp) / (Handling.RollDuration - spinUp);
        return share is > 0 and < 1 ? float.Lerp(1, Handling.RollBoostSpeedModifier, Handling.EvaluateRollSpeed(share)) : 1;
    }
}
