/*
 * Lays a straight road of 60 * 2.5 = 150 units with hazards and rings, then times Loop.Step over
 * it. The order of the setup matters: the ring limit is set on the loaded track before that is
 * copied, the generators are looked up among the copies, and the road is cleared before the one
 * segment that carries everything is appended.
 */
namespace Farlane.Benchmarks;

/// <summary>A whole frame, up to the finished draw list, with 600 rings and 60 hazards in sight: walls, pulsing mines and patrolling enemies.</summary>
public class HazardBenchmarks
{
    const int Hazards = 60, Rings = 600;
    const float Spacing = 2.5f;

    [GlobalSetup]
    public void LayRoad()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(Path.GetTempPath(), Installation.Content) }));
        // The game's 24 sequences hold fewer rings than are wanted here.
        Assets.Load<SceneObject>("track/track").Need<RingGenerator>(Reach.AllChildren).MaximumSequenceLength = 30;
        foreach (string name in new[] { "core/feature_support", "effects/particle_services", "track/track" })
            Assets.Load<SceneObject>(name).Copy();
        new SceneObject("Lens") { Transform = { Position = new Vector3(0, 4, -7) } }.Add<Camera>();
        Track road = TrackGenerator.Instance;
        ObstacleGenerator obstacles = Scenes.Find<ObstacleGenerator>()!;
        EnemyGenerator enemies = Scenes.Find<EnemyGenerator>()!;
        // Not run as a coroutine, because the loop below asks for obstacles before any frame is
        // stepped.
        CoroutineUtils.LaunchFunction(obstacles, obstacles.OnStartGeneration(0, isCoroutine: false), isCoroutine: false);
        road.Clear();
        TrackSegment segment = road.Append(road.Database.GetPiece(TrackDatabase.PieceType.Straight, 0), Hazards * Spacing);
        for (int i = 0; i < Hazards; i++)
        {
            Spline lane = segment.GetSpline(i % Track.LaneCount);
            LightweightTransform point = lane.GetTransform(i * Spacing);
            // The remainder picks the kind: 0 an enemy, 1 a mine, 2 a tall wall, which makes 20 of
            // each.
            if (i % 3 == 0)
                enemies.GenerateEnemy(TrackEntity.Kind.MultiLanePatrolEnemy, point, road, lane, Enemy.Direction.ToPlayersRight, i * Spacing);
            else
                obstacles.GenerateObstacle(Assets.Load<SceneObject>(i % 3 == 1 ? "hazards/grass/mine" : "hazards/grass/tall_wall"), point, road, lane);
        }
        HangRings(segment);
    }

    [Benchmark]
    public void Frame() => Loop.Step();

    static void HangRings(TrackSegment segment)
    {
        RingGenerator rings = Scenes.Find<RingGenerator>()!;
        // Only the inner loop raises the count, and the total is checked between sequences: with
        // 30 rings in each, 20 sequences make exactly 600.
        for (int hung = 0; hung < Rings;)
        {
            RingSequence sequence = rings.GetFreeSequence() ?? throw new InvalidOperationException($"There is room for only {hung} rings.");
            for (; sequence.Length < sequence.Capacity; hung++)
            {
                // Spreads the rings evenly from the segment's start: over 150 units they hang 0.25
                // apart, and ring 300 is at 75.
                float distance = segment.Length * hung / Rings;
                Vector3 floor = segment.GetSpline(hung % Track.LaneCount).GetTransform(distance).Location;
                sequence.AddRing(floor + Vector3.UnitY, floor, Vector3.UnitY, segment.Object, RingSequence.NoStreak, distance);
            }
            sequence.OnFinishedAddingRings();
        }
    }
}
