/*
 * Times a cast and three kinds of frame on a floor with 399 trigger walls: one idle, one with a
 * moving runner, one with bouncing stones. MakeRoad is a setup of its own and the first step of
 * the other two; it starts the loop, so it must run before their bodies are placed.
 */
namespace Farlane.Benchmarks;

/// <summary>Contacts, casts and falling bodies on a road of 400 colliders. The frames are whole ones: compare them with the idle frame.</summary>
public class PhysicsBenchmarks
{
    const int Walls = 399;
    const float Spacing = 5, Length = Walls * Spacing;

    readonly List<Body> m_stones = [];

    Body m_runner = null!;

    [GlobalSetup(Targets = [nameof(IdleFrame), nameof(Cast)])]
    public void MakeRoad()
    {
        Loop.Start(FarlaneGame.Setup());
        Place<BoxCollider>(new Vector3(0, -.5f, Length / 2)).Size = new Vector3(15, 1, Length);
        for (int i = 0; i < Walls; i++)
        {
            // The walls stand at x = -3, 0 and 3 in turn, 5 units apart along the road.
            BoxCollider wall = Place<BoxCollider>(new Vector3(i % 3 * 3 - 3, .5f, i * Spacing));
            (wall.Size, wall.IsTrigger, wall.Transform.Angles) = (new Vector3(2.8f, 1, .8f), true, new Vector3(0, 20, 0));
        }
    }

    [Benchmark(Baseline = true)]
    public void IdleFrame() => Loop.Step();

    /// <summary>
    /// The points are about 30.1 apart, and the second lies on the floor's upper face, within the
    /// reach of 40.
    /// </summary>
    [Benchmark]
    public bool Cast() => Physics.Cast(Ray.Through(new(0, 3, 500), new(0, 0, 530)), 40, Layers.All, out _);

    [GlobalSetup(Target = nameof(FrameWithRunner))]
    public void MakeRunner()
    {
        MakeRoad();
        CapsuleCollider capsule = Place<CapsuleCollider>(Vector3.Zero);
        (capsule.IsTrigger, capsule.Centre) = (true, Vector3.UnitY);
        m_runner = capsule.Object.Add<Body>();
    }

    [Benchmark]
    public void FrameWithRunner()
    {
        m_runner.Transform.Position += Vector3.UnitZ;
        if (m_runner.Transform.Position.Z > Length)
        {
            // The body is off while its position jumps back to the start, so the jump is no
            // movement of an enabled body.
            m_runner.Enabled = false;
            m_runner.Transform.Position = Vector3.Zero;
            m_runner.Enabled = true;
        }
        Loop.Step();
    }

    [GlobalSetup(Target = nameof(FrameWithEightBouncingBodies))]
    public void MakeStones()
    {
        MakeRoad();
        for (int i = 0; i < 8; i++)
        {
            // At x = 6 the stones' middles are beside the walls, which end near 4.5, and over the
            // floor, which ends at 7.5.
            Body stone = Place<SphereCollider>(new Vector3(6, 2 + i, 100 + i * 3)).Object.Add<Body>();
            (stone.IsKinematic, stone.Bounce) = (false, 1);
            m_stones.Add(stone);
        }
    }

    [Benchmark]
    public void FrameWithEightBouncingBodies()
    {
        // A stone with no velocity at all, as before the first frame, is pushed up so that it
        // moves again.
        foreach (Body stone in m_stones)
            if (stone.Velocity == Vector3.Zero)
                stone.Push(Vector3.UnitY * 8);
        Loop.Step();
    }

    static T Place<T>(Vector3 at) where T : Collider, new() => new SceneObject("Thing") { Transform = { Position = at } }.Add<T>();
}
