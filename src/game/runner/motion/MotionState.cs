namespace Farlane.Game;

/// <summary>
/// One thing that the runner's body does. Gestures and contacts ask the current state what he shall become;
/// the answer is the next state for the machine, or null for no change.
/// </summary>
public class MotionState
{
    public enum InterruptCode
    {
        SuspendMe,
        KillMe,
    }

    public enum GestureType
    {
        Strafe,
        Roll,
        Dive,
        Jump,
        Tap,
    }

    /// <summary>What a state needs to move the runner in this frame. There is no tracker between two tracks.</summary>
    public readonly record struct TransformParameters(
        SplineTracker? Tracker,
        MotionStateMachine StateMachine,
        LightweightTransform CurrentTransform,
        KestroPhysics Physics,
        Track Track,
        bool OverGap,
        bool OverSmallIsland);

    protected static KestroSplineTracker Runner => Kestro.Tracker!;
    protected static KestroPhysics Physics => Runner.getPhysics();
    protected static KestroHandling Handling => Kestro.Handling;
    protected static MotionStatePool Pool => Runner.StatePool;

    /// <summary>A state that comes from the <see cref="MotionStatePool"/> forgets here all that its last use left in it.</summary>
    public virtual void Reset() { }

    /// <summary>Runs again each time the state is resumed.</summary>
    public virtual void Enter() { }

    /// <summary>Runs when the state is suspended, too.</summary>
    public virtual void Exit() { }

    public virtual void Execute() { }

    public virtual InterruptCode OnInterrupt(MotionStateMachine machine, MotionState newState) => InterruptCode.KillMe;

    public virtual LightweightTransform CalculateNewTransform(TransformParameters tParams) => tParams.CurrentTransform;

    public virtual bool IsFalling() => false;

    public virtual bool IsFlying() => false;

    public virtual bool IsReadyForDash() => true;

    public virtual bool IsDead() => false;

    public virtual bool IsSpringing() => false;

    public virtual MotionState? OnJump() => null;

    public virtual MotionState? OnStrafe(SideDirection direction) => null;

    public virtual MotionState? OnKnockedSideways(SideDirection direction) => null;

    public virtual MotionState? OnFall() => new MotionFallState();

    public virtual MotionState? OnSplat(KestroAnimationControl.SplatType splatType, Hazard? hazard)
    {
        GameAnalytics.Instance?.PlayerDeath(hazard?.GetType().Name ?? "NULL");
        return new MotionSplatState(splatType);
    }

    public virtual MotionState? OnStumble() => null;

    public virtual MotionState? OnRoll() => null;

    public virtual MotionState? OnDive() => null;

    /// <param name="tap">Pixels from the lower left.</param>
    public virtual MotionState? OnAttack(Vector2 tap) => null;

    public virtual MotionState? OnSpring(SpringTV.Type springType, int destination, SpringTV.CreateFlags createFlags)
    {
        if (springType != SpringTV.Type.BossEnd)
            return new MotionSpringAscentState(springType, destination, createFlags);
        if (Boss.GetInstance() is { } boss)
            return new MotionSpringBossAscentState(boss.AttackPhase());
        // The ordinary flight waits for the banking, which the HUD leaves out for a boss's spring.
        return new MotionSpringAscentState(SpringTV.Type.ChangeZone, destination, createFlags);
    }

    public virtual MotionState? OnSetPiece() => MotionSetPieceState.Create();

    public virtual void OnSetPieceEnd(MotionStateMachine machine) { }

    /// <summary>Moves on by this frame's way and answers the point on the ground, between two lanes while he changes them.</summary>
    protected static LightweightTransform FollowLane(in TransformParameters tParams)
    {
        SplineTracker lane = tParams.Tracker!;
        if (Runner.StrafeHelper is not { } strafe)
            return lane.Update(tParams.CurrentTransform);
        lane.UpdatePosition();
        return strafe.CalculateNewTransformPostUpdate(tParams);
    }

    protected static LightweightTransform Above(LightweightTransform ground, float height) =>
        new(ground.Location + ground.Up * height, ground.Orientation);

    /// <summary>He who changes into a missing lane still has the old one under his feet for a moment.</summary>
    protected static bool HasNoFloor(in TransformParameters tParams) => tParams.OverGap && Runner.StrafeHelper is not { HasLeftOldLane: false };

    /// <summary>A dash or head start carries him over the gap; else he falls.</summary>
    protected static void LoseFloor(MotionStateMachine machine)
    {
        if (SpeedBoost.IsOn)
            machine.RequestState(MotionJumpState.Create());
        else
            machine.ForceState(new MotionFallState());
    }

    /// <summary>Ends the top state on the ground: over a gap he loses the floor, else what was queued begins.</summary>
    protected static void EndOnGround(in TransformParameters tParams, QueuedMove queuedMove = default)
    {
        if (HasNoFloor(tParams))
            LoseFloor(tParams.StateMachine);
        else
            tParams.StateMachine.RequestState(queuedMove.Begin());
        tParams.StateMachine.PopTopState();
    }
}
