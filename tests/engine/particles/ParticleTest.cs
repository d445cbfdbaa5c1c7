using System.Collections;

namespace Farlane.Tests;

public class ParticleTest
{
    readonly NoWindow m_window = new();

    SceneObject m_lens = null!;

    [Fact]
    public void All_effects_are_seen_end_when_they_should_share_one_item_and_allocate_nothing()
    {
        Begin(new DiskFiles("build", Installation.Content));
        ParticleSystem[] systems = [.. Effect.All.Select(effect => Play(effect))];
        Step(30);
        Assert.Single(m_window.Drawn!.Items.ToArray());

        Assert.Equal(0, Heap.BytesOf(() =>
        {
            foreach (ParticleSystem system in systems)
                system.Play();
            Step(8);
        }));
        Assert.All(systems, system => Assert.True(system.Count > 0 || system.Duration < .2f, system.Effect!.Name));
        Assert.All(m_window.Drawn.Items[0].Mesh.Vertices.ToArray(), corner => Assert.True(float.IsFinite(corner.Position.LengthSquared())));

        Step(120);
        Assert.All(systems, system => Assert.Equal(system.Effect!.Loops, system.IsPlaying));
        Assert.NotEmpty(systems);
    }

    [Fact]
    public void What_flies_outlives_a_stop_but_not_the_switch_of_its_object()
    {
        Begin(Recipes("effect smoke loops\ndot rate 60, life 1"));
        ParticleSystem smoke = Play(Assets.Load<Effect>("smoke"));
        Step(30);
        smoke.Stop();
        Step(10);
        Assert.True(smoke is { IsPlaying: false, IsAlive: true });
        smoke.Object.Active = false;
        Step(1);
        Assert.False(smoke.IsAlive);
        Assert.Equal(0, m_window.Drawn!.Items.Length);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 10)]
    public void A_burst_on_the_road_can_keep_up_with_the_camera(bool keepsUp, float expectedZ)
    {
        Begin(Recipes("effect pop\ndot burst 1, life 2, carry 1"));
        Step(1);
        Play(Assets.Load<Effect>("pop")).KeepsUp = keepsUp;
        for (int i = 0; i < 20; i++)
        {
            m_lens.Transform.Position += Vector3.UnitZ / 2;
            Step(1);
        }
        Assert.Equal(expectedZ, m_window.Drawn!.Items[0].Mesh.Bounds.Centre.Z, .01f);
    }

    [Fact]
    public void A_hoop_is_round_from_the_side_too()
    {
        Begin(Recipes("effect pop\ndot burst 20, life 1, from hoop 2"));
        m_lens.Transform.Place(Vector3.UnitX * -9, Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2));
        Step(1);
        Play(Assets.Load<Effect>("pop"));
        Step(1);
        Vector3 size = m_window.Drawn!.Items[0].Mesh.Bounds.Size;
        Assert.True(size is { X: < 1, Z: > 3 }, $"{size}");
    }

    [Fact]
    public void On_a_page_it_is_drawn_with_the_page_even_while_the_game_stands_still()
    {
        Begin(Recipes("effect pop\ndot burst 1, life .5"));
        Time.Scale = 0;
        ParticleSystem pop = Play(Assets.Load<Effect>("pop"), new SceneObject("Page").Add<Canvas>().Object);
        Step(5);
        Assert.Equal((0, 8), (m_window.Drawn!.Items.Length, m_window.Drawn.Corners.Length));
        Step(30);
        Assert.Equal((false, 0), (pop.IsPlaying, m_window.Drawn.Corners.Length));
    }

    [Fact]
    public void Streaks_keep_their_length_when_a_pause_ends_in_the_middle_of_a_frame()
    {
        Begin(Recipes("effect sparks\ndot burst 1, life 2, carry 1, stretch .1"));
        ParticleSystem sparks = Play(Assets.Load<Effect>("sparks"));
        for (int i = 0; i < 5; i++)
        {
            sparks.Transform.Position += Vector3.UnitY;
            m_lens.Transform.Position += Vector3.UnitY;
            Step(1);
        }
        float length = m_window.Drawn!.Items[0].Mesh.Bounds.Size.Y;
        Time.Scale = 0;
        sparks.StartRoutine(GoOn());
        Step(1);
        Assert.Equal(length, m_window.Drawn.Items[0].Mesh.Bounds.Size.Y, .01f);

        static IEnumerator GoOn()
        {
            yield return null;
            Time.Scale = 1;
        }
    }

    [Theory]
    [InlineData("effect a\ndot burst 1, wobble", "(2): 'wobble' is not a word")]
    [InlineData("effect a\ndot burst 1, colour puce", "(2): 'puce' is no colour")]
    [InlineData("\neffect a\ndot rate 5", "(2): a never begins or never ends")]
    [InlineData("effect a\ndot burst 1, ends glint 2", "(1): no layer is called 'glint'")]
    [InlineData("effect a like b", "(1): its model has to stand above it")]
    public void A_mistake_in_a_recipe_names_its_line(string recipe, string message)
    {
        Begin(Recipes(recipe));
        Assert.StartsWith("effects/test.txt" + message, Assert.Throws<ContentError>(() => Assets.Load<Effect>("a")).Message);
    }

    static MemoryFiles Recipes(string text) => new() { ["effects/test.txt"] = text };

    static ParticleSystem Play(Effect effect, SceneObject? parent = null)
    {
        ParticleSystem system = new SceneObject(effect.Name, parent).Add<ParticleSystem>();
        system.Effect = effect;
        system.Play();
        return system;
    }

    static void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            Loop.Step();
    }

    void Begin(IFiles files)
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Window = m_window }));
        m_lens = new SceneObject("Lens") { Transform = { Position = new Vector3(0, 4, -7) } }.Add<Camera>().Object;
    }
}
