/*
 * Follows whole tracks through their life: generation, renewal by springs, reset, recycling behind
 * the runner and questions asked while running. Tests mostly call Generate, place a tracker with
 * Visit and ask for the next section with Spring, which begins where the visitor stands. Game time
 * stands still unless SetGameTime or a time scale moves it, so the speed of a section is under the
 * test's control. AssertSoundSection holds the measures that an ordinary section must keep.
 */
using static Farlane.Game.TrackDatabase;
using static Farlane.Game.TrackEntity;
using static Farlane.Tests.TrackBench;

namespace Farlane.Tests;

public class TrackLifeTest
{
    readonly TrackBench m_bench = new();

    TrackGenerator Track => m_bench.Track;

    [Fact]
    public void Sections_keep_their_measures_at_every_speed_and_difficulty()
    {
        m_bench.Generate();
        Assert.Equal(80, Track.StartSpline!.Length);
        AssertNear(new Vector3(0, 0, 80), Track.StartSpline.GetTransform(80).Location);
        Assert.True(m_bench.DistancesOf(Hazards).First() > 150);
        Assert.DoesNotContain(Track.Segments, segment => segment.MissingLanes != LaneSet.None && segment.TrackPosition < 400);

        for (int section = 0; section < 40; section++)
        {
            AssertSoundSection();
            SetGameTime(section * 30);
            // The springs lie at least 60 before the end, so the visitor is level with them or
            // past them. It must be placed before Spring, because the new section starts at its
            // position.
            m_bench.Visit(Track.EndPosition - 60);
            m_bench.Spring(section % 4 == 0 ? SpringTV.Type.SetPiece : SpringTV.Type.ChangeZone, zone: section % 6);
        }
    }

    [Fact]
    public void A_set_piece_with_dash_pads_follows_the_first_spring_then_every_third_and_each_that_promises_one()
    {
        m_bench.Generate();
        List<PieceType> kinds = [];
        // Springs one and four bring a set piece by the count of three, the fifth because it
        // promises one, and the sixth brings none. Where none comes, the comparison below demands
        // that no dash pads lie about either.
        foreach ((bool isPromised, bool comes) in new[] { (false, true), (false, false), (false, false), (false, true), (true, true), (false, false) })
        {
            m_bench.Spring(isPromised ? SpringTV.Type.SetPiece : SpringTV.Type.ChangeZone);
            TrackSegment[] setPieces = [.. Track.Segments.Where(segment => IsSetPiece(segment.Template.PieceType))];
            Assert.Equal(comes ? 1 : 0, setPieces.Length);
            AssertNear(setPieces.Select(piece => piece.TrackPosition - 5), m_bench.DistancesOf(Kind.DashPad));
            kinds.AddRange(setPieces.Select(piece => piece.Template.PieceType));
        }
        Assert.Distinct(kinds);
    }

    [Fact]
    public void A_spring_leads_as_often_to_each_zone_that_no_other_has_taken()
    {
        Random rng = new(1);
        // With zone 0 current and zone 1 taken, 2 and 5 are the zones that come out. The fixed
        // seed keeps the counts the same in each run.
        ILookup<int, int> drawn = Enumerable.Range(0, 1000).ToLookup(_ => TrackDatabaseAccessor.PickNewDestination(0, rng, taken: 1));
        Assert.Equal([2, 5], drawn.Select(zone => zone.Key).Order());
        Assert.All(drawn, zone => Assert.InRange(zone.Count(), 450, 550));
    }

    [Fact]
    public void A_seed_builds_the_same_road_at_once_and_over_frames()
    {
        // Reduced to strings at once, because the next bench starts the loop anew. Floats are
        // written out in full, so even a tiny drift between the two ways of building would show.
        string[] atOnce = DescribeTwoSections(new TrackBench(12345));
        TrackBench slow = new(12345);
        slow.Track.BuildAtOnce = false;
        // Puts the shared random numbers into another state: the road must depend on its own seed
        // alone.
        Chance.Seed(99);

        Assert.Equal(atOnce, DescribeTwoSections(slow));
        Assert.NotEqual(atOnce, DescribeTwoSections(new TrackBench(54321)));
    }

    [Fact]
    public void A_track_in_mid_run_starts_where_the_runner_has_got_to_and_is_ready_within_a_second()
    {
        m_bench.Generate();
        m_bench.Visit(800);
        SetGameTime(60);
        Track.BuildAtOnce = false;
        // Listening starts after the first track is complete, so its events do not appear in the
        // list.
        List<string> heard = Listen();

        EventDispatch.GenerateEvent("RequestNewTrackMidGame", new TrackGenerator.MidGameNewTrackRequest(66, SpringTV.Type.ChangeZone, 2, default));
        Assert.True(Track.Visitor!.CanUpdate, "work began inside the event");
        Assert.InRange(m_bench.AwaitTrack(), 10, 60);

        TrackSegment air = Track.Segments[0];
        // The first segment is the air under the leap: it starts at the visitor's 800, has the
        // requested length of 66 and belongs to no zone. Segments[1] is therefore where the runner
        // lands.
        Assert.Equal((800, 66, LaneSet.None, NoZone), (MathF.Round(air.TrackPosition), air.Length, air.MissingLanes, air.ZoneIndex));
        // Six rows of 5.5. A row is speed / 6, so this section was built for a speed of 33, the
        // one that belongs to 60 seconds of play.
        Assert.Equal(6 * 5.5, air.NextSegment!.Length, Tolerance);
        Assert.Equal(2, Track.CalculateCurrentZoneIndex());
        Assert.Equal(["RequestNewTrackMidGame", "OnTrackGenerationComplete"], heard);
    }

    [Fact]
    public void A_reset_stops_a_build_and_lets_go_whoever_waits_for_it()
    {
        // Spread over frames, the build is still under way after three of them, which gives the
        // reset something to stop.
        Track.BuildAtOnce = false;
        List<string> heard = Listen();
        Routine waiting = Track.StartRoutine(Track.ResetAndGenerate());
        StepFrames(3);
        EventDispatch.GenerateEvent("ResetGameState", GameState.Mode.Menu);
        StepFrames(100);

        // The waiting routine ends although the track is not complete. The hundred frames show
        // that the build does not resume, since no completion event is heard, and the seed has
        // been replaced.
        Assert.False(waiting.IsRunning);
        Assert.False(Track.IsGenerated);
        Assert.NotEqual(12345, Track.m_seed);
        Assert.Equal(["ResetTrackState", "ResetGameState"], heard);
    }

    [Fact]
    public void The_tutorial_track_lays_its_lessons_where_the_prompts_expect_them_and_is_never_recycled()
    {
        // The tutorial has to be enabled before Generate, which then lays the lesson track.
        Assets.Load<SceneObject>("runner/tutorial").Copy().Need<TutorialSystem>().Enable();
        m_bench.Generate();

        AssertNear([202.5f, 287.5f, 372.5f, 467.5f, 565, 762.5f, 787.5f, 812.5f], m_bench.DistancesOf(Hazards));
        AssertNear([977.5f], m_bench.DistancesOf(Kind.Spring));
        Assert.All(m_bench.Placed<Spring>(Kind.Spring), spring => Assert.Equal(SpringTV.Type.Bank, spring.GetSpringType()));

        // Far beyond the first segment, where an ordinary track would drop one segment a frame.
        m_bench.Visit(990);
        StepFrames(5);
        Assert.Equal(0, Track.Segments[0].TrackPosition);
    }

    [Fact]
    public void When_no_boss_comes_the_track_is_an_ordinary_one()
    {
        m_bench.Spring(SpringTV.Type.BossStart, zone: 3, flags: SpringTV.CreateFlags.BossBattle);
        AssertSoundSection();
    }

    [Fact]
    public void Segments_go_one_a_frame_when_they_lie_far_enough_behind_and_give_back_what_stood_on_them()
    {
        m_bench.Generate();
        TrackGameObject hazard = m_bench.Entities(Hazards).Select(entry => (TrackGameObject)entry.Entity).First();
        Spline start = Track.StartSpline!;

        // The start segment ends at 80, and the segment under 155 begins at 155 or before, so at
        // most 75 lie between them. That is less than the 80 a segment must lie behind.
        m_bench.Visit(155);
        StepFrames(5);
        Assert.True(start.Exists);

        float entered = m_bench.Visit(700).Target!.getTrackSegment().TrackPosition;
        int count = Track.Segments.Count;
        StepFrames(2);
        Assert.Equal(count - 2, Track.Segments.Count);

        StepFrames(30);
        // The oldest segment left is the one that contains the point 80 before the visited
        // segment. The distance counts from where that segment begins, not from the tracker.
        Assert.InRange(entered - 80, Track.Segments[0].TrackPosition, Track.Segments[0].EndPosition);
        Assert.False(start.Exists);
        Assert.False(hazard.Object.Active);
        // The hazard is switched off and hangs under its generator again, ready for reuse.
        Assert.NotNull(hazard.Object.Parent!.Get<HazardGenerator>(Reach.Parents));
        Assert.True(Track.Info.All[0].Distance >= Track.Segments[0].TrackPosition);
    }

    [Fact]
    public void A_visit_counts_when_the_runner_lands_in_another_zone()
    {
        m_bench.Generate();
        m_bench.Visit(0);
        EventDispatch.GenerateEvent("OnNewGameStarted");
        // Staying in a zone adds nothing, so the beach counts twice: on the way from 0 to 2 and
        // from 3 to 2. Grass stays at 0, because its one landing comes from grass.
        foreach (int zone in (int[])[0, 2, 2, 3, 2])
        {
            m_bench.Spring(zone: zone);
            // The first segment is the zoneless air of the leap; the second is the landing.
            m_bench.Visit(Track.Segments[1].TrackPosition);
            Loop.Step();
        }
        Assert.Equal(0, PlayerStats.GetStat(PlayerStats.StatNames.GrassVisits_Run));
        Assert.Equal(2, PlayerStats.GetStat(PlayerStats.StatNames.BeachVisits_Run));
    }

    /// <summary>
    /// The softer curve holds up to the third run; from the fourth, the same 1750 gives 2.1 instead
    /// of 1.2.
    /// </summary>
    [Theory]
    [InlineData(3, 1750, 1.2f)]
    [InlineData(3, 20000, 9.5f)]
    [InlineData(4, 1750, 2.1f)]
    [InlineData(4, 20000, 10)]
    public void Difficulty_rises_more_softly_in_the_first_runs(int runs, float distance, float difficulty)
    {
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, runs);
        Assert.Equal(difficulty, Difficulty.GetDifficultyAt(distance), Tolerance);
    }

    [Fact]
    public void Running_along_a_finished_track_and_asking_about_it_allocates_nothing()
    {
        // Made once with room for 256, so that growth of the list does not count as an allocation
        // of the track.
        List<TrackEntity> found = new(256);
        long RunSection()
        {
            m_bench.Generate();
            SplineTracker tracker = m_bench.Visit(0, Game.Track.Lane.Left);
            // Building the section and making the tracker stay outside the measurement. The loop
            // ends when the tracker finds no more road.
            return Heap.BytesOf(() =>
            {
                while (tracker.UpdatePositionByDelta(1.5f))
                {
                    float position = Game.Track.CalculateTrackPositionOfTracker(tracker);
                    tracker.Target!.getTrackSegment().GetDistanceToNextGap(Track.GetLaneOfSpline(tracker.Target), position);
                    Track.GetSplineToSideOf(tracker.Target, tracker.Update(tracker.CurrentSplineTransform), SideDirection.Right);
                    Track.Info.EntitiesInRange(position, position + 100, ref found);
                    Track.Info.IsEntityInRange(Walls, position, position + 20, Game.Track.Lane.Left);
                    Difficulty.GetDifficultyAt(position);
                    Loop.Step();
                }
            });
        }

        // Effects must end to go back to their pool. The looks of enemies are drawn anew each time, so their pools settle later.
        Time.Scale = 1;
        // These passes fill pools and caches; the fourth must then take nothing from the heap.
        for (int i = 0; i < 3; i++)
            RunSection();
        Assert.Equal(0, RunSection());
    }

    /// <summary>
    /// Moves the clock forward to roughly the given time, and cannot turn it back: a time already
    /// passed costs a single step more.
    /// </summary>
    static void SetGameTime(float seconds)
    {
        Time.Scale = 30;
        while (GameState.TimeInGame < seconds - 0.25f)
            Loop.Step();

        // Stopping time takes back the frame's own share of it.
        Loop.Step();
        Time.Scale = 0;
    }

    static void StepFrames(int count)
    {
        for (int i = 0; i < count; i++)
            Loop.Step();
    }

    static List<string> Listen()
    {
        // The list is live: it goes on filling after the return, in the order in which events are
        // raised.
        List<string> heard = [];
        EventDispatch.Raised += (name, _) => heard.Add(name);
        return heard;
    }

    static string[] DescribeTwoSections(TrackBench bench)
    {
        bench.Generate();
        // Must be taken before Spring, which replaces the track it describes.
        string[] first = Describe(bench);
        bench.Spring(SpringTV.Type.SetPiece, zone: 1);
        return [.. first, .. Describe(bench)];
    }

    static string[] Describe(TrackBench bench) =>
    [
        .. bench.Track.Segments.Select(segment => $"{segment.Object.Name} {segment.TrackPosition}"),
        .. bench.Entities(Hazards | Kind.Ring | Kind.Spring).Select(entry => $"{entry.Entity.InstanceKind} {entry.Entity.Lane} {entry.Distance}"),
        .. bench.Placed<Spring>(Kind.Spring).Select(spring => $"{spring.GetSpringType()} {spring.GetDestination()}"),
    ];

    void AssertSoundSection()
    {
        // All distances that depend on speed are given in rows: at speed 30 a row is 5, so the
        // last 45 before the springs are free of hazards and gaps.
        float row = Track.BuiltForSpeed / 6;
        float springs = Assert.Single(m_bench.DistancesOf(Kind.Spring));
        Assert.Equal(Course.Lanes, m_bench.Entities(Kind.Spring).Select(entry => entry.Entity.Lane));
        Spring[] signs = [.. m_bench.Placed<Spring>(Kind.Spring)];
        // The two outer springs must offer different destinations, so that the runner has a
        // choice.
        Assert.NotEqual(signs[0].GetDestination(), signs[2].GetDestination());
        Assert.True(Track.EndPosition - springs >= 60);
        // The 66 is the air that Spring puts in front of a section by default.
        Assert.InRange(springs - Track.Segments[0].TrackPosition, 500, 1350 + 66);
        Assert.DoesNotContain(m_bench.DistancesOf(Hazards), distance => distance > springs - 9 * row);

        TrackSegment[] gaps = [.. Track.Segments.Where(segment => segment.MissingLanes != LaneSet.None)];
        Assert.DoesNotContain(gaps, gap => gap.EndPosition > springs - 9 * row);
        // A gap begins after an end piece or directly after another gap.
        Assert.All(gaps, gap => Assert.True(gap.PreviousSegment!.MissingLanes != LaneSet.None || gap.PreviousSegment.Object.Name.Contains("end")));
        // The floor between two gaps is either an isle of about 8 rows at most or a stretch of 130
        // or more. At speed 30, a floor of 60 would fail.
        Assert.DoesNotContain(gaps.Zip(gaps.Skip(1), (gap, next) => next.TrackPosition - gap.EndPosition), floor => floor > 8.1f * row && floor < 129.9f);
        Assert.All(Track.Segments, segment => Assert.InRange(segment.Transform.Position.Y, -0.1f, 8.1f));
        Assert.All(Track.Segments, segment => Assert.InRange(Maths.Angle(segment.Transform.Forward, Vector3.UnitZ), 0, 60.1f));
    }
}
