/*
 * Reports the runner's state, place, speed, rings and score from the frame hook, as long as a game
 * is on, a runner exists and the report is not quiet.
 */
namespace Farlane.Playtest;

/// <summary>Tells how the runner is doing, twice a second.</summary>
sealed class RunnerLines : IPassenger
{
    const double Interval = 0.5;

    double m_next;

    public void BeforeFrame(Session session)
    {
        if (session.Report.IsQuiet || session.Seconds < m_next || GameState.GetMode() != GameState.Mode.Game || Kestro.Tracker is not { } runner)
            return;
        // Goes to the next multiple of the interval, so the lines keep their rhythm whatever the
        // frame times: 1.73 s gives floor(4.46) * 0.5 = 2 s.
        m_next = Math.Floor(session.Seconds / Interval + 1) * Interval;
        session.Report.Value("runner", new
        {
            state = NameOf(runner.InternalMotionState.CurrentState),
            lane = runner.getLane().ToString(),
            position = MathF.Round(runner.TrackPosition, 1),
            speed = MathF.Round(runner.Speed, 1),
            held = RingStorage.HeldRings,
            banked = RingStorage.RunBankedRings,
            score = ScoreTracker.CurrentScore,
        });
    }

    /// <summary>"Jump" for a <see cref="MotionJumpState"/>.</summary>
    public static string NameOf(MotionState? state) => state?.GetType().Name["Motion".Length..^"State".Length] ?? "None";
}
