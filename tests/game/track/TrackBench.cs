/*
 * Boots the game without a runner on the road and gives tests a track they can lay piece by piece,
 * template by template or as whole sections. The constructor starts the loop and loads the
 * content; the Lay methods append to the track directly, while Generate and Spring start the
 * track's own build and step frames until it is done. Entities, DistancesOf and Placed then read
 * back what was registered.
 */
namespace Farlane.Tests;

/// <summary>The real track with its generators and content, and of the runner only his handling.</summary>
sealed class TrackBench
{
    public const float Tolerance = 0.01f;

    public TrackBench(int seed = 12345)
    {
        // A log line of any weight but Info fails the test that caused it, with the text of the
        // line as the message.
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new ProfileOverContent(new MemoryFiles()), Log = line => Assert.True(line.How == LogLine.Weight.Info, line.Text) }));
        Kestro.Handling = Assets.Load<SceneObject>("runner/runner").Need<KestroHandling>();
        Track = Assets.Load<SceneObject>("track/track").Copy().Need<TrackGenerator>();
        Track.BuildAtOnce = true;
        Track.m_seed = seed;

        // The clock of the run decides the speed of a section: it moves only when a test says so.
        Time.Scale = 0;
        Loop.Step();
    }

    public TrackGenerator Track { get; }

    public static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = Tolerance)
        => Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"{actual} is not {expected}");

    public static void AssertNear(IEnumerable<float> expected, IEnumerable<float> actual) => Assert.Equal(expected, actual, (a, b) => MathF.Abs(a - b) <= Tolerance);

    public TrackSegment Lay(TrackDatabase.PieceType type, float length = 0) => Track.Append(Track.Database.GetPiece(type, 0), length);

    public TrackSegment LayStraight(float length) => Lay(TrackDatabase.PieceType.Straight, length);

    public TrackSegment LayGap(float length, LaneSet missing = LaneSet.All) => Track.Append(Track.Database.GetGap(missing, 0), length);

    /// <summary>
    /// Clears the track first, so each call leaves one template beginning at start. Begin has to
    /// run before the rows are laid, and both run to their end inside the call. The seed comes from
    /// the track, which makes the result repeatable.
    /// </summary>
    public void LayTemplate(GameplayTemplate template, float start = 200, float speed = 30, float difficulty = 0)
    {
        Track.Clear(start, speed);
        var builder = new SectionBuilder(Track, Track.m_seed, new BuildPace { IsAtOnce = true });
        CoroutineUtils.LaunchFunction(Track, builder.Begin(), isCoroutine: false);
        CoroutineUtils.LaunchFunction(Track, builder.LayTemplate(template, difficulty), isCoroutine: false);
    }

    public void LayTemplate(string name, float start = 200, float speed = 30, float difficulty = 0)
        => LayTemplate(GameplayTemplateDatabase.Instance[name], start, speed, difficulty);

    public void Generate()
    {
        Track.StartRoutine(Track.ResetAndGenerate());
        AwaitTrack();
    }

    public void Spring(SpringTV.Type type = SpringTV.Type.ChangeZone, int zone = 0, float air = 66, SpringTV.CreateFlags flags = SpringTV.CreateFlags.None)
    {
        EventDispatch.GenerateEvent("RequestNewTrackMidGame", new TrackGenerator.MidGameNewTrackRequest(air, type, zone, flags));
        AwaitTrack();
    }

    /// <summary>Answers the frames it took.</summary>
    public int AwaitTrack()
    {
        // Gives 0 when the track is complete already, and fails after 600 frames so that a stuck
        // build cannot hang the test run.
        int frames = 0;
        for (; !Track.IsGenerated; frames++)
        {
            Assert.True(frames < 600, "the track is never complete");
            Loop.Step();
        }
        return frames;
    }

    /// <summary>A tracker that passes joints, and for which the road is kept.</summary>
    public SplineTracker Visit(float trackPosition, Track.Lane lane = Game.Track.Lane.Middle)
    {
        // A segment must lie at this position. The tracker counts from the start of its segment,
        // hence the subtraction below.
        TrackSegment segment = Track.GetSegmentAt(trackPosition)!;
        var tracker = new SplineTracker { Target = segment.GetSpline(lane) };
        tracker.OnStop += Track.OnSplineStop;
        tracker.Start(30, trackPosition - segment.TrackPosition, Direction_1D.Forwards);
        return Track.Visitor = tracker;
    }

    public TrackInfo.DistanceEntity[] Entities(TrackEntity.Kind kinds) => [.. Track.Info.All.Where(entry => (entry.Entity.InstanceKind & kinds) != 0)];

    /// <summary>
    /// An obstacle across three lanes has three entities at one distance; Distinct makes them one.
    /// </summary>
    public IEnumerable<float> DistancesOf(TrackEntity.Kind kinds) => Entities(kinds).Select(entry => entry.Distance).Distinct();

    /// <summary>
    /// An object that fills several lanes appears once for each of its entities. The cast fails for
    /// kinds that are not a TrackGameObject.
    /// </summary>
    public T[] Placed<T>(TrackEntity.Kind kinds)
        where T : Component
        => [.. Entities(kinds).Select(entry => ((TrackGameObject)entry.Entity).Object.Need<T>())];
}
