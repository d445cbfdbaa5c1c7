using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>Leads one battle through its phases, by the road that the runner covers and at the end by time. It comes and goes with the boss's scene.</summary>
public sealed partial class BossBattleSystem : MonoSingleton<BossBattleSystem>
{
    const int NoPhase = -1;
    const float MusicFade = .5f;
    const string RoadTemplate = "bossstraight1";

    int m_currentPhase = NoPhase;
    bool m_canUpdate;
    bool m_wasFought;
    DifficultySetting m_difficulty;

    /// <summary>
    /// The speed that turns the battle's seconds into road: that for which its track was built. Clips and prompts run on time, so at the
    /// start speed a fast runner would leave each phase before the boss had played it.
    /// </summary>
    public static float Pace => Math.Max(Kestro.Handling.StartSpeed, TrackGenerator.Instance.BuiltForSpeed);

    [Authored] public List<Phase> Phases { get; set; } = [];
    [Authored] public bool ShowDebug { get; set; }
    [Authored] public bool ShowScenic { get; set; } = true;

    public int DefaultBossScore => 1000;
    public bool BattleInProgress { get; private set; }

    /// <summary>The runner's track position when he had landed; 0 before.</summary>
    public float StartTrackDistance { get; set; }
    public float PhaseTrackDistance { get; set; }
    public float TotalTrackDistance { get; set; }
    public float PhaseTime { get; set; }
    public float TotalTime { get; set; }

    public Phase? CurrentPhase => GetPhase(m_currentPhase);

    static bool IsFilmedFromTheFront
        => Camera.Main is { } camera && Kestro.Transform is { } runner && Vector3.Dot(camera.Transform.Forward, runner.Forward) < 0;

    PlayerStats.StatNames BattlesOfDifficulty => m_difficulty == DifficultySetting.Easy ? BossBattlesEasy_Total : BossBattlesHard_Total;

    public Phase? GetPhase(int phaseIndex) => phaseIndex >= 0 && phaseIndex < Phases.Count ? Phases[phaseIndex] : null;

    public int GetCurrentPhase() => m_currentPhase;

    /// <summary>True as soon as the boss is loaded, before <see cref="Enable"/>.</summary>
    public bool IsEnabled() => m_currentPhase != NoPhase;

    public int GetStartTemplateIndexForPhase(int phase) => Phases[phase].StartIndex;

    public int GetTemplateCountForPhase(int phase) => Phases[phase].TemplateCount;

    public bool IsGestureValid(MotionState.GestureType gestureType) => CurrentPhase?.IsGestureValid(gestureType) != false;

    /// <summary>While the camera looks him in the face. It turns for a second at either end, and the sides change halfway.</summary>
    public bool IsGestureStrafeFlipped() => CurrentPhase?.StrafeFlipped == true && IsFilmedFromTheFront;

    public bool IsPhaseValidForType(int phaseIndex, Phase.Types phaseType, DifficultySetting difficulty)
        => GetPhase(phaseIndex) is { Enabled: true } phase && phase.Type == phaseType && phase.Difficulty == difficulty;

    public int GetNumPhasesOfType(Phase.Types phaseType, DifficultySetting difficulty)
    {
        int count = 0;
        for (int index = 0; index < Phases.Count; index++)
            if (IsPhaseValidForType(index, phaseType, difficulty))
                count++;
        return count;
    }

    /// <summary>The number of phases when none follows.</summary>
    public int GetNextPhaseIndex(int phaseIndex)
    {
        if (GetPhase(phaseIndex) is not { } left)
            return Phases.Count;

        int next = phaseIndex + 1;
        while (left.IsVariant && GetPhase(next)?.Type == left.Type)
            next++;
        while (GetPhase(next) is { Enabled: false })
            next++;
        return GetPhase(next) is { IsVariant: true } ? PickVariant(next) : next;
    }

    public void SetDifficulty()
    {
        bool isHard = PlayerStats.GetStat(SpringsPassed_Run) >= TrackGenerator.Instance.GenerationParams.BossBattleIncreaseDifficulty;
        m_difficulty = isHard ? DifficultySetting.Hard : DifficultySetting.Easy;
    }

    /// <summary>Begins the first phase, which does not advance before the runner has landed.</summary>
    public void Enable()
    {
        StartTrackDistance = PhaseTrackDistance = TotalTrackDistance = 0;
        PhaseTime = TotalTime = 0;
        m_currentPhase = 0;
        m_canUpdate = false;
        EventDispatch.GenerateEvent("OnBossBattleStart");
        BattleInProgress = m_wasFought = true;
        EventDispatch.GenerateEvent("OnBossBattlePhaseStart", m_currentPhase);
    }

    /// <param name="distance">The runner's track position.</param>
    public void UpdateSystem(float distance)
    {
        if (!m_canUpdate || CurrentPhase is not { } phase)
            return;
        if (StartTrackDistance == 0)
            StartTrackDistance = distance;
        else if (phase.HasTrack())
            AdvanceByRoad(distance - StartTrackDistance);
        else if (phase.Type != Phase.Types.Vulnerable)
            AdvanceByTime();
    }

    /// <summary>False when the battle has ended; the boss is unloaded by then.</summary>
    public bool NextPhase()
    {
        EventDispatch.GenerateEvent("OnBossBattlePhaseEnd", m_currentPhase);
        m_currentPhase = GetNextPhaseIndex(m_currentPhase);
        if (CurrentPhase is not { } phase)
        {
            EventDispatch.GenerateEvent("OnBossBattleEnd");
            m_currentPhase = NoPhase;
            BattleInProgress = false;
            return false;
        }

        phase.GestureIndex = -1;
        EventDispatch.GenerateEvent("OnBossBattlePhaseStart", m_currentPhase);
        return true;
    }

    public void RecordEncounter() => PlayerStats.Count(BossBattles_Total, BossBattles_Run);

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterests(this, "OnSpringEnd");
    }

    protected override void Start()
    {
        m_currentPhase = 0;
        int road = GameplayTemplateDatabase.Instance.InGroup(GameplayTemplate.Group.BossBattle).ToList()
            .FindIndex(template => template.Name.Contains(RoadTemplate));
        if (road < 0)
            return;
        foreach (Phase phase in Phases)
        {
            phase.StartIndex = road;
            phase.TemplateCount = 1;
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventDispatch.UnregisterAllInterest(this);
        if (m_wasFought)
            PlayerStats.Count(BattlesOfDifficulty);
        EventDispatch.GenerateEvent("BossMusicEnd", MusicFade);
        EventDispatch.GenerateEvent("GameMusicStart", MusicFade);
    }

    void Event_OnSpringEnd() => m_canUpdate = true;

    /// <summary>Each battle of a difficulty plays the next variant in turn. The turn of 0 is the first one, whatever its difficulty.</summary>
    int PickVariant(int first)
    {
        Phase.Types type = Phases[first].Type;
        int variants = GetNumPhasesOfType(type, m_difficulty);
        int turn = variants > 0 ? PlayerStats.GetStat(BattlesOfDifficulty) % variants : 0;
        int picked = first;
        for (int index = first + 1; turn > 0 && index < Phases.Count; index++)
        {
            if (!IsPhaseValidForType(index, type, m_difficulty))
                continue;
            picked = index;
            turn--;
        }
        return picked;
    }

    void AdvanceByRoad(float covered)
    {
        PhaseTrackDistance += covered - TotalTrackDistance;
        TotalTrackDistance = covered;
        while (CurrentPhase is { } phase && phase.HasTrack() && PhaseTrackDistance >= phase.TrackDistance)
        {
            PhaseTrackDistance -= phase.TrackDistance;
            NextPhase();
        }
    }

    void AdvanceByTime()
    {
        PhaseTime += Time.Delta;
        TotalTime += Time.Delta;
        while (CurrentPhase is { } phase && PhaseTime >= phase.Duration)
        {
            PhaseTime -= phase.Duration;
            NextPhase();
        }
    }
}
