namespace Farlane.Tests;

public class HorizonTest
{
    [Fact]
    public void Whoever_runs_round_an_island_keeps_to_its_shore_and_looks_ahead()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new ProfileOverContent(new MemoryFiles()) }));
        Transform runner = Assets.Load<SceneObject>("world/grass/backdrop").Copy().Find("Island3/dancer_0")!.Transform;
        float shore = runner.LocalPosition.Length();
        for (int frame = 0; frame < 20_000; frame++)
            Loop.Step();
        Assert.Equal(shore, runner.LocalPosition.Length(), .001f);

        // Hill folk have their faces on the near side, towards the road.
        Vector3 before = runner.Position;
        Loop.Step();
        Assert.Equal(1, Vector3.Dot(-runner.Forward, Vector3.Normalize(runner.Position - before)), .01f);
    }
}
