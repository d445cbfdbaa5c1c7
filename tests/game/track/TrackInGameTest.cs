/*
 * Runs the booted game, menu included, to see how the track behaves beside the other systems.
 * BootedGame steps the frames and records the events, and Road is read afterwards for segments and
 * entities.
 */
namespace Farlane.Tests;

public class TrackInGameTest
{
    static TrackGenerator Road => TrackGenerator.Instance;

    [Fact]
    public void Something_spans_the_road_every_few_seconds_but_never_where_the_runner_comes_down_from_a_leap()
    {
        BootedGame.InMenu();
        IEnumerable<TrackSegment> road = TrackGenerator.Instance.Segments;
        TrackSegment[] spanned = [.. road.Where(segment => segment.Get<TrackSegmentScenicLayer>()?.ScenicInstance is not null)];

        Assert.InRange(spanned.Length, 5, 12);
        // A segment without a predecessor passes, because null does not equal LaneSet.All.
        Assert.DoesNotContain(spanned, segment => segment.PreviousSegment?.MissingLanes == LaneSet.All);
    }

    [Fact]
    public void The_boot_builds_one_full_section_although_the_finished_tutorial_asks_for_another()
    {
        BootedGame game = BootedGame.InMenu();
        // The extra second gives a second build time to show itself, as it would add its events to
        // the list below.
        game.Pass(1);

        Assert.Equal(["ResetTrackState", "OnTrackGenerationComplete"], game.Events.Where(name => name is "ResetTrackState" or "OnTrackGenerationComplete"));
        foreach (TrackEntity.Kind kinds in new[] { TrackEntity.Hazards, TrackEntity.Kind.Ring, TrackEntity.Kind.Spring })
            Assert.Contains(Road.Info.All, entry => (entry.Entity.InstanceKind & kinds) != 0 && entry.Entity.IsValid);
    }

    [Fact]
    public void The_end_of_the_tutorial_renews_the_track_in_the_menu_but_not_under_a_run()
    {
        BootedGame game = BootedGame.InMenu();
        Spline old = Road.StartSpline!;
        EventDispatch.GenerateEvent("OnFTUEStatusUpdate", true);
        Assert.False(Road.IsGenerated);
        game.StepUntil(() => Road.IsGenerated);
        Assert.False(old.Exists);

        // The same event is raised again once the run is prepared. Now the old spline must
        // survive, which shows that no rebuild took place.
        MenuTriggers.Instance.Trigger_StartGame();
        game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        Spline underRun = Road.StartSpline!;
        EventDispatch.GenerateEvent("OnFTUEStatusUpdate", true);
        game.Pass(0.5);
        Assert.True(underRun.Exists && Road.IsGenerated);
    }
}
