namespace Farlane.Game;

/// <summary>
/// An enemy that stands, patrols or leaps: the kind it is placed as chooses one of the behaviours beside it. It has no
/// resolver, but decides its contacts itself.
/// </summary>
public sealed partial class Enemy : Hazard
{
    const float TargetHeight = .5f;

    [Authored] float m_timeBeforeDestroy = .4f;

    BaseEnemyBehaviour? m_behaviour;
    Kestro.OnMovementDelegate? m_onKestroMovement;
    float? m_secondsUntilGone;

    public enum Direction { TowardsPlayer, ToPlayersRight, ToPlayersLeft, AwayFromPlayer, Stationary }

    public enum Kill { Rolling, Homing, Diving, Dashing, Other }

    [Authored] public TrackEntity.Kind Kind { get; private set; } = TrackEntity.Kind.InPlacePatrolEnemy;

    /// <summary>It turns to face the way it walks.</summary>
    [Authored] public bool IsRotatable { get; private set; }

    /// <summary>A jump, a dive or an attack destroys it; else only a roll, a dash or a head start does.</summary>
    [Authored] public bool IsAttackableFromAir { get; private set; }

    /// <summary>The game slows down while it is offered as a target.</summary>
    [Authored] public bool IsSlowdownTarget { get; private set; }
    [Authored] public SceneObject? EnemyModel { get; private set; }

    /// <summary>The kinds for which it has a behaviour.</summary>
    public TrackEntity.Kind PossibleEnemyTypes
    {
        get
        {
            TrackEntity.Kind kinds = 0;
            foreach (BaseEnemyBehaviour behaviour in Object.GetAll<BaseEnemyBehaviour>())
                kinds |= behaviour.Kind;
            return kinds;
        }
    }

    public Track? CurrentTrack { get; private set; }
    public Spline? CurrentSpline { get; set; }
    public float TrackDistance { get; private set; }
    public Direction InitialDirection { get; private set; } = Direction.ToPlayersLeft;
    public bool IsPlaced { get; private set; }
    public bool IsDead => m_secondsUntilGone is not null;
    public bool IsAttackable { get; set; } = true;

    /// <summary>An attack on it is under way.</summary>
    public bool IsFrozen { get; private set; }
    public bool IsMovementPermitted { get; private set; } = true;

    /// <summary>Those that stop together with it, itself among them; null while it is alone.</summary>
    public List<Enemy>? Group { get; private set; }

    public float NearRange
    {
        get => m_behaviour?.NearRange ?? 0;
        set => m_behaviour?.NearRange = value;
    }

    public float FarRange
    {
        get => m_behaviour?.FarRange ?? 0;
        set => m_behaviour?.FarRange = value;
    }

    /// <summary>Triggers that a sleeping state machine was given would fire long after.</summary>
    public static void SetAnimTrigger(Animator? animator, string? triggerName)
    {
        if (!string.IsNullOrEmpty(triggerName) && animator is { IsRunning: true })
            animator.Trigger(triggerName);
    }

    public void Place(OnEvent onDestroy, Track track, Spline spline, Direction initialDir, float trackDistance, TrackEntity.Kind enemyType)
    {
        Place(onDestroy);
        SetEnemyBehaviour(enemyType);
        (CurrentTrack, CurrentSpline, TrackDistance, InitialDirection) = (track, spline, trackDistance, initialDir);
        (IsPlaced, IsAttackable, IsFrozen, IsMovementPermitted) = (true, true, false, true);

        float scale = 1;
        m_behaviour?.EnemyOnSpawned(ref scale);
        Transform.LocalScale = new Vector3(scale);
        if (m_behaviour?.ShouldRegisterForOnKestroMovement() == true)
            Kestro.OnMovementCallback += m_onKestroMovement ??= OnKestroMovement;
        m_behaviour?.EnemyOnPlace(track, spline, initialDir, this);
        m_behaviour?.EnemyStartBehaviour(this);
    }

    /// <summary>A kind for which it has no behaviour changes nothing.</summary>
    public void SetEnemyBehaviour(TrackEntity.Kind enemyType)
    {
        foreach (BaseEnemyBehaviour behaviour in Object.GetAll<BaseEnemyBehaviour>())
            if (behaviour.Kind == enemyType)
                (m_behaviour, Kind) = (behaviour, enemyType);
    }

    public void GroupTogether(Enemy other)
    {
        Group = other.Group ??= [other];
        if (!Group.Contains(this))
            Group.Add(this);
    }

    public void SetMovementPermission(bool allow, bool affectGroupEnemies)
    {
        IsMovementPermitted = allow;
        if (!affectGroupEnemies || Group is null)
            return;
        foreach (Enemy member in Group)
            member.IsMovementPermitted = allow;
    }

    public Track.Lane GetLane() => m_behaviour?.EnemyGetLane() ?? Track.Lane.Middle;

    public Vector3 GetTargetPosition()
    {
        Vector3 middle = Transform.Position + Vector3.UnitY * TargetHeight;
        return m_behaviour?.EnemyGetTargetPosition(middle) ?? middle;
    }

    public void BeginAttack()
    {
        IsFrozen = true;
        SwitchColliders(false);
    }

    public void EndAttack()
    {
        IsFrozen = false;
        SwitchColliders(true);
    }

    public void SwitchColliders(bool areOn)
    {
        foreach (Collider collider in Object.GetAll<Collider>(Reach.Children))
            collider.Enabled = areOn;
    }

    public override void OnKestroKill(KestroSplineTracker kestroSplineTracker) => m_behaviour?.EnemyOnKestroKill(kestroSplineTracker, this);

    public override void OnDeath(object[] onDeathParams)
    {
        Kestro.OnMovementCallback -= m_onKestroMovement;
        m_behaviour?.EnemyOnDeath(this);
        m_secondsUntilGone = m_timeBeforeDestroy;
    }

    public override void DestroySelf()
    {
        Get<EnemyExplosion>()?.DestroyEnemy();
        IsPlaced = false;
        m_secondsUntilGone = null;
        base.DestroySelf();
    }

    protected override void OnSpawned() => SwitchColliders(true);

    protected override void Step()
    {
        bool isGone = m_secondsUntilGone <= 0;
        m_secondsUntilGone -= Time.Delta;
        if (isGone || (IsPlaced && !CurrentSpline.Exists && m_behaviour?.EnemyDestroySelf(this) != false))
            DestroySelf();
        else if (IsMovementPermitted && m_behaviour is not null && m_behaviour.ShouldUpdateMovementPermission(out float distance))
            UpdateMovementPermission(distance);
    }

    protected override void OnContactBegin(Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (other.Tag != Tags.RollObstacles && (other.Get<KestroSplineTracker>() ?? other.Parent?.Get<KestroSplineTracker>()) is { } runner)
            runner.ResolveCollision(this, OutcomeFor(runner), contact.Point);
    }

    protected override void OnDespawned()
    {
        Kestro.OnMovementCallback -= m_onKestroMovement;
        Group?.Remove(this);
        (Group, IsPlaced, m_secondsUntilGone) = (null, false, null);
    }

    protected override void OnDestroyed() => OnDespawned();

    void UpdateMovementPermission(float distance)
    {
        if (Kestro.Tracker is { } runner && TrackDistance - runner.TrackPosition < distance)
            SetMovementPermission(allow: false, affectGroupEnemies: true);
    }

    void OnKestroMovement(KestroSplineTracker.MovementInfo info) => m_behaviour?.EnemyOnKestroMovement(info, this);

    CollisionResolver.ResolutionType OutcomeFor(KestroSplineTracker runner)
    {
        if (runner.GetIsGhosted() || runner.Invulnerable)
            return CollisionResolver.ResolutionType.Nothing;
        if (SpeedBoost.IsOn || runner.IsRolling || (IsAttackableFromAir && (runner.IsAttacking || runner.IsJumping || runner.IsDiving)))
            return CollisionResolver.ResolutionType.EnemyDeath;
        return RingStorage.HeldRings > 0 ? CollisionResolver.ResolutionType.KestroStumble : CollisionResolver.ResolutionType.KestroDeath;
    }
}
