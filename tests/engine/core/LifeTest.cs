using System.Collections;

namespace Farlane.Tests;

/// <summary>What the engine promises about the life of objects, their steps and their routines.</summary>
public class LifeTest
{
    readonly List<string> m_told = [];
    readonly List<LogLine> m_log = [];

    public LifeTest() => Start();

    [Fact]
    public void An_object_made_by_code_lives_at_once_and_starts_only_once()
    {
        SceneObject a = Make("a").Object;
        Assert.Equal("a.wake a.on", Told());
        Loop.Step();
        Assert.Equal("a.start a.step a.late", Told());
        a.Active = false;
        a.Active = true;
        Loop.Step();
        Assert.Equal("a.off a.on a.step a.late", Told());
    }

    [Fact]
    public void A_branch_wakes_whole_before_any_of_it_is_enabled_and_goes_with_its_parent()
    {
        var parent = new SceneObject("Parent") { Active = false };
        Teller stays = Make("a", parent), leaves = Make("b", parent);
        Assert.Equal("", Told());
        parent.Active = true;
        Assert.Equal("a.wake b.wake a.on b.on", Told());
        leaves.Object.MoveTo(null);
        parent.Destroy();
        Assert.Equal("a.off a.gone", Told());
        Assert.Equal((false, true), (stays.Exists, leaves.Exists));
    }

    [Fact]
    public void A_disabled_component_hears_messages_but_takes_no_steps()
    {
        Teller a = Make("a");
        a.Enabled = false;
        Told();
        a.Object.Send("Hear", 7);
        Loop.Step();
        Assert.Equal("a.heard7", Told());
    }

    [Fact]
    public void What_a_step_makes_is_placed_by_its_late_step_before_it_is_drawn()
    {
        Teller? made = null;
        Do(() => made ??= Make("b"));
        Loop.Step();
        Assert.Equal("b.wake b.on b.start b.late", Told());
        Loop.Step();
        Assert.Equal("b.step b.late", Told());
    }

    [Fact]
    public void What_physics_brings_to_life_starts_before_its_first_step()
    {
        new SceneObject("Pusher").Add<Pusher>().Action = () => Make("p");
        Loop.Step();
        Assert.Equal("p.wake p.on p.start p.step p.late", Told());
    }

    [Fact]
    public void Who_is_switched_off_before_his_turn_takes_no_step()
    {
        Teller? victim = null;
        Do(() => victim!.Object.Active = false);
        victim = Make("v");
        Told();
        Loop.Step();
        Assert.Equal("v.start v.off", Told());
    }

    [Fact]
    public void The_frame_order_goes_before_the_order_of_making()
    {
        Start(typeof(Doer), typeof(Component));
        Make("a");
        Do(() => m_told.Add("first"));
        Told();
        Loop.Step();
        Assert.Equal("a.start first a.step a.late", Told());
    }

    [Fact]
    public void A_fault_is_logged_once_and_stops_nobody_else()
    {
        Do(() => throw new InvalidOperationException("broken"));
        Make("z");
        Loop.Step();
        Told();
        Loop.Step();
        Assert.Equal("z.step z.late", Told());
        Assert.Contains("broken", Assert.Single(m_log).Text);
    }

    [Fact]
    public void A_routine_goes_a_part_a_frame_rests_with_game_time_and_ends_with_its_object()
    {
        Doer host = Do(() => { });
        Routine routine = host.StartRoutine(Count());
        Assert.Equal("0", Told());
        Loop.Step();
        Assert.Equal("1", Told());
        Time.Scale = 0;
        Step(100);
        Assert.Equal("", Told());
        (Time.Scale, host.Enabled) = (1, false);
        Step(6);
        Assert.Equal("2 inner 3", Told());
        host.Object.Active = false;
        Step(2);
        Assert.Equal(("", false), (Told(), routine.IsRunning));
    }

    [Fact]
    public void What_comes_round_moves_evenly_in_a_game_left_open_for_days()
    {
        Time.Scale = 5e7f;
        Step(2);
        Time.Scale = 1;
        float before = Time.Phase(.1f);
        Loop.Step();
        Assert.Equal(.1f * MathF.Tau / 60, Time.Phase(.1f) - before, 1e-5f);
    }

    [Fact]
    public void Who_is_destroyed_takes_no_siblings_place_then_or_later()
    {
        var parent = new SceneObject("Parent");
        SceneObject first = new("First", parent), second = new("Second", parent), third = new("Third", parent);
        first.Add<Riser>();
        first.Destroy();
        first.Place = 1;
        Assert.Equal([second, third], parent.Children);
        Assert.Equal((0, 1), (second.Place, third.Place));
    }

    [Fact]
    public void A_reset_leaves_nothing_of_the_last_game()
    {
        Teller a = Make("a");
        Time.Scale = .5f;
        Step(3);
        Loop.Post(() => m_told.Add("late post"));
        Start();
        Loop.Step();
        Assert.Equal((false, 1, 1f, 0), (a.Exists, Time.FrameNumber, Time.Scale, Scenes.Roots.Count));
        Assert.DoesNotContain("late post", m_told);
    }

    [Fact]
    public void Steps_messages_and_pools_allocate_nothing()
    {
        var pool = new SceneObject("Pool").Add<ObjectPool>();
        var template = new SceneObject("Template") { Active = false };
        template.Add<Listener>();
        pool.Add(template, preload: 1);
        Do(() =>
        {
            SceneObject spawned = pool.Spawn(template, Vector3.Zero, Quaternion.Identity);
            spawned.Send("Hear", 1);
            pool.Despawn(spawned);
        });
        Step(10);
        Assert.Equal(0, Heap.BytesOf(() => Step(100)));
        Assert.Empty(m_log);
    }

    static void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            Loop.Step();
    }

    static Doer Do(Action action)
    {
        Doer doer = new SceneObject("Doer").Add<Doer>();
        doer.Action = action;
        return doer;
    }

    void Start(params Type[] order) => Loop.Start(new Setup { Game = typeof(FarlaneGame).Assembly, FrameOrder = order, Doors = new Doors { Log = m_log.Add } });

    Teller Make(string name, SceneObject? parent = null)
    {
        var made = new SceneObject(name, parent) { Active = false };
        Teller teller = made.Add<Teller>();
        teller.Told = m_told;
        made.Active = true;
        return teller;
    }

    /// <summary>All since the last question.</summary>
    string Told()
    {
        string told = string.Join(" ", m_told);
        m_told.Clear();
        return told;
    }

    IEnumerator Count()
    {
        try
        {
            m_told.Add("0");
            yield return null;
            m_told.Add("1");
            yield return Wait.Seconds(.04f);
            m_told.Add("2");
            yield return Inner();
            m_told.Add("3");
            yield return Wait.Seconds(99);
        }
        finally
        {
            m_told.Add("finally");
        }
    }

    IEnumerator Inner()
    {
        yield return Wait.Frames(2);
        m_told.Add("inner");
    }

    sealed class Teller : Component
    {
        public List<string> Told { get; set; } = [];

        protected override void Wake() => Tell("wake");
        protected override void OnEnabled() => Tell("on");
        protected override void Start() => Tell("start");
        protected override void Step() => Tell("step");
        protected override void LateStep() => Tell("late");
        protected override void OnDisabled() => Tell("off");
        protected override void OnDestroyed() => Tell("gone");

        void Hear(int number) => Tell($"heard{number}");

        void Tell(string what) => Told.Add($"{Object.Name}.{what}");
    }

    sealed class Doer : Component
    {
        public Action? Action { get; set; }

        protected override void Step() => Action?.Invoke();
    }

    sealed class Riser : Component
    {
        protected override void OnDestroyed() => Object.Place = 1;
    }

    sealed class Pusher : Component
    {
        public Action? Action { get; set; }

        protected override void PhysicsStep() => Action?.Invoke();
    }

    sealed class Listener : Component
    {
        int m_heard;

        void Hear(int number) => m_heard += number;
    }
}
