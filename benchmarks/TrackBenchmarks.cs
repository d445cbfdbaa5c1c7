/*
 * Lays a left curve and 40 straight pieces, registers 600 mines and puts a tracker on the curve;
 * most benchmarks then time one query each against this shared state. BuildSection instead
 * requests a new section by event and steps a frame.
 */
namespace Farlane.Benchmarks;

/// <summary>What the runner asks of the road in each frame, on a curve and among 600 entities; and the building of a whole section.</summary>
public class TrackBenchmarks
{
    const int Entities = 600;

    /// <summary>
    /// It loops because MoveTracker advances it by 0.5 in each call and nothing sets it back.
    /// </summary>
    readonly SplineTracker m_tracker = new() { TrackerType = SplineTracker.Type.Loop };

    List<TrackEntity> m_found = new(Entities);
    TrackGenerator m_track = null!;
    TrackSegment m_curve = null!;

    [GlobalSetup]
    public void Lay()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(Path.GetTempPath(), Installation.Content) }));
        Kestro.Handling = Assets.Load<SceneObject>("runner/runner").Need<KestroHandling>();
        m_track = Assets.Load<SceneObject>("track/track").Copy().Need<TrackGenerator>();
        m_track.BuildAtOnce = true;
        Time.Scale = 0;
        // With the time scale at 0, the copied track gets a frame before pieces are appended,
        // while game time stands still.
        Loop.Step();

        m_curve = m_track.Append(m_track.Database.GetPiece(TrackDatabase.PieceType.CurveLeft, 0));
        for (int i = 0; i < 40; i++)
            m_track.Append(m_track.Database.GetPiece(TrackDatabase.PieceType.Straight, 0), 30);
        // Mines stand 2 apart from 0 to 1,198, their lanes in turn, so the range from 500 to 640
        // spans about 70 of them.
        for (int i = 0; i < Entities; i++)
            m_track.Info.Register(new TrackEntity(TrackEntity.Kind.Mine, (Track.Lane)(i % Track.LaneCount)), 2 * i);
        new SplineUtils.SplineParameters(m_curve.GetSpline(Track.Lane.Left), 20).ApplyTo(m_tracker);
    }

    [Benchmark]
    public bool MoveTracker() => m_tracker.UpdatePositionByDelta(0.5f);

    [Benchmark]
    public float TrackPositionInSideLane() => Track.CalculateTrackPositionOfTracker(m_tracker);

    [Benchmark]
    public SplineUtils.SplineParameters LaneBeside() => m_track.GetSplineToSideOf(m_tracker.Target, m_tracker.CurrentSplineTransform, SideDirection.Right);

    [Benchmark]
    public float DistanceToNextGap() => m_curve.GetDistanceToNextGap(Track.Lane.Left, 20);

    [Benchmark]
    public void EntitiesInSight() => m_track.Info.EntitiesInRange(500, 640, ref m_found);

    [Benchmark]
    public bool IsWallAhead() => m_track.Info.IsEntityInRange(TrackEntity.Walls, 500, 520, Track.Lane.Left);

    [Benchmark]
    public void BuildSection()
    {
        // The event only carries the request; the frame stepped after it is part of the measured
        // cost.
        EventDispatch.GenerateEvent("RequestNewTrackMidGame", new TrackGenerator.MidGameNewTrackRequest(66, SpringTV.Type.ChangeZone, 0, SpringTV.CreateFlags.None));
        Loop.Step();
    }
}
