using Resolution = Farlane.Game.CollisionResolver.ResolutionType;

namespace Farlane.Game;

// What happens when he touches something.
public sealed partial class KestroSplineTracker
{
    const float SpringCatchRange = 20;

    // What "OnDeath" carries, made once.
    object[]? m_plainDeath, m_clearingDeath;

    bool m_collisionsEnabled = true;

    // The edges of a gap forgive. Each physics step finds this out anew, so that no missed contact can leave it standing.
    bool m_InsideGapTriggerBox;

    /// <summary>For developers: hazards and gaps do nothing.</summary>
    public bool Invulnerable { get; set; }

    /// <summary>Seconds for which a stumble still protects him.</summary>
    public float GhostedTime { get; private set; }

    /// <summary>Where he first touched the hazard that is being resolved; he himself may be a frame's way beyond it.</summary>
    public Vector3 LastContactPoint { get; private set; }

    /// <summary>He is thrown back through what killed him, and a lane change can touch two springs: only the first contact counts.</summary>
    bool IsUntouchable => InternalTracker is null || IsDown || IsSpringJumping;

    public void enableCollisions() => m_collisionsEnabled = true;

    public void disableCollisions() => m_collisionsEnabled = false;

    public void SetGhosted() => GhostedTime = Handling.InvulnerableDuration;

    public bool GetIsGhosted() => GhostedTime > 0;

    /// <summary>Does to the runner and to the hazard what its rule has decided, as far as dash and shield let it.</summary>
    /// <param name="touched">The place of the first touch, when it is known.</param>
    public void ResolveCollision(Hazard hazard, Resolution hazardCollisionResolution, Vector3? touched = null)
    {
        if (IsUntouchable)
            return;
        bool isShielded = ShieldMonitor.Instance?.IsShielded == true;
        if (hazard is ObstacleMine && !SpeedBoost.IsOn && !isShielded)
        {
            PlayerStats.IncreaseStat(PlayerStats.StatNames.MinesTriped_Total, 1);
            PlayerStats.IncreaseStat(PlayerStats.StatNames.MinesTriped_Run, 1);
        }

        if (hazardCollisionResolution is not (Resolution.KestroDeath or Resolution.KestroDieForwards or Resolution.KestroStumble))
            Apply(hazard, hazardCollisionResolution, touched);
        else if (SpeedBoost.IsOn)
            triggerRespawn(usedPowerUp: false, clearTrack: false);
        else if (Kestro.AnimationControl?.IsBallShown == true && hazard.Get<Enemy>() is { IsAttackableFromAir: true })
            DestroyHazard(hazard);
        else if (isShielded)
            SpendShield();
        else
            Apply(hazard, hazardCollisionResolution, touched);
    }

    protected override void PhysicsStep() => m_InsideGapTriggerBox = false;

    /// <summary>Also of the vehicle, whose collider hangs on his body.</summary>
    protected override void OnContactBegin(Contact contact)
    {
        SceneObject other = contact.Other.Object;
        NoteGapEdge(other);
        if (other.Layer == GameLayers.GapCollision)
            (State as MotionFallState)?.OnGapWall(contact.Point);
        if (!Enabled || !m_collisionsEnabled || IsUntouchable)
            return;

        if (other.Get<Powerup>() is { } powerup)
            PowerupPickup.Take(powerup);
        else if (other.Get<Pickup>() is { } find)
            find.notifyCollection();
        else if (other.Get<Hazard>() is { } hazard)
            Touch(hazard, contact.Point);
        else if (other.Parent?.Get<Spring>() is { } spring)
            Launch(spring);
    }

    protected override void OnContactStay(Contact contact)
    {
        SceneObject other = contact.Other.Object;
        NoteGapEdge(other);
        if (Enabled && State?.GetType() == typeof(MotionGroundStrafeState) && other.Get<Wall>() is { } wall)
            Touch(wall, contact.Point);
    }

    void NoteGapEdge(SceneObject other) => m_InsideGapTriggerBox |= other.Layer == GameLayers.GapTrigger;

    void Touch(Hazard hazard, Vector3 point)
    {
        if (Invulnerable || hazard.CollisionResolver is not { } resolver || State is not { } state)
            return;
        LastContactPoint = point;
        ResolveCollision(hazard, resolver.Resolve(state, RingStorage.HeldRings > 0, GetIsGhosted()), point);
    }

    void Launch(Spring spring)
    {
        InternalMotionState.ForceState(State?.OnSpring(spring.GetSpringType(), spring.GetDestination(), spring.GetCreateFlags()));
        spring.OnCollision();
        CharacterAnimationControl.Instance?.StopCurrentDash();
    }

    /// <summary>Behind the springs the road ends. He may have had no collider as he passed them, between vehicle and foot.</summary>
    void CatchMissedSpring()
    {
        if (IsUntouchable)
            return;
        foreach ((_, TrackEntity entity) in Track.Info.Between(TrackPosition - SpringCatchRange, TrackPosition))
            if (entity is TrackGameObject { InstanceKind: TrackEntity.Kind.Spring, IsValid: true } spring && spring.Lane == getLane())
                Launch(spring.Object.Need<Spring>());
    }

    void Apply(Hazard hazard, Resolution resolution, Vector3? touched)
    {
        switch (resolution)
        {
            case Resolution.KestroDeath:
                Crash(hazard, KestroAnimationControl.SplatType.Stationary, touched);
                break;
            case Resolution.KestroDieForwards:
                Crash(hazard, KestroAnimationControl.SplatType.Forwards, touched);
                break;
            case Resolution.EnemyDeath:
                DestroyHazard(hazard);
                break;
            case Resolution.KestroStumble:
                Stumble(hazard);
                break;
            case Resolution.KestroKnockedLeft:
                InternalMotionState.RequestState(State?.OnKnockedSideways(SideDirection.Left));
                break;
            case Resolution.KestroKnockedRight:
                InternalMotionState.RequestState(State?.OnKnockedSideways(SideDirection.Right));
                break;
        }
    }

    void SpendShield()
    {
        triggerRespawn(usedPowerUp: false, clearTrack: true);
        ShieldMonitor.Instance!.EndShielding();
    }

    void Crash(Hazard hazard, KestroAnimationControl.SplatType splatType, Vector3? touched)
    {
        if (TutorialSystem.IsTeaching)
            return;
        hazard.Object.Send("OnKestroKill", this);
        if (touched is { } point)
            StepBackTo(point);
        InternalMotionState.ForceState(State?.OnSplat(splatType, hazard));
    }

    /// <summary>At full speed the frame has carried him into the wall, or through it.</summary>
    void StepBackTo(Vector3 touched)
    {
        SplineTracker lane = InternalTracker!;
        Vector3 forwards = lane.CurrentSplineTransform.Forwards;
        float beyond = Vector3.Dot(Transform.Position - touched, forwards) + KestroPhysics.m_collisionRadius;
        float back = Math.Clamp(beyond, 0, Math.Max(0, lane.PreviousDelta));
        lane.UpdatePositionByDelta(-back);
        UpdateWorldWithDelta(forwards * back);
    }

    void Stumble(Hazard hazard)
    {
        hazard.Object.Send("OnStumble", this);
        InternalMotionState.RequestState(State?.OnStumble());
        if (hazard is Enemy enemy)
            ReportKill(enemy, Enemy.Kill.Other);
        SetGhosted();
        EventDispatch.GenerateEvent("OnRingExplosion");
    }

    void DestroyHazard(Hazard hazard)
    {
        if (SpeedBoost.IsDash)
            PlayerStats.DashThroughObstacle(hazard.Object);
        SendDeath(hazard.Object, isCleared: false);
        if (hazard is Enemy enemy)
            ReportKill(enemy, WayOfKilling(enemy));
        else if (SpeedBoost.IsOn)
            EventDispatch.GenerateEvent("OnObjectKilled");
    }

    Enemy.Kill WayOfKilling(Enemy enemy)
    {
        if (IsDiving)
            return Enemy.Kill.Diving;
        return enemy.Kind == TrackEntity.Kind.GapEnemy ? Enemy.Kill.Homing : Enemy.Kill.Rolling;
    }

    /// <param name="isCleared">Swept away by a respawn, not destroyed by the runner.</param>
    internal void SendDeath(SceneObject hazard, bool isCleared) => hazard.Send("OnDeath", isCleared ? m_clearingDeath ??= [this, true] : m_plainDeath ??= [this, false]);

    internal static void ReportKill(Enemy enemy, Enemy.Kill how) => EventDispatch.GenerateEvent("OnEnemyKilled", enemy, how);
}
