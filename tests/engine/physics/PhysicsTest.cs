namespace Farlane.Tests;

public class PhysicsTest
{
    readonly List<string> m_heard = [];

    SceneObject m_runner = null!;
    Collider m_upright = null!, m_ball = null!;
    Listener m_listener = null!;

    public PhysicsTest() => Begin(60);

    [Theory]
    [InlineData(30, 144)]
    [InlineData(90, 20)]
    [InlineData(120, 20)]
    public void A_thin_turned_wall_is_met_once_at_any_speed(float speed, int framesPerSecond)
    {
        Begin(framesPerSecond);
        Box("Wall", new(0, 1, 20), new(4, 2, .05f)).Transform.Angles = new(0, 45, 0);
        Box("Beside", new(2, 1, 10), new(4, 2, .05f)).Transform.Angles = new(0, 80, 0);
        while (m_runner.Transform.Position.Z < 40)
            Run(speed / framesPerSecond);
        Assert.Equal(["begin Wall", "end Wall"], m_heard.Where(line => !line.StartsWith("stay")));
        Assert.Equal(.283f, m_listener.First.Point.X, .01f);
        Assert.Equal(19.68f, m_listener.First.Point.Z, .01f);
        Assert.Equal(-.707f, m_listener.First.Normal.Z, .01f);
    }

    [Fact]
    public void Ends_come_first_then_stays_then_begins_in_the_order_of_the_way()
    {
        Box("Far", new(0, 1, 8), Vector3.One);
        Box("Near", new(0, 1, 4), Vector3.One);
        Box("Long", new(0, 1, 0), new(1, 1, 50));
        Box("Left", new(0, 1, 0), Vector3.One);
        Loop.Step();
        m_heard.Clear();
        Run(10);
        Assert.Equal(["end Left", "stay Long", "begin Near", "begin Far"], m_heard);
    }

    [Fact]
    public void A_collider_that_was_off_sweeps_from_where_its_body_stood()
    {
        Box("Gap", new(0, 1, 0), new(3, 2, 30));
        Box("Wall", new(0, .5f, 2), new(3, 1, .1f));
        Loop.Step();
        (m_upright.Enabled, m_ball.Enabled) = (false, true);
        Run(5);
        Assert.Equal(["begin Gap", "end Gap", "begin Gap", "begin Wall"], m_heard);
    }

    [Fact]
    public void What_an_earlier_begin_switches_off_is_never_told()
    {
        Box("Near", new(0, 1, 4), Vector3.One);
        Collider far = Box("Far", new(0, 1, 8), Vector3.One);
        m_listener.WhenBegun = () => far.Object.Destroy();
        Run(10);
        Run(0);
        Assert.Equal(["begin Near", "end Near"], m_heard);
    }

    [Fact]
    public void A_body_that_is_switched_off_and_on_touches_nothing_between_its_places()
    {
        Box("Both", new(0, 1, 0), new(1, 1, 50));
        Box("Between", new(0, 1, 5), Vector3.One);
        Loop.Step();
        m_runner.Transform.Position = new(0, 0, 10);
        m_runner.Need<Body>().Enabled = false;
        m_runner.Need<Body>().Enabled = true;
        Loop.Step();
        Assert.Equal(["begin Both", "end Both", "begin Both"], m_heard);
    }

    [Fact]
    public void Contacts_end_when_the_other_is_carried_away_switched_off_or_ignored()
    {
        var segment = new SceneObject("Segment");
        Box("Carried", Vector3.UnitY, Vector3.One).Object.MoveTo(segment);
        Collider off = Box("Off", Vector3.UnitY, Vector3.One);
        Box("Ignored", Vector3.UnitY, Vector3.One).Object.Layer = 24;
        Loop.Step();
        m_heard.Clear();
        segment.Transform.Position = new(9, 0, 0);
        off.Enabled = false;
        Physics.IgnoreLayers(0, 24);
        Loop.Step();
        Assert.Equal(["end Carried", "end Ignored", "end Off"], m_heard.Order());
    }

    [Fact]
    public void Two_bodies_that_cross_meet_once_and_the_object_with_the_body_hears_it()
    {
        m_upright.Enabled = false;
        new SceneObject("Bumper", m_runner).Add<BoxCollider>().IsTrigger = true;
        Collider crossing = Box("Crossing", new(-5, 0, 5), Vector3.One), late = Box("Late", new(-20, 0, 2), Vector3.One);
        crossing.Object.Add<Body>();
        late.Object.Add<Body>();
        crossing.Transform.Position = new(5, 0, 5);
        late.Transform.Position = new(0, 0, 2);
        Run(10);
        Assert.Equal(["begin Crossing"], m_heard);
    }

    [Theory]
    [InlineData(typeof(SphereCollider), 20)]
    [InlineData(typeof(SphereCollider), 144)]
    [InlineData(typeof(BoxCollider), 60)]
    public void A_thrown_body_bounces_and_comes_to_rest_on_the_floor(Type shape, int framesPerSecond)
    {
        Begin(framesPerSecond);
        Box("Floor", new(20, -.5f, 0), new(10, 1, 100));
        var stone = new SceneObject("Stone") { Transform = { Position = new(20, 5, 0) } };
        stone.Add(shape);
        stone.Add<Listener>().Heard = m_heard;
        Body body = stone.Add<Body>();
        (body.IsKinematic, body.Bounce, body.Velocity) = (false, .5f, new(0, -40, 20));
        for (int i = 0; i < 12 * framesPerSecond; i++)
            Loop.Step();
        Assert.Equal(.5f, stone.Transform.Position.Y, .01f);
        Assert.Equal(0, body.Velocity.Length(), .01f);
        Assert.InRange(m_heard.Count(line => line == "begin Floor"), 4, 8);
    }

    [Fact]
    public void Casts_find_the_nearest_of_their_layers()
    {
        m_runner.Active = false;
        Box("Around the start", Vector3.Zero, Vector3.One);
        Box("Far", new(0, 0, 20), Vector3.One).Transform.LocalScale = new(4);
        Box("Other layer", new(0, 0, 3), Vector3.One).Object.Layer = 5;
        Box("Trigger", new(0, 0, 5), Vector3.One).IsTrigger = true;
        new SceneObject("Ball") { Transform = { Position = new(0, 0, 10) } }.Add<SphereCollider>();
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);
        List<Hit> hits = [];

        Physics.CastAll(ray, float.PositiveInfinity, 1, hits);
        Assert.Equal([4.5, 9.5, 18], hits.Select(hit => Math.Round(hit.Distance, 2)));
        Assert.All(hits, hit => Assert.Equal(-Vector3.UnitZ, hit.Normal));
        Assert.True(Physics.Cast(ray, 10, 1, out Hit nearest));
        Assert.Equal("Ball", nearest.Collider.Object.Name);
        Assert.False(Physics.Cast(ray, 9, 1, out _));
    }

    [Fact]
    public void Running_through_things_allocates_nothing()
    {
        m_listener.Heard = null;
        for (int i = 0; i < 400; i++)
            Box("Post", new(0, 1, i * 3), Vector3.One);
        for (int i = 0; i < 50; i++)
            Run(2);
        Assert.Equal(0, Heap.BytesOf(() =>
        {
            for (int i = 0; i < 300; i++)
                Run(2);
        }));
    }

    static BoxCollider Box(string name, Vector3 place, Vector3 size)
    {
        BoxCollider box = new SceneObject(name) { Transform = { Position = place } }.Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    void Begin(int framesPerSecond)
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Clock = new SteppedClock(1d / framesPerSecond), Log = line => m_heard.Add(line.Text) }));
        m_runner = new SceneObject("Runner");
        m_runner.Add<Body>();
        CapsuleCollider upright = m_runner.Add<CapsuleCollider>();
        (upright.IsTrigger, upright.Radius, upright.Height, upright.Centre) = (true, .4f, 1.8f, new(0, .9f, 0));
        SphereCollider ball = m_runner.Add<SphereCollider>();
        (ball.IsTrigger, ball.Radius, ball.Centre, ball.Enabled) = (true, .4f, new(0, .4f, 0), false);
        (m_upright, m_ball, m_listener) = (upright, ball, m_runner.Add<Listener>());
        m_listener.Heard = m_heard;
    }

    void Run(float metres)
    {
        m_runner.Transform.Position += Vector3.UnitZ * metres;
        Loop.Step();
    }

    sealed class Listener : Component
    {
        public List<string>? Heard { get; set; }
        public Action? WhenBegun { get; set; }
        public Contact First { get; private set; }

        protected override void OnContactBegin(Contact contact)
        {
            First = contact;
            Heard?.Add($"begin {contact.Other.Object.Name}");
            WhenBegun?.Invoke();
        }

        protected override void OnContactStay(Contact contact) => Heard?.Add($"stay {contact.Other.Object.Name}");

        protected override void OnContactEnd(Contact contact) => Heard?.Add($"end {contact.Other.Object.Name}");
    }
}
