namespace Farlane.Tests;

public class ClipTest
{
    readonly SceneObject m_body;
    readonly Transform m_arm, m_leg;

    public ClipTest()
    {
        Loop.Start(new Setup { Game = typeof(ClipTest).Assembly, Doors = new Doors { Clock = new SteppedClock(.1), Log = line => Assert.Fail(line.Text) } });
        m_body = new SceneObject("Body");
        m_arm = new SceneObject("Arm", m_body).Transform;
        m_leg = new SceneObject("Leg", m_body).Transform;
        m_arm.LocalPosition = Vector3.UnitY;
    }

    [Theory]
    [InlineData(Clip.Wrap.Loop, 1, 13, 3)]
    [InlineData(Clip.Wrap.Loop, -1, 13, 7)]
    [InlineData(Clip.Wrap.Hold, 1, 13, 10)]
    [InlineData(Clip.Wrap.Once, 3, 13, 10)]
    public void A_clip_moves_its_parts_from_their_rest_and_leaves_them_at_its_end(Clip.Wrap outside, float speed, int frames, float x)
    {
        ClipPlayer player = Player(Slide("swing", "Arm", 0, 10));
        (player["swing"]!.Outside, player["swing"]!.Speed) = (outside, speed);
        player.Play("swing");
        Step(frames);
        Assert.Equal(x, m_arm.LocalPosition.X, .001f);
        Assert.Equal(1, m_arm.LocalPosition.Y);
        Assert.Equal(outside != Clip.Wrap.Once, player.IsPlaying);
    }

    [Theory]
    [InlineData(0, .1f, .3f, 7)]
    [InlineData(2, 1, .25f, 5)]
    [InlineData(2, 1, 1, 8)]
    public void Clips_of_a_layer_share_the_pose_and_higher_layers_cover_it(int layer, float low, float high, float x)
    {
        ClipPlayer player = Player(Slide("low", "Arm", 4, 4), Slide("high", "Arm", 8, 8), Slide("unused", "Leg", 1, 1));
        player["high"]!.Layer = layer;
        player.Blend("low", low, 0);
        player.Blend("high", high, 0);
        player.Sample();
        Assert.Equal(x, m_arm.LocalPosition.X, .001f);
        Assert.Equal(0, m_leg.LocalPosition.X);
    }

    [Fact]
    public void A_fade_that_is_over_does_not_end_a_clip_that_code_starts_later()
    {
        ClipPlayer player = Player(Slide("a", "Arm", 1, 1), Slide("b", "Leg", 1, 1));
        player.Fade("a", .2f);
        (player["b"]!.IsPlaying, player["b"]!.Weight) = (true, 1);
        Step(4);
        Assert.Equal(1, player["b"]!.Weight);
    }

    [Fact]
    public void A_cut_is_softened_when_asked_for()
    {
        ClipPlayer player = Player(Slide("a", "Arm", 0, 0), Slide("b", "Arm", 8, 8));
        player.SoftensCuts = .2f;
        player.Play("a");
        Step(1);
        player.Play("b");
        Step(1);
        Assert.InRange(m_arm.LocalPosition.X, 1, 7);
        Step(2);
        Assert.Equal(8, m_arm.LocalPosition.X);
    }

    [Fact]
    public void Events_come_once_a_round_also_over_the_end_of_a_loop()
    {
        Listener listener = m_body.Add<Listener>();
        Player(new Clip { Name = "steps", Length = .25f, Outside = Clip.Wrap.Loop, Events = [new(0, "Hear", "left"), new(.24f, "Hear", "right")] }).Play("steps");
        Step(6);
        Assert.Equal(["left", "right", "left", "right", "left"], listener.Heard);
    }

    [Fact]
    public void An_animator_fades_from_state_to_state_and_lets_go_of_what_the_new_one_does_not_move()
    {
        m_body.Active = false;
        Animator animator = m_body.Add<Animator>();
        animator.States = [new() { Name = "Wave", Clip = Slide("wave", "Arm", 4, 4) }, new() { Name = "Kick", Clip = Slide("kick", "Leg", 4, 4) }];
        animator.Changes = [new() { To = "Kick", When = "Go", Fade = .2f }];
        m_body.Active = true;
        Assert.Equal(4, m_arm.LocalPosition.X);
        animator.Trigger("Go");
        Step(2);
        Assert.InRange(m_arm.LocalPosition.X, .5f, 3.5f);
        Step(2);
        Assert.Equal((0, 4), (m_arm.LocalPosition.X, m_leg.LocalPosition.X));
    }

    [Fact]
    public void Animators_that_scatter_their_loops_do_not_move_as_one()
    {
        m_body.Active = false;
        Animator animator = m_body.Add<Animator>();
        animator.ScattersLoops = true;
        animator.States = [new() { Name = "Idle", Clip = Slide("idle", "Arm", 0, 10) }];
        animator.Changes = [new() { To = "Idle", When = "Again" }];
        m_body.Active = true;
        float first = animator.Share;
        animator.Trigger("Again");
        Step(1);
        Assert.InRange(Math.Abs(animator.Share - first), .2f, .8f);
    }

    [Fact]
    public void A_loop_moves_on_in_a_game_that_is_left_open_for_days()
    {
        const float Days = 1e7f;
        ClipPlayer player = Player(Slide("swing", "Arm", 0, 10));
        player.Play("swing");
        var leg = new SceneObject("Hip", m_body);
        var foot = new SceneObject("Foot", leg).Transform;
        leg.Active = false;
        Animator animator = leg.Add<Animator>();
        animator.States = [new() { Clip = Slide("kick", "Foot", 0, 10) }];
        leg.Active = true;
        player["swing"]!.Speed = animator.Speed = Days;
        Step(1);
        player["swing"]!.Speed = animator.Speed = 1;
        (float arm, float kick) = (m_arm.LocalPosition.X, foot.LocalPosition.X);
        Step(1);
        Assert.Equal((1, 1), (MathF.Round(m_arm.LocalPosition.X - arm, 2), MathF.Round(foot.LocalPosition.X - kick, 2)));
    }

    [Fact]
    public void Blending_allocates_nothing()
    {
        ClipPlayer player = Player(Slide("a", "Arm", 0, 1), Slide("b", "Leg", 0, 1));
        player.SoftensCuts = .1f;
        player.Play("a");
        Step(3);
        Assert.Equal(0, Heap.BytesOf(() =>
        {
            player.Fade("b", .5f);
            Step(20);
        }));
    }

    ClipPlayer Player(params List<Clip> clips)
    {
        ClipPlayer player = m_body.Add<ClipPlayer>();
        player.Clips = clips;
        return player;
    }

    static Clip Slide(string name, string part, float from, float to)
        => new() { Name = name, Outside = Clip.Wrap.Loop, Tracks = [new(part, [], [new(from, 0, 0), new(to, 0, 0)], [])] };

    static void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            Loop.Step();
    }

    sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        void Hear(string foot) => Heard.Add(foot);
    }
}
