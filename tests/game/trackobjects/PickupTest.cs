using static Farlane.Game.TrackEntity;

namespace Farlane.Tests;

public class PickupTest
{
    static PowerupGenerator Generator => Scenes.Find<PowerupGenerator>()!;

    [Fact]
    public void The_runner_takes_a_capsule_once_and_it_is_whole_again_when_placed_anew()
    {
        BootedGame game = BootedGame.InRun();
        game.StepUntil(() => Kestro.Tracker!.CurrentSpline is not null);
        Capsule capsule = PlaceAhead<Capsule>(10);
        capsule.PowerupType = Kind.ShieldPowerup;
        game.Pass(1.5);

        Assert.Equal(1, PlayerStats.GetStat(PlayerStats.StatNames.PowerupsPicked_Run));
        Assert.False(capsule.Need<Renderer>(Reach.Children).Enabled);
        capsule.RequestDestruction();
        Assert.Same(capsule, PlaceAhead<Capsule>(10));
        Assert.True(capsule.Need<Renderer>(Reach.Children).Enabled && capsule.Need<Collider>().Enabled);
    }

    [Fact]
    public void A_magnet_draws_a_star_ring_from_another_lane_and_the_pooled_ring_forgets_it()
    {
        BootedGame game = BootedGame.InRun();
        game.StepUntil(() => Kestro.Tracker!.CurrentSpline is not null);
        VKR star = PlaceAhead<VKR>(15, Track.Lane.Left);
        MagnetMonitor.Instance.Activate();
        game.Pass(1);
        Assert.Single(game.Events, "OnStarRingsAwarded");

        star.RequestDestruction();
        Assert.Same(star, PlaceAhead<VKR>(55, Track.Lane.Left));
        game.Pass(0.8);
        Assert.Single(game.Events, "OnStarRingsAwarded");
    }

    [Fact]
    public void One_star_ring_a_day_also_over_a_restart_and_only_the_servers_clock_begins_a_new_day()
    {
        BootedGame game = BootedGame.WithServices("fault api:/config/* http 404");
        Assert.False(VKRGenerator.CanSpawnVKR(499));
        EventDispatch.GenerateEvent("ResetTrackState");
        Assert.True(VKRGenerator.CanSpawnVKR(2500));
        VKRGenerator.VKRSpawned(2500);
        Assert.False(VKRGenerator.CanSpawnVKR(9000));
        VKRGenerator.VKRCollected();

        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        game.Restart();
        Assert.Equal("1/5/2026 12:00:00 AM", PropertyStore.characterSave.vkrGenerator!.today);
        foreach (bool isTrusted in new[] { false, true })
        {
            game.SkipTime("1d");
            if (!isTrusted)
                API.Instance.Disconnect();
            EventDispatch.GenerateEvent("ResetTrackState");
            Assert.Equal(isTrusted, VKRGenerator.CanSpawnVKR(9000));
        }
    }

    /// <summary>The road has room for one only here and there, so each road places it a little beyond where it is due.</summary>
    [Fact]
    public void A_star_ring_that_short_runs_never_reach_stays_due_where_it_was()
    {
        BootedGame game = BootedGame.WithServices("fault api:/config/* http 404");
        EventDispatch.GenerateEvent("ResetTrackState");
        int due = FirstDue();
        for (int run = 0; run < 3; run++)
        {
            VKRGenerator.VKRSpawned(due + 300);
            EventDispatch.GenerateEvent("ResetTrackState");
            Assert.Equal(due, FirstDue());
        }
        VKRGenerator.VKRSpawned(due + 300);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        game.Restart();
        EventDispatch.GenerateEvent("ResetTrackState");
        Assert.Equal(due, FirstDue());

        // Once taken it is had, also when he falls right before its place.
        VKRGenerator.VKRSpawned(due + 300);
        VKRGenerator.VKRCollected();
        game.SkipTime("1d");
        EventDispatch.GenerateEvent("ResetTrackState");
        Assert.InRange(FirstDue(), due + 800, due + 1800);

        // A road without room for it leads past the place where the one before had it.
        due = FirstDue();
        VKRGenerator.VKRSpawned(due + 300);
        EventDispatch.GenerateEvent("ResetTrackState");
        EventDispatch.GenerateEvent("ABTestingReady");
        EventDispatch.GenerateEvent("RequestNewTrackMidGame", new TrackGenerator.MidGameNewTrackRequest());
        Assert.Equal(due, FirstDue());
        PlayerStats.IncreaseDistance(PlayerStats.DistanceNames.DistanceRun_Total, due + 400);
        EventDispatch.GenerateEvent("ABTestingReady");
        EventDispatch.GenerateEvent("ResetTrackState");
        Assert.Equal(0, FirstDue());
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        game.Restart();
        EventDispatch.GenerateEvent("ResetTrackState");
        Assert.Equal(0, FirstDue());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Of_two_star_rings_on_a_road_the_second_stays_due_when_the_first_is_taken_or_missed(bool isTaken)
    {
        BootedGame game = BootedGame.WithServices();
        game.Pass(5);
        EventDispatch.GenerateEvent("ResetTrackState");
        int first = FirstDue() + 50;
        VKRGenerator.VKRSpawned(first);
        int second = FirstDue();
        VKRGenerator.VKRSpawned(second + 50);
        PlayerStats.IncreaseDistance(PlayerStats.DistanceNames.DistanceRun_Total, isTaken ? first - 1 : first + 100);
        if (isTaken)
            VKRGenerator.VKRCollected();
        EventDispatch.GenerateEvent("ResetTrackState");
        Assert.Equal(second, (int)PlayerStats.GetDistance(PlayerStats.DistanceNames.DistanceRun_Total) + FirstDue());
    }

    static int FirstDue() => Enumerable.Range(0, 5000).First(distance => VKRGenerator.CanSpawnVKR(distance));

    [Fact]
    public void A_day_that_was_dated_by_a_clock_a_month_ahead_holds_back_the_star_ring_until_tomorrow_only()
    {
        BootedGame game = BootedGame.WithServices("fault api:/config/* http 404");
        game.SkipTime("30d");
        EventDispatch.GenerateEvent("ResetTrackState");
        VKRGenerator.VKRCollected();

        game.Service("clock.offset -30d");
        game.SkipTime("0d");
        foreach (bool isTomorrow in new[] { false, true })
        {
            EventDispatch.GenerateEvent("ResetTrackState");
            Assert.Equal(isTomorrow, VKRGenerator.CanSpawnVKR(9000));
            game.SkipTime("1d");
        }
    }

    [Theory]
    [InlineData("harvest", false, 3)]
    [InlineData("harvest", true, 0)]
    [InlineData("another", false, 0)]
    public void Tokens_of_the_running_event_are_spaced_and_end_at_its_goal(string running, bool needsTicket, int placed)
    {
        var bench = new TrackBench();
        SceneObject token = Assets.Load<SceneObject>("pickups/token");
        token.Need<EventCollectable>().SetEventName("harvest");
        Generator.AddToSpawnPool(token.Transform);
        var liveEvent = new FestiveEvent
        {
            m_sEventName = running,
            m_eventAccessType = needsTicket ? FestiveEvent.EventAccess.Ticket : FestiveEvent.EventAccess.Open,
            m_iCollectibleAmountRequired = 3,
            m_iCollectable_MinSpawnSpacing = 50,
            m_iCollectable_MaxSpawnSpacing = 51,
            m_bCollectiblesAddedToTrackGeneration = true,
        };
        new SceneObject("Events").Add<EventTicketController>().Object.Add<FestiveEventManager>().SetFestiveEvent(liveEvent);
        EventProgress.ActivateEvent(liveEvent);

        var row = new TemplateRow { Middle = new(Kind.EventCollectable) };
        bench.LayTemplate(new GameplayTemplate("tokens") { Rows = [.. Enumerable.Repeat(row, 60)] }, start: 600);
        TrackBench.AssertNear(new[] { 602.5f, 652.5f, 702.5f }.Take(placed), bench.DistancesOf(Kind.EventCollectable));
    }

    [Theory]
    [InlineData("wockle_content_set", 1, 0.2f, true)]
    [InlineData("any_other", 0, 1, false)]
    public void Zestules_drop_for_Wockles_only(string contentSet, float fill, float separation, bool drops)
    {
        BootedGame game = BootedGame.InMenu();
        Generator.StartRoutine(ContentRequirements.Instance.LoadContentSet(contentSet));
        game.StepUntil(() => ContentRequirements.Instance.IsDone);
        WockleParameters wockle = WockleParameters.Instance;

        Assert.Equal((fill, separation), (wockle.GetDashFillAmount(), wockle.GetBaseSeparationMultiplier()));
        Assert.Equal(drops, Enumerable.Range(0, 50).Any(_ => wockle.ShouldDropZestule()));
    }

    static T PlaceAhead<T>(float distance, Track.Lane lane = Track.Lane.Middle)
        where T : Pickup
    {
        float position = Kestro.Tracker!.TrackPosition + distance;
        TrackSegment segment = TrackGenerator.Instance.GetSegmentAt(position)!;
        return Generator.GenerateSpawnable<T>(segment.GetLaneTransform(lane, position - segment.TrackPosition), TrackGenerator.Instance, segment.GetSpline(lane))!;
    }
}
