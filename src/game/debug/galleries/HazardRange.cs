/*
 * Lays a straight road under a running game and sets single hazards or capsules on it at a chosen
 * distance from the runner. LayRoad and LayGap both go through Lay, which resets the runner and
 * the track, and raise the completion event only when everything is in place. Put and PutCapsule
 * need a road at the target distance, since they look up the segment there. Both remember this
 * distance for Ahead, but only Put changes Last.
 */
namespace Farlane.Game;

/// <summary>Loaded over a run, it gives the runner an empty road and puts chosen hazards in his way, as the track would.</summary>
public sealed class HazardRange : Component
{
    /// <summary>The track distance at which the gap of <see cref="LayGap"/> begins.</summary>
    const float GapEdge = 160;

    /// <summary>
    /// Pieces of 80 are laid until this length is reached, which makes 15; the gap comes on top of
    /// it.
    /// </summary>
    const float LongRoad = 1200;

    float m_lastDistance;

    public Hazard? Last { get; private set; }

    /// <summary>From the runner to the last hazard.</summary>
    public float Ahead => m_lastDistance - Runner.TrackPosition;

    static Track Road => TrackGenerator.Instance;
    static KestroSplineTracker Runner => Kestro.Tracker!;
    static ObstacleGenerator Obstacles => Scenes.Find<ObstacleGenerator>()!;
    static EnemyGenerator Enemies => Scenes.Find<EnemyGenerator>()!;

    /// <summary>Begins again, dead or alive, on a straight that is turned by so many degrees.</summary>
    public void LayRoad(float degrees = 0)
    {
        Lay(degrees, gapLength: 0);
        EventDispatch.GenerateEvent("OnTrackGenerationComplete");
    }

    /// <summary>Begins again before a gap that only its leaping enemy gets him over.</summary>
    public void LayGap()
    {
        float speed = Kestro.Handling.StartSpeed;
        TargetManager targets = TargetManager.instance()!;
        targets.Reset();
        Lay(0, gapLength: speed);
        // Put adds the runner's position again, so subtracting it here leaves a fixed place, the
        // middle of the gap. At a speed of 20 the gap is 20 long and the enemy stands at 170.
        Put("enemies/arcfin", GapEdge + speed / 2 - Runner.TrackPosition, Track.Lane.Middle, Enemy.Direction.ToPlayersLeft);
        GapEnemy leaper = Last!.Need<GapEnemy>();
        (leaper.TriggerRange, leaper.IsLastInGap) = (1.3f * speed, true);
        targets.PrepareForGameplay();
        targets.activate();
        EventDispatch.GenerateEvent("OnTrackGenerationComplete");
    }

    public void Put(string name, float ahead, Track.Lane lane = Track.Lane.Middle, Enemy.Direction direction = Enemy.Direction.Stationary)
    {
        m_lastDistance = Runner.TrackPosition + ahead;
        SceneObject template = Assets.Load<SceneObject>(name);
        TrackSegment segment = Road.GetSegmentAt(m_lastDistance)!;
        Spline spline = segment.GetSpline(lane);
        // The spline counts from the start of its segment: a target at 170 on a segment that
        // begins at 160 is read at 10.
        LightweightTransform point = spline.GetTransform(m_lastDistance - segment.TrackPosition);
        TrackEntity.Kind kind = KindOf(template, direction);
        // An obstacle takes the spline's own direction, while an enemy is turned by 180 degrees
        // from it.
        SceneObject placed = template.Get<Enemy>() is null
            ? Obstacles.GenerateObstacle(template, point, Road, spline)
            : Enemies.GenerateEnemy(kind, template, point.Turned(180), Road, spline, direction, m_lastDistance);
        placed.MoveTo(segment.GetContainer(nameof(HazardRange)));
        Road.Info.Register(new TrackGameObject(placed, kind, lane), m_lastDistance);
        Last = placed.Need<Hazard>();
    }

    /// <summary>In the lane in which the runner is.</summary>
    public void PutCapsule(TrackEntity.Kind content, float ahead)
    {
        m_lastDistance = Runner.TrackPosition + ahead;
        TrackSegment segment = Road.GetSegmentAt(m_lastDistance)!;
        Spline spline = segment.GetSpline(Runner.getLane());
        LightweightTransform point = spline.GetTransform(m_lastDistance - segment.TrackPosition);
        SceneObject placed = Scenes.Find<PowerupGenerator>()!.GenerateSpawnable(typeof(Capsule), point, Road, spline)!;
        placed.Need<Capsule>().PowerupType = content;
        placed.MoveTo(segment.GetContainer(nameof(HazardRange)));
    }

    /// <summary>
    /// The first arm that matches wins, so the gap enemy has to come before the general enemy. The
    /// direction matters only to the other enemies, and whatever no arm names counts as a solid
    /// wall.
    /// </summary>
    static TrackEntity.Kind KindOf(SceneObject template, Enemy.Direction direction) => template.Need<Hazard>() switch
    {
        Enemy { Kind: TrackEntity.Kind.GapEnemy } => TrackEntity.Kind.GapEnemy,
        Enemy => direction == Enemy.Direction.Stationary ? TrackEntity.Kind.InPlacePatrolEnemy : TrackEntity.Kind.MultiLanePatrolEnemy,
        ObstacleMine => TrackEntity.Kind.Mine,
        ObstacleLurvo => TrackEntity.Kind.SpikePit,
        Obstacle obstacle when obstacle.SupportsGameplayType(Obstacle.GameplayType.RollUnderOrThrough) => TrackEntity.Kind.TallWall,
        _ => TrackEntity.Kind.SolidWall,
    };

    void Lay(float degrees, float gapLength)
    {
        Runner.OnGameReset(GameState.Mode.Game);
        Road.Clear();
        Road.Transform.Angles = Vector3.UnitY * degrees;
        int zone = Road.TrackZoneIndex;
        CoroutineUtils.LaunchFunction(this, Obstacles.OnStartGeneration(zone, isCoroutine: false), isCoroutine: false);
        for (float laid = 0; laid < LongRoad; laid += GapEdge / 2)
        {
            // Two pieces of 80 add up to exactly 160, which a float holds without error, so the
            // comparison is true once and the gap lies before the third piece.
            if (laid == GapEdge && gapLength > 0)
                Road.Append(Road.Database.GetGap(LaneSet.All, zone), gapLength);
            Road.Append(Road.Database.GetPiece(TrackDatabase.PieceType.Straight, zone), GapEdge / 2);
        }
    }
}
