namespace Farlane.Benchmarks;

/// <summary>A whole frame, up to the finished draw list, with 60 hazards in sight: walls, pulsing mines and patrolling enemies.</summary>
public class HazardBenchmarks
{
    const int Hazards = 60;
    const float Spacing = 2.5f;

    [GlobalSetup]
    public void LayRoad()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(Path.GetTempPath(), Installation.Content) }));
        foreach (string name in new[] { "core/feature_support", "effects/particle_services", "track/track" })
            Assets.Load<SceneObject>(name).Copy();
        new SceneObject("Lens") { Transform = { Position = new Vector3(0, 4, -7) } }.Add<Camera>();
        Track road = TrackGenerator.Instance;
        ObstacleGenerator obstacles = Scenes.Find<ObstacleGenerator>()!;
        EnemyGenerator enemies = Scenes.Find<EnemyGenerator>()!;
        CoroutineUtils.LaunchFunction(obstacles, obstacles.OnStartGeneration(0, isCoroutine: false), isCoroutine: false);
        road.Clear();
        TrackSegment segment = road.Append(road.Database.GetPiece(TrackDatabase.PieceType.Straight, 0), Hazards * Spacing);
        for (int i = 0; i < Hazards; i++)
        {
            Spline lane = segment.GetSpline(i % Track.LaneCount);
            LightweightTransform point = lane.GetTransform(i * Spacing);
            if (i % 3 == 0)
                enemies.GenerateEnemy(TrackEntity.Kind.MultiLanePatrolEnemy, point, road, lane, Enemy.Direction.ToPlayersRight, i * Spacing);
            else
                obstacles.GenerateObstacle(Assets.Load<SceneObject>(i % 3 == 1 ? "hazards/grass/mine" : "hazards/grass/tall_wall"), point, road, lane);
        }
    }

    [Benchmark]
    public void Frame() => Loop.Step();
}
