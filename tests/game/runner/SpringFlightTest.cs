namespace Farlane.Tests;

public class SpringFlightTest
{
    [Theory]
    [InlineData(3, "SpringGestureSuccess")]
    [InlineData(1, "SpringGestureFailure")]
    [InlineData(0, null)]
    public void However_the_gestures_go_he_glides_evenly_onto_the_start_of_the_next_floor(int rightAnswers, string? verdict)
    {
        var road = new HandLaidRoad(300);
        road.Runner.InternalMotionState.ForceState(road.State!.OnSpring(SpringTV.Type.ChangeZone, 1, SpringTV.CreateFlags.None));
        for (int i = 0; i < rightAnswers; i++)
            road.Strike(KeyFor(NextWanted(road)));
        if (verdict == "SpringGestureFailure")
            road.Strike(KeyFor(NextWanted(road) == CartesianDir.Up ? CartesianDir.Down : CartesianDir.Up));

        road.Game.StepUntil(() => road.Game.Events.Contains("OnSpringDescent"));
        while (road.Runner.IsSpringJumping)
        {
            Vector3 before = road.Position;
            road.Game.Step();
            Assert.InRange(road.Position.Z - before.Z, 0.48f, 0.56f);
            Assert.InRange(road.Position.Y - before.Y, -1.2f, 0);
        }

        Assert.Equal(0, road.Position.Y, 0.001f);
        Assert.Equal(road.Runner.Track.Segments[1].TrackPosition, road.Runner.TrackPosition, 1f);
        Assert.Equal(rightAnswers, road.Game.Events.Count(name => name.StartsWith("OnSingleSpringGestureSuccess")));
        Assert.Equal(verdict, road.Game.Events.SingleOrDefault(name => name.StartsWith("SpringGesture")));
    }

    [Fact]
    public void A_spring_met_in_a_jump_launches_him_even_if_the_dive_onto_it_outruns_the_road()
    {
        var road = new HandLaidRoad(100);
        road.RunTo(88);
        road.Strike(Key.Up);
        road.RunTo(98);
        road.Runner.InternalMotionState.ForceState(road.State!.OnSpring(SpringTV.Type.ChangeZone, 1, SpringTV.CreateFlags.None));
        road.Game.StepUntil(() => road.State is MotionSpringGesturesState || road.Runner.IsDown);
        Assert.False(road.Runner.IsDown);
    }

    [Fact]
    public void The_launch_lets_the_first_banking_be_heard()
    {
        var road = new HandLaidRoad(100);
        road.Runner.InternalMotionState.ForceState(road.State!.OnSpring(SpringTV.Type.ChangeZone, 1, SpringTV.CreateFlags.None));
        road.Game.Step();
        Assert.Equal(["m_springAudioClip", "m_show"], Heard());
    }

    [Fact]
    public void Landing_and_first_steps_sound_like_the_new_ground()
    {
        var road = new HandLaidRoad(100);

        // At this rate the glide ends just before the floor begins.
        road.Game.Clock.Step = 1 / 120d;
        road.Runner.InternalMotionState.ForceState(road.State!.OnSpring(SpringTV.Type.ChangeZone, 1, SpringTV.CreateFlags.None));
        road.Game.StepUntil(() => road.Game.Events.Contains("OnSpringEnd"), seconds: 60);
        HashSet<string?> heard = [];
        for (int i = 0; i < 60; i++, road.Game.Step())
            heard.UnionWith(Heard());
        Assert.Contains("m_diveSlamAudioClipStone", heard);
        Assert.Contains(heard, clip => clip?.Contains("Stone") == true && clip != "m_diveSlamAudioClipStone");
    }

    static IEnumerable<string?> Heard()
        => Audio.Instance.Object.GetAll<AudioSource>(Reach.AllChildren).ToArray().Where(source => source.IsPlaying).Select(source => source.Clip?.Name);

    static CartesianDir NextWanted(HandLaidRoad road)
    {
        road.Game.StepUntil(() => road.State is MotionSpringGesturesState { Wanted: not CartesianDir.None });
        return ((MotionSpringGesturesState)road.State!).Wanted;
    }

    static Key KeyFor(CartesianDir direction) => Enum.Parse<Key>(direction.ToString());
}
