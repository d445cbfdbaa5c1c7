/*
 * Plays the real game up to six seconds into a run, anew for each iteration, then times the
 * tracker's Step alone. The temporary profile folder serves all iterations and is deleted at the
 * end.
 */
using System.Reflection;

namespace Farlane.Benchmarks;

/// <summary>The runner's step in the real game, with all who listen to his movement, on the first track of a run.</summary>
public class RunnerBenchmarks
{
    const int Steps = 1000;

    readonly DirectoryInfo m_profile = Directory.CreateTempSubdirectory("farlane-");

    Action m_step = null!;

    [IterationSetup]
    public void StartRun()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(m_profile.FullName, Installation.Content) }));
        ReturningPlayer.Prepare();
        FarlaneGame.Boot();
        while (!GameState.IsSettled)
            Loop.Step();
        MenuTriggers.Instance.Trigger_StartGame();
        while (GameState.TimeInGame < 6)
            Loop.Step();
        Kestro.Tracker!.Invulnerable = true;
        // Step is not public. The delegate keeps reflection out of the timed loop, and is bound to
        // this run's tracker, so each run needs a new one.
        m_step = typeof(KestroSplineTracker).GetMethod("Step", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Action>(Kestro.Tracker);
    }

    [GlobalCleanup]
    public void RemoveProfile() => m_profile.Delete(recursive: true);

    [Benchmark(OperationsPerInvoke = Steps)]
    public void Step()
    {
        for (int i = 0; i < Steps; i++)
            m_step();
    }
}
