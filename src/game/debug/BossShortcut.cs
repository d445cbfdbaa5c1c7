namespace Farlane.Game;

/// <summary>For scripts and tests: a battle without the run that leads to it.</summary>
public static class BossShortcut
{
    /// <summary>Throws the runner up from where he is, as that boss's spring would.</summary>
    public static void SpringTo(string boss)
    {
        BossState.Instance.NextBossName = boss;
        KestroSplineTracker runner = Kestro.Tracker!;
        int lair = runner.Track.Database.FindZone(boss);
        runner.InternalMotionState.ForceState(new MotionSpringAscentState(SpringTV.Type.BossStart, lair, SpringTV.CreateFlags.BossBattle));
    }
}
