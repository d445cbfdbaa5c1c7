/*
 * Steers the game from the frame hook, but only while its state is settled and no menu is
 * preparing. It starts a run from the menu, quits a paused one, and lets Judge decide about a
 * death that has lasted longer than TimeToDie.
 */
namespace Farlane.Playtest;

/// <summary>Keeps a run going for as long as the script lasts: after most deaths a revive, after the others a new run.</summary>
sealed class Marathon(ulong seed) : IPassenger
{
    const double TimeToDie = 1;
    const double ShareOfRevives = 0.9;

    readonly Random m_chance = new((int)seed);
    double m_lastAlive;
    /// <summary>
    /// Remembers a refusal until he is seen alive again; otherwise the draw would be repeated every
    /// frame until a revive came up.
    /// </summary>
    bool m_isLeftDead;

    public void BeforeFrame(Session session)
    {
        if (!GameState.IsSettled || MenuTriggers.Instance.IsPreparing)
            return;
        if (GameState.GetMode() == GameState.Mode.Menu)
            MenuTriggers.Instance.Trigger_StartGame();
        else if (GameState.GetMode() == GameState.Mode.PauseMenu)
            MenuTriggers.Instance.Trigger_QuitGame();
        else if (Kestro.Tracker is not { InternalMotionState.CurrentState: MotionDeathState } runner || TutorialSystem.IsTeaching)
            (m_lastAlive, m_isLeftDead) = (session.Seconds, false);
        else if (session.Seconds - m_lastAlive > TimeToDie && !m_isLeftDead)
            Judge(runner);
    }

    void Judge(KestroSplineTracker runner)
    {
        m_isLeftDead = m_chance.NextDouble() > ShareOfRevives || !runner.gapRespawnIsPermitted();
        if (m_isLeftDead)
            return;
        runner.Resurrect(freeRevive: true);
        runner.ClearTrackForRespawn();
    }
}
