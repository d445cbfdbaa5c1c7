namespace Farlane.Game;

/// <summary>A hazard that stands still in its lanes.</summary>
public abstract class Obstacle : Hazard
{
    const uint EveryGameplayType = (uint)(GameplayType.JumpOver | GameplayType.RollUnderOrThrough);

    [Authored] GameplayType m_gameplayTypes;

    /// <summary>How the runner gets past it. With neither he has to go round.</summary>
    [Flags]
    public enum GameplayType
    {
        JumpOver = 1,
        RollUnderOrThrough = 2,
    }

    public static int GameplayTypeCount => BitOperations.PopCount(EveryGameplayType);

    [Authored] public int NumLanesOccupied { get; private set; } = 1;

    /// <summary>Negative for any zone.</summary>
    [Authored] public int ZoneIndex { get; private set; } = -1;

    public bool WorksOnAnyZone => ZoneIndex < 0;

    /// <summary>Null while it is not placed.</summary>
    public Spline? CurrentSpline { get; private set; }
    public Track? Track { get; private set; }

    public static bool IsEveryGameplayType(uint types) => (types & EveryGameplayType) == EveryGameplayType;

    public bool IsExactlyGameplayType(uint types) => (types & EveryGameplayType) == ((uint)m_gameplayTypes & EveryGameplayType);

    public bool SupportsGameplayType(uint types) => IsExactlyGameplayType(types) || (types & (uint)m_gameplayTypes) != 0;

    public bool SupportsGameplayType(GameplayType type) => SupportsGameplayType((uint)type);

    public Spline? getSpline() => CurrentSpline;

    public override void Place(OnEvent onDestroy, Track onTrack, Spline onSpline)
    {
        base.Place(onDestroy, onTrack, onSpline);
        Place(onTrack, onSpline);
    }

    public void Place(Track track, Spline spline) => (Track, CurrentSpline) = (track, spline);

    protected override void Step()
    {
        if (CurrentSpline is { Exists: false })
            DestroySelf();
    }

    protected override void OnDespawned() => (Track, CurrentSpline) = (null, null);

    /// <summary>The middle of what can be hit, in the world, and its size across, up and along the road. No size without a collider.</summary>
    protected (Vector3 Centre, Vector3 Size) MeasureSmashBounds() => Get<Collider>() switch
    {
        BoxCollider box => (Transform.ToWorld(box.Centre), box.Size),
        { } round => (round.Bounds.Centre, round.Bounds.Size),
        null => default,
    };

    /// <summary>Bursts it into pieces that start all over its shape.</summary>
    protected ParticleSystem? FireDashingParticleFX(ParticleSystem? template, KestroSplineTracker runner)
    {
        (Vector3 centre, Vector3 size) = MeasureSmashBounds();
        if (template is null || size == Vector3.Zero || SupportPools.SmashEffects is not { } pool)
            return null;
        SceneObject spawned = pool.Spawn(template.Object, centre, Impacts.RoadAt(runner).Orientation);
        ParticleSystem pieces = spawned.Need<ParticleSystem>();
        pieces.Extent = size;
        ParticlePlayer.Play(pieces);

        // The player lets go of it a frame after its last particle; the pool must not hand it out before.
        pool.Despawn(spawned, after: pieces.Duration * 2);
        return pieces;
    }

    /// <summary>The rule of small things: held rings turn a death into a stumble.</summary>
    public abstract class SmallObstacleResolver(CollisionResolver.ResolutionType withoutRings) : CollisionResolver(ResolutionType.KestroDeath)
    {
        public override void ProcessMotionState(MotionState? state, bool heldRings, bool ghosted)
        {
            if (ghosted)
                Resolution = ResolutionType.Nothing;
            else if (SpeedBoost.IsOn)
                Resolution = ResolutionType.EnemyDeath;
            else
                Resolution = heldRings ? ResolutionType.KestroStumble : withoutRings;
        }
    }
}
