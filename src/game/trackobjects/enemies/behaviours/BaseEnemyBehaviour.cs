namespace Farlane.Game;

/// <summary>How an enemy moves. A template may carry several; only its <see cref="Enemy"/> calls the one it is placed with.</summary>
public abstract class BaseEnemyBehaviour : Component
{
    [Authored] List<Animator> m_animators = [];

    /// <summary>Between these two distances an attack can find it.</summary>
    [Authored] public float NearRange { get; set; } = 4.5f;
    [Authored] public float FarRange { get; set; } = 20;
    [Authored] public VisibilityEvent OnVisible { get; private set; } = new();

    /// <summary>The kind of enemy that it makes.</summary>
    public abstract TrackEntity.Kind Kind { get; }

    public abstract Track.Lane EnemyGetLane();

    public virtual Vector3 EnemyGetTargetPosition(Vector3 defaultPosition) => defaultPosition;

    /// <summary>Whether it stops for good when the runner comes within the distance.</summary>
    public virtual bool ShouldUpdateMovementPermission(out float movementDisallowDistance)
    {
        movementDisallowDistance = 0;
        return false;
    }

    public virtual bool ShouldRegisterForOnKestroMovement() => false;

    public virtual bool ShouldLaneBeAlwaysValid() => false;

    public virtual void EnemyOnSpawned(ref float scale)
    {
    }

    public virtual void EnemyOnPlace(Track track, Spline spline, Enemy.Direction dir, Enemy enemy)
    {
    }

    public abstract void EnemyStartBehaviour(Enemy enemy);

    public virtual void EnemyOnKestroMovement(KestroSplineTracker.MovementInfo info, Enemy enemy)
    {
    }

    public virtual void EnemyOnKestroKill(KestroSplineTracker kestroSplineTracker, Enemy enemy)
    {
    }

    public virtual void EnemyOnDeath(Enemy enemy)
    {
    }

    /// <summary>Its road is gone: may the enemy go too?</summary>
    public virtual bool EnemyDestroySelf(Enemy enemy) => true;

    protected static Direction_2D HeadingOf(Enemy.Direction direction) => direction switch
    {
        Enemy.Direction.ToPlayersRight => Direction_2D.Right,
        Enemy.Direction.ToPlayersLeft => Direction_2D.Left,
        _ => Direction_2D.Forwards,
    };

    protected void Trigger(string? name)
    {
        foreach (Animator animator in m_animators)
            Enemy.SetAnimTrigger(animator, name);
    }
}
