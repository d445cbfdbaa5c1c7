namespace Farlane.Playtest;

/// <summary>Plays like a careful person, with the keys: sees four seconds ahead, needs a moment between moves, and says why it made each.</summary>
/// <param name="swipes">It uses the pointer in place of the keys.</param>
sealed class Autopilot(bool swipes = false) : IPassenger
{
    const double PauseBetweenMoves = 0.2;
    const double ReactionTime = 0.25;
    const int TicksBetweenLooks = 5;

    // What is further ahead than this does not force a move yet.
    const float PressingSeconds = 1.5f;

    // A lesson is answered when it has slowed time this much.
    const float LessonPace = 0.4f;

    double m_lastMove = double.NegativeInfinity;
    double m_nextLook;
    Decision m_prompted;
    double m_promptedAt;

    readonly record struct Decision(Move Move, string Because, bool IsForced = false);

    /// <summary>Strikes, and the moves that he made with something in his way.</summary>
    public int ForcedMoves { get; private set; }

    public void BeforeFrame(Session session)
    {
        if (GameState.GetMode() != GameState.Mode.Game || Kestro.Tracker is not { IsReadyToUpdate: true } runner)
            return;
        Decision prompt = Prompt(runner);
        if (prompt != m_prompted)
            (m_prompted, m_promptedAt) = (prompt, session.Seconds);
        if (session.Hands.IsBusy || session.Seconds - m_lastMove < PauseBetweenMoves)
            return;

        if (prompt.Move == Move.None)
            Act(session, runner, Steer(runner, session.Seconds));
        else if (session.Seconds - m_promptedAt >= ReactionTime)
            Act(session, runner, prompt);
    }

    /// <summary>What the game itself asks for.</summary>
    static Decision Prompt(KestroSplineTracker runner)
    {
        if (runner.InternalMotionState.CurrentState is MotionSpringGesturesState sky)
            return new Decision(MoveFor(sky.Wanted), "the spring asks for it");
        if (BossTactics.Answer() is { } blow)
            return new Decision(blow, "the boss asks for it");
        if (BossTactics.Dodge(runner) is { } dodge)
            return new Decision(dodge, "his lane is marked");
        if (!runner.IsAttacking && TargetManager.instance()?.getClosestTarget(Vector2.Zero) is not null)
            return new Decision(Move.Strike, "a target is marked", IsForced: true);
        if (TutorialSystem.instance() is { } tutorial && TimeScaler.Scale < LessonPace)
            return new Decision(MoveFor(tutorial.AwaitedMove), "the lesson waits for it");
        return default;
    }

    internal static Move MoveFor(CartesianDir direction) => direction switch
    {
        CartesianDir.Up => Move.Jump,
        CartesianDir.Down => Move.Roll,
        CartesianDir.Left => Move.Left,
        CartesianDir.Right => Move.Right,
        _ => Move.None,
    };

    static Move MoveFor(TutorialObstacle.Move lesson) => lesson switch
    {
        TutorialObstacle.Move.Strafe => Move.Left,
        TutorialObstacle.Move.Jump or TutorialObstacle.Move.GapJump => Move.Jump,
        TutorialObstacle.Move.Roll => Move.Roll,
        TutorialObstacle.Move.Dash or TutorialObstacle.Move.Strike => Move.Strike,
        _ => Move.None,
    };

    Decision Steer(KestroSplineTracker runner, double now)
    {
        bool isBusy = TutorialSystem.IsTeaching || BossTactics.IsUnderFire || SpeedBoost.HoldsRunner || (runner.IsFlying && Lookout.IsAtEnemyGap(runner));
        if (isBusy || now < m_nextLook || runner.InternalTracker is null || Forecast.Of(runner) is not { } forecast)
            return default;

        float speed = runner.getPhysics().IdealSpeed;
        var planner = new Planner(Lookout.Ahead(runner, speed * Planner.Horizon), speed);
        Planner.Way way = planner.Plan(forecast);
        m_nextLook = now + (Math.Min(way.FirstTick, TicksBetweenLooks) - 0.1) * Planner.Tick;
        if (way.FirstTick > 0)
            return default;
        if (planner.FirstThreat(forecast) is not { } threat)
            return new Decision(way.FirstMove, "rings, or room to spare");
        float seconds = (threat.From - forecast.Distance) / speed;
        return new Decision(way.FirstMove, $"{threat.Kind} in {threat.Lanes} is {seconds:0.00} s ahead", IsForced: seconds < PressingSeconds);
    }

    void Act(Session session, KestroSplineTracker runner, Decision decision)
    {
        if (decision.Move == Move.None)
            return;
        m_lastMove = session.Seconds;
        if (decision.IsForced)
            ForcedMoves++;
        if (!swipes)
            session.Hands.Press((Key)decision.Move);
        else if (decision.Move == Move.Strike)
            session.Hands.Tap(PlaceToTap());
        else
            session.Hands.Swipe(((Key)decision.Move).ToString().ToLowerInvariant());
        if (!session.Report.IsQuiet)
            session.Report.Value("autopilot", new { does = decision.Move.ToString(), decision.Because, position = MathF.Round(runner.TrackPosition, 1) });
    }

    /// <summary>A tap anywhere strikes, but only one on the flame of the dash meter dashes.</summary>
    static Vector2 PlaceToTap()
    {
        bool isForDash = TutorialSystem.instance()?.AwaitedMove == TutorialObstacle.Move.Dash;
        return (isForDash ? Buttons.Find("Dash button") : null) ?? new Vector2(Screen.Width, Screen.Height) / 2;
    }
}
