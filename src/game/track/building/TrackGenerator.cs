namespace Farlane.Game;

/// <summary>
/// Builds the road, one finite section at a time: the first of a run behind the menus, each further one while the runner flies.
/// Work never begins inside the event that asks for it, since later listeners still clear away what the old track left.
/// </summary>
public sealed partial class TrackGenerator : Track
{
    const int MillisecondsBehindLoadingScreen = 25;
    const int MillisecondsBehindMenu = 8;
    const int MillisecondsInFlight = 4;

    readonly BuildPace m_pace = new();

    SectionBuilder? m_builder;
    Routine? m_build;
    bool m_isComplete;
    bool m_isRebuildWanted;

    public record struct MidGameNewTrackRequest(float EmptyAirPrefix, SpringTV.Type SpringType, int Destination, SpringTV.CreateFlags CreateFlags);

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static TrackGenerator Instance { get; private set; } = null!;

    /// <summary>A whole section lies there, and no other is due.</summary>
    public bool IsGenerated => m_isComplete && !IsRebuildDue;

    public TrackDatabase? BuiltForDatabase { get; private set; }
    public int BuiltForZone { get; private set; } = TrackDatabase.NoZone;

    /// <summary>A build takes one frame, however long.</summary>
    public bool BuildAtOnce
    {
        get => m_pace.IsAtOnce;
        set => m_pace.IsAtOnce = value;
    }

    // A paused run keeps its track.
    bool IsRebuildDue => m_isRebuildWanted && m_isComplete && GameState.GetMode() == GameState.Mode.Menu;

    /// <summary>Builds the first section of a run. Ends when that is complete, or when something else has stopped the build.</summary>
    public IEnumerator ResetAndGenerate()
    {
        yield return StartBuild(BuildFirstSection());
    }

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
        EventDispatch.RegisterInterest("ResetGameState", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterest("OnFTUEStatusUpdate", this);
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
    }

    protected override void Step()
    {
        if (IsRebuildDue)
            StartBuild(BuildFirstSection());
        else if (m_isComplete)
            FollowTraveller();
    }

    void Event_ResetGameState(GameState.Mode mode)
    {
        m_seed = Chance.Below(int.MaxValue);
        StopBuild();
    }

    void Event_RequestNewTrackMidGame(MidGameNewTrackRequest request) => StartBuild(BuildNextSection(request));

    void Event_OnFTUEStatusUpdate(bool resetTrack) => m_isRebuildWanted |= resetTrack;

    Routine StartBuild(IEnumerator build)
    {
        StopBuild();
        return m_build = StartRoutine(build);
    }

    void StopBuild()
    {
        m_isComplete = false;
        m_build?.Stop();
    }

    IEnumerator BuildFirstSection()
    {
        yield return null;
        m_isRebuildWanted = false;
        m_pace.MillisecondsOfFrame = LoadingScreenFlow.Covers ? MillisecondsBehindLoadingScreen : MillisecondsBehindMenu;

        ResetRunner();

        // Not the handling's present speed: after a run given up in its first seconds that is still the slow one.
        Clear(0, Kestro.Handling.AuthoredStartSpeed);
        TargetManager.instance()?.Reset();
        Scenes.Find<RingGenerator>()?.ClearAllRings();
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        BuiltForDatabase = Database;
        BuiltForZone = m_zoneOfTraveller = GenerationParams.FirstZoneIndex;
        SetZone(BuiltForZone);

        EventDispatch.GenerateEvent("ResetTrackState");
        TutorialSystem.instance()?.Reset(true);
        m_builder = new(this, m_seed, m_pace);
        yield return m_builder.BuildFirst();
        HandOverSection();
        Complete();
    }

    // It also puts the track's object back, so it comes before any segment.
    static void ResetRunner()
    {
        KestroSplineTracker.AllowRunning = false;
        Kestro.Tracker?.OnGameReset(GameState.Mode.Menu);
        Kestro.Tracker?.OnTrackDestroyed();
    }

    IEnumerator BuildNextSection(MidGameNewTrackRequest request)
    {
        yield return null;
        m_pace.MillisecondsOfFrame = MillisecondsInFlight;
        m_builder ??= new(this, m_seed, m_pace);
        TutorialSystem.instance()?.notifySectionFinish();
        TutorialSystem.instance()?.Reset(false);

        // Track distance runs on through the whole run; starting again at 0 would count none.
        float start = FurthestPosition;
        while (Segments.Count > 0)
        {
            RecycleOldest();
            yield return m_pace.EndStep();
        }
        Clear(start, Kestro.Handling.CalculateVelocityAt(GameState.TimeInGame));
        SetZone(request.Destination);

        bool wantsBoss = request.SpringType == SpringTV.Type.BossStart && request.CreateFlags.HasFlag(SpringTV.CreateFlags.BossBattle);
        if (wantsBoss)
            yield return LoadBoss();
        if (wantsBoss && BossBattleSystem.Instance.Exists)
        {
            yield return BuildBattle(m_builder, request.EmptyAirPrefix, BossBattleSystem.Instance);
        }
        else
        {
            yield return m_builder.BuildNext(request.EmptyAirPrefix, request.SpringType == SpringTV.Type.SetPiece);
            HandOverSection();
        }
        Complete();
    }

    static IEnumerator LoadBoss()
    {
        if (!BossState.Instance.Exists)
            yield break;

        if (Enum.TryParse(BossState.Instance.NextBossName, ignoreCase: true, out GameAnalytics.Zone zone))
            GameAnalytics.SetCurrentZone(zone);
        yield return BossState.Instance.LoadBoss();

        // The battle looks up its templates when it starts.
        yield return null;
    }

    IEnumerator BuildBattle(SectionBuilder builder, float emptyAir, BossBattleSystem battle)
    {
        battle.SetDifficulty();
        yield return builder.BuildBattle(emptyAir, battle);
        TrackDatabaseAccessor.Instance.isBossEvent = FestiveEventManager.GetFestiveEvent() is { } liveEvent
            && string.Equals(liveEvent.m_sEventName, BossState.Instance.CurrentBossName, StringComparison.OrdinalIgnoreCase);
        HandOverSection();
        battle.Enable();
    }

    void SetZone(int zone) => CurrentZone = GenerationParams.TrackZoneIndex = zone;

    // Only the enemies that stand by now can ever be attacked.
    void HandOverSection()
    {
        TargetManager.instance()?.PrepareForGameplay();
        TerrainManager.Instance?.OnTrackSegmentGeneralEnd(new Queue<TrackSegment>(Segments));
    }

    void Complete()
    {
        m_isComplete = true;
        EventDispatch.GenerateEvent("OnTrackGenerationComplete");
    }
}
