using System.Reflection;

namespace Farlane.Tests;

public class HorizonTest
{
    public HorizonTest() => Loop.Start(FarlaneGame.Setup(new Doors { Files = new ProfileOverContent(new MemoryFiles()), Clock = new SteppedClock { Step = 1d / 144 } }));

    [Fact]
    public void Whoever_runs_round_an_island_keeps_to_its_shore()
    {
        Transform runner = Assets.Load<SceneObject>("world/grass/backdrop").Copy().Find("Island3/dancer_0")!.Transform;
        float shore = runner.LocalPosition.Length();
        for (int frame = 0; frame < 100_000; frame++)
            Loop.Step();
        Assert.Equal(shore, runner.LocalPosition.Length(), .01f);
    }

    [Fact]
    public void Birds_fly_evenly_in_a_game_that_was_left_open_for_days()
    {
        Time.Scale = 5e7f;
        Loop.Step();
        Loop.Step();
        Time.Scale = 1;
        MethodInfo bird = typeof(CloudSea).GetMethod("Bird", BindingFlags.Static | BindingFlags.NonPublic)!;
        Vector3[] way = [.. Enumerable.Range(0, 50).Select(_ =>
        {
            Loop.Step();
            return ((Matrix4x4)bird.Invoke(null, [0])!).Translation;
        })];
        Assert.All(way.Zip(way.Skip(1), Vector3.Distance), step => Assert.InRange(step, .03f, .04f));
    }
}
