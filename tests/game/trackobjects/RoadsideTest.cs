using static Farlane.Game.TrackEntity;
using static Farlane.Tests.TrackBench;

namespace Farlane.Tests;

public class RoadsideTest
{
    readonly TrackBench m_bench = new();
    readonly MiscGenerator m_generator = Scenes.Find<MiscGenerator>()!;

    [Fact]
    public void A_spring_that_led_to_a_boss_comes_back_from_the_pool_as_new()
    {
        Spring toBoss = PlaceSpring(SpringTV.Type.BossStart, SpringTV.CreateFlags.BossBattle, new Random(1));
        Assert.Equal(SpringTV.CreateFlags.BossBattle, toBoss.GetCreateFlags());
        toBoss.OnCollision();
        Assert.False(toBoss.Need<Collider>(Reach.Children).Enabled);
        Time.Scale = 1;
        Loop.Step();
        Assert.True(SizeOfSign(toBoss) < 1);

        m_generator.DespawnEverything();
        Spring again = PlaceSpring(SpringTV.Type.Bank, SpringTV.CreateFlags.BossBattle, new Random(1));
        Assert.Same(toBoss, again);
        Assert.Equal(SpringTV.CreateFlags.None, again.GetCreateFlags());
        Assert.True(again.Need<Collider>(Reach.Children).Enabled);
        Assert.Equal(1, SizeOfSign(again));
    }

    [Fact]
    public void A_random_spring_stays_one_time_in_twenty_and_never_leads_to_the_zone_of_a_boss()
    {
        var rng = new Random(1);
        List<int> zones = [];
        for (int i = 0; i < 300; i++)
        {
            Spring spring = PlaceSpring(SpringTV.Type.Random, default, rng);
            Assert.Equal(SpringTV.Type.ChangeZone, spring.GetSpringType());
            zones.Add(spring.GetDestination());
            m_generator.DespawnEverything();
        }
        Assert.Equal([0, 1, 2, 5], zones.Distinct().Order());
        Assert.InRange(zones.Count(zone => zone == 0), 5, 28);
    }

    [Fact]
    public void A_recycled_segment_returns_springs_and_their_signs()
    {
        m_bench.Generate();
        m_bench.Track.Clear();
        Assert.Empty(m_generator.ActiveSpawnables);
        Assert.Empty(m_generator.Pool!.Spawned);
    }

    [Fact]
    public void A_distance_sign_stands_on_the_right_shoulder_also_in_a_mirrored_template()
    {
        m_bench.LayTemplate(GameplayTemplateDatabase.Instance["easy_dodge_01"].Mirrored(), start: 10_000);
        DistanceTV sign = m_bench.Placed<DistanceTV>(Kind.DistanceTV)[0];
        TextMesh number = sign.Need<TextMesh>(Reach.Children);

        AssertNear(new Vector3(6, 0, 52.5f), sign.Transform.Position);
        AssertNear(Vector3.UnitZ, number.Transform.Forward);
        Assert.Equal(("10052 M", 0.45f), (number.Content, number.Height));
    }

    static float SizeOfSign(Spring spring) => spring.Object.Find("SpringTV/Mast/Sign")!.Transform.LocalScale.X;

    Spring PlaceSpring(SpringTV.Type type, SpringTV.CreateFlags flags, Random rng)
    {
        Spline lane = m_bench.Track.StartSpline ?? m_bench.LayStraight(40).MiddleSpline;
        Spring spring = m_generator.GenerateSpawnable<Spring>(lane.GetTransform(20), m_bench.Track, lane)!;
        m_generator.GenerateSpawnable<SpringTV>(lane.GetTransform(20), m_bench.Track, lane)!.PlaceOnSpring(spring, rng, type, 0, flags);
        return spring;
    }
}
