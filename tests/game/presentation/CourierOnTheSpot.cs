namespace Farlane.Tests;

/// <summary>A world of only the runner, his sounds and his effects. A warning or an error in its log fails the test.</summary>
static class CourierOnTheSpot
{
    public static void Start(ISpeaker speaker)
    {
        var files = new ProfileOverContent(new MemoryFiles());
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Speaker = speaker, Log = line => Assert.True(line.How == LogLine.Weight.Info, line.Text) }));
        new SceneObject("Audio").Add<Audio>();
        foreach (string template in new[] { "effects/particle_services", "presentation/hub", "runner/runner" })
            Assets.Load<SceneObject>(template).Copy();
        // It would reset the tracker, which has no track.
        Kestro.TopLevelKestro.Need<KestroGameStateControl>().Destroy();
    }
}
