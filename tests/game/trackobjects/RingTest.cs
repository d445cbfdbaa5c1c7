namespace Farlane.Tests;

public class RingTest
{
    readonly BootedGame m_game = BootedGame.InRun();

    static KestroSplineTracker Runner => Kestro.Tracker!;
    static RingGenerator Pool => Scenes.Find<RingGenerator>()!;
    static int LostRings => Pool.GetSequences().ToArray().Where(sequence => sequence.Reserved).Sum(sequence => sequence.Length);

    [Theory]
    [InlineData(Track.Lane.Middle, .8f, 5, "OnRingStreakCompleted")]
    [InlineData(Track.Lane.Middle, 2.1f, 0, "OnRingStreakMissed")]
    [InlineData(Track.Lane.Left, .8f, 0, "OnRingStreakMissed")]
    public void A_streak_is_taken_in_the_own_lane_and_height_and_is_told_once(Track.Lane lane, float height, int held, string told)
    {
        Hang(lane, height);
        m_game.Pass(2);
        Assert.Equal(held, RingStorage.HeldRings);
        Assert.Equal([told], m_game.Events.Where(name => name.StartsWith("OnRingStreak")));
    }

    [Fact]
    public void A_magnet_brings_in_the_rings_of_other_lanes()
    {
        Hang(Track.Lane.Left, 3);
        MagnetMonitor.Instance.Activate();
        m_game.Pass(2);
        Assert.Equal(5, RingStorage.HeldRings);
    }

    [Fact]
    public void Each_spring_pays_more_and_only_banked_rings_come_home()
    {
        for (int spring = 0; spring < 3; spring++)
        {
            RingStorage.HeldRings = 10;
            EventDispatch.GenerateEvent("OnRingBankRequest");
        }
        RingStorage.HeldRings = 50;
        GameState.RequestGameOver(bAllowRespawn: false);
        m_game.Restart();
        Assert.Equal(10 + 20 + 30, RingStorage.TotalBankedRings);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(7, 7)]
    [InlineData(50, 20)]
    public void A_hit_scatters_the_held_rings_over_the_road_for_a_while(int held, int flying)
    {
        m_game.Pass(.1);
        RingStorage.HeldRings = held;
        EventDispatch.GenerateEvent("OnRingExplosion");
        m_game.Pass(1);
        Assert.Equal((0, flying), (RingStorage.HeldRings, LostRings));
        Assert.All(Pool.GetSequences()[^3].Rings.ToArray().Where(ring => MathF.Abs(ring.Position.X) < 4), ring => Assert.InRange(ring.Position.Y, 0, 3));
        m_game.Pass(2.1);
        Assert.Equal((0, 0), (RingStorage.HeldRings, LostRings));
    }

    [Fact]
    public void A_sequence_is_not_handed_out_before_its_last_ring_was_shown_and_then_as_new()
    {
        RingSequence taken = Pool.GetFreeSequence()!;
        taken.RegisterCollection(taken.AddRing(Vector3.Zero, Vector3.Zero, Vector3.UnitY, Runner.Object, 1, 0).Ring!);
        Assert.NotSame(taken, Pool.GetFreeSequence());
        m_game.Step();
        Assert.Equal((taken, 0), (Pool.GetFreeSequence(), taken.Length));
    }

    /// <summary>Five rings on the empty first stretch, from 5 ahead of the start.</summary>
    static void Hang(Track.Lane lane, float height)
    {
        RingSequence sequence = Pool.GetFreeSequence()!;
        Spline road = Runner.Track.StartSpline!;
        for (int ahead = 5; ahead < 15; ahead += 2)
        {
            var floor = new Vector3(3 * (lane - Track.Lane.Middle), 0, ahead);
            RingID id = sequence.AddRing(floor + Vector3.UnitY * height, floor, Vector3.UnitY, road.Object, 1, ahead);
            Runner.Track.Info.Register(new TrackRing(id, TrackEntity.Kind.Ring, lane), ahead);
        }
        sequence.OnFinishedAddingRings();
    }
}
