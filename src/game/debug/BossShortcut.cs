namespace Farlane.Game;

/// <summary>Leads to a boss without his spring, for scripts and tests.</summary>
public static class BossShortcut
{
    /// <summary>Throws the runner up as that boss's spring would: from where he is, or where the next spring could stand.</summary>
    public static void SpringTo(string boss) => Kestro.Tracker!.StartRoutine(Spring(boss, Kestro.Tracker));

    static IEnumerator Spring(string boss, KestroSplineTracker runner)
    {
        while (runner.GetIsOnSetPiece() || runner.IsSpringJumping || BossBattleSystem.Instance?.BattleInProgress == true)
            yield return null;
        BossState.Instance.NextBossName = boss;
        int lair = runner.Track.Database.FindZone(boss);
        runner.InternalMotionState.ForceState(new MotionSpringAscentState(SpringTV.Type.BossStart, lair, SpringTV.CreateFlags.BossBattle));
    }
}
