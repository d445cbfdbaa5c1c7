using static Farlane.Game.TrackEntity;

namespace Farlane.Playtest;

/// <summary>Notes what the runner meets, run by run, so that a change of the road can be judged in figures.</summary>
sealed class Census : IPassenger
{
    const Kind GroundEnemies = Kind.InPlacePatrolEnemy | Kind.MultiLanePatrolEnemy;

    // Rings are left out: they lie everywhere, and ask for nothing.
    const Kind Tasks = Hazards | TemplateCell.Finds;

    /// <summary>Metres.</summary>
    const float Near = 15;

    /// <summary>Metres ahead of him: the road in the near half of an upright picture.</summary>
    const float NearHalfFrom = 4;
    const float NearHalfTo = 14;

    /// <summary>Metres. No crash throws him back so far: a new run has begun.</summary>
    const float BackToStart = 50;

    readonly List<RunRecord> m_runs = [];

    RunRecord? m_run;
    double m_lastTask;
    double m_lastKey;
    double? m_strikeStart;
    float m_position;
    int m_forcedMoves;
    bool m_hasSection;
    bool m_wasDead;

    public IReadOnlyList<RunRecord> Runs => m_runs;

    public void BeforeFrame(Session session)
    {
        if (GameState.GetMode() == GameState.Mode.Menu)
            m_run = null;
        if (GameState.GetMode() != GameState.Mode.Game || Kestro.Tracker is not { } runner)
            return;
        if (runner.TrackPosition < m_position - BackToStart)
            m_run = null;

        RunRecord run = m_run ?? Begin();
        double seconds = 1d / session.Options.FramesPerSecond;
        run.Seconds += seconds;
        run.Rings = PlayerStats.GetStat(PlayerStats.StatNames.RingsCollected_Run);
        NoteSection(run, runner.Track);
        NoteRoad(run, runner);
        NoteCompany(run, runner, seconds);
        NoteRunner(run, runner);
        NoteKeys(run, session.Hands.IsBusy || IsExcused(runner));
        NoteMoves(run, session.Passengers.OfType<Autopilot>().Sum(pilot => pilot.ForcedMoves));
    }

    static bool IsExcused(KestroSplineTracker runner)
        => runner.TrackPosition < runner.Track.GenerationParams.FirstTemplatePosition || IsOffRoad(runner);

    static bool IsOffRoad(KestroSplineTracker runner)
        => runner.InternalMotionState.CurrentState is MotionSpringState or MotionDeathState or MotionSplatState or MotionFallState
            || runner.GetIsOnSetPiece()
            || SpeedBoost.IsOn;

    RunRecord Begin()
    {
        m_lastTask = 0;
        m_lastKey = 0;
        m_position = 0;
        m_hasSection = false;
        m_run = new RunRecord(Difficulty.GetDifficultyCurveName() == "Soft");
        m_runs.Add(m_run);
        return m_run;
    }

    void NoteSection(RunRecord run, Track track)
    {
        bool hasSection = TrackGenerator.Instance.IsGenerated;
        if (hasSection && !m_hasSection)
            run.Sections.Add(SectionRecord.Of(track));
        m_hasSection = hasSection;
    }

    void NoteRoad(RunRecord run, KestroSplineTracker runner)
    {
        bool hasTask = runner.CurrentSegment is { MissingLanes: not LaneSet.None } || runner.IsAttacking;
        foreach ((_, TrackEntity entity) in runner.Track.Info.Between(MathF.BitIncrement(m_position), runner.TrackPosition))
        {
            NoteTemplate(run, entity);
            hasTask |= (entity.InstanceKind & Tasks) != 0;
            if ((entity.InstanceKind & (GroundEnemies | Kind.GapEnemy)) == 0)
                continue;
            (entity.InstanceKind == Kind.GapEnemy ? run.GapEnemies : run.GroundEnemies).Add(run.Seconds);
            run.EnemyKinds.Add(((TrackGameObject)entity).Object.Name.Split('(')[0].Trim());
        }
        m_position = Math.Max(m_position, runner.TrackPosition);

        if (hasTask || IsExcused(runner))
            m_lastTask = run.Seconds;
        run.LongestEmptyRoad = Math.Max(run.LongestEmptyRoad, run.Seconds - m_lastTask);
    }

    /// <summary>Objects stand below one that is named for their template. Rings do not, so the few templates without objects are missed.</summary>
    static void NoteTemplate(RunRecord run, TrackEntity entity)
    {
        string? name = (entity as TrackGameObject)?.Object.Parent?.Name;
        if (run.Templates.LastOrDefault().Name != name && GameplayTemplateDatabase.Instance.Any(template => template.Name == name))
            run.Templates.Add((name!, run.Seconds));
    }

    static void NoteCompany(RunRecord run, KestroSplineTracker runner, double seconds)
    {
        if (BossBattleSystem.Instance?.CurrentPhase is not null)
            return;
        if (!IsExcused(runner))
            run.InCompany.Add(HasSomethingBetween(runner, -Near, Near), seconds);
        if (!IsOffRoad(runner))
            run.NearHalfFilled.Add(HasSomethingBetween(runner, NearHalfFrom, NearHalfTo), seconds);
    }

    static bool HasSomethingBetween(KestroSplineTracker runner, float from, float to)
    {
        foreach ((_, TrackEntity entity) in runner.Track.Info.Between(runner.TrackPosition + from, runner.TrackPosition + to))
            if (entity.IsValid)
                return true;
        return false;
    }

    void NoteRunner(RunRecord run, KestroSplineTracker runner)
    {
        MotionState? state = runner.InternalMotionState.CurrentState;
        if (state is MotionAttackState && m_strikeStart is null)
        {
            m_strikeStart = run.Seconds;
            run.Strikes.Add(run.Seconds);
        }
        else if (state is not MotionAttackState && m_strikeStart is { } start)
        {
            run.StrikeDurations.Add(run.Seconds - start);
            m_strikeStart = null;
        }

        if (state is MotionDeathState && !m_wasDead)
            run.Deaths.Add(run.Seconds);
        m_wasDead = state is MotionDeathState;
    }

    void NoteKeys(RunRecord run, bool isBusy)
    {
        if (isBusy)
            m_lastKey = run.Seconds;
        run.LongestWithoutKey = Math.Max(run.LongestWithoutKey, run.Seconds - m_lastKey);
    }

    void NoteMoves(RunRecord run, int forcedMoves)
    {
        if (forcedMoves > m_forcedMoves)
            run.ForcedMoves.Add(run.Seconds);
        m_forcedMoves = forcedMoves;
    }
}
