namespace Farlane.Game;

/// <summary>The score of the run and the best one of all runs.</summary>
public sealed partial class ScoreTracker : MonoSingleton<ScoreTracker>
{
    public const string HighestScoreSavedProperty = "Highest Score";

    readonly BoosterTally[] m_tallies = new BoosterTally[Utils.GetEnumCount<ScoreNotify>()];

    [Authored] float m_pointsPerMeter = 1;

    /// <summary>In place of metres, while a spring throws the runner.</summary>
    [Authored] float m_automaticPointsPerSecond = 20;

    long m_highestScore, m_previousHighScore, m_currentScore, m_lastReviveScore, m_boosterBonusScore;
    bool m_isRunOn, m_isAutoScoring, m_hasPassedHighScore;

    // Fractions of metres and of points wait here for the next frame.
    float m_previousDistance, m_accumulatedDistance, m_accumulatedDistanceScore, m_currentAutoScoreCount;

    /// <summary>What the HUD shows for some points.</summary>
    public enum ScoreNotify { None, Normal, EnemyComboBonus, RingStreakBonus, SpringBonus, GoldenEnemyBonus }

    public record struct BoosterTally(uint Times, uint Score);

    public static long CurrentScore => Instance.m_currentScore;
    public static long LastReviveScore => Instance.m_lastReviveScore;

    /// <summary>What a run would bring if it ended now: the current score, and what the score booster adds then.</summary>
    public static long ScoreAtEnd => (long)(CurrentScore * WorthOfPoint);

    /// <summary>What the score booster added when the run ended; the current score holds it.</summary>
    public static long CurrentBoosterBonusScore => Instance.m_boosterBonusScore;

    public static long HighScore => Instance.Exists ? Instance.m_highestScore : 0;

    /// <summary>The best score before the last run ended.</summary>
    public static long PreviousHighScore => Instance.m_previousHighScore;

    /// <summary>The running score has passed the best one. Never in the first run, which has nothing to beat.</summary>
    public static bool HighScoreAchived => Instance.m_hasPassedHighScore;

    /// <summary>How often and how much a booster has paid in this run.</summary>
    public static BoosterTally TallyOf(ScoreNotify bonus) => Instance.m_tallies[(int)bonus];

    /// <summary>The points that a run still has to make until it would end with this score.</summary>
    public static long PointsMissingTo(long scoreAtEnd) => (long)Math.Ceiling((scoreAtEnd - ScoreAtEnd) / WorthOfPoint);

    public void AddToScore(int additionalScore, ScoreNotify notify, bool fromBoss)
    {
        m_currentScore += additionalScore;
        m_hasPassedHighScore |= m_highestScore != 0 && m_currentScore > m_highestScore;
        if (notify == ScoreNotify.None)
            return;
        EventDispatch.GenerateEvent("OnScoreIncreased", additionalScore, notify, fromBoss);
        if (notify == ScoreNotify.Normal)
            return;
        ref BoosterTally tally = ref m_tallies[(int)notify];
        tally = new BoosterTally(tally.Times + 1, tally.Score + (uint)additionalScore);
    }

    public void ResetBoosterDebugScores() => Array.Clear(m_tallies);

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterests(this,
            "OnNewGameAboutToStart", "OnNewGameStarted", "OnContinueGameOk", "OnGameFinished", "ResetGameState", "OnGameDataSaveRequest",
            "OnEnemyKilled", "OnObjectKilled", "OnBossBattleStart", "OnBossHit", "OnBossBeat", "OnBossDefeated",
            "OnSpringStart", "OnSpringEnd", "OnRingStreakCompleted",
            "OnX2PickupActivated", "OnX2PickupDeactivated", "RequestNewTrackMidGame", "UpdateTrackMultiplier",
            "HeadStartActivated", "HeadStartFinished", "OnMissionSetComplete", "OnMissionDataLoaded");
    }

    protected override void Step()
    {
        if (!m_isRunOn || Kestro.Tracker is not { } runner)
            return;
        if (m_isAutoScoring)
            ScoreFlight();
        else
            ScoreDistance(runner.DistanceTravelled);
    }

    /// <summary>Takes the whole part out of a sum and leaves the fraction.</summary>
    static int TakeWhole(ref float sum)
    {
        int whole = (int)sum;
        sum -= whole;
        return whole;
    }

    void ScoreFlight()
    {
        m_currentAutoScoreCount += m_automaticPointsPerSecond * Time.Delta;
        if (m_currentAutoScoreCount >= 1)
            AddToScore(Multiplied(TakeWhole(ref m_currentAutoScoreCount), ScoreCategory.Distance), ScoreNotify.None, fromBoss: false);
    }

    void ScoreDistance(float travelled)
    {
        m_accumulatedDistance += travelled - m_previousDistance;
        m_previousDistance = travelled;
        if (m_accumulatedDistance <= 1)
            return;
        m_accumulatedDistanceScore += TakeWhole(ref m_accumulatedDistance) * m_pointsPerMeter * GetMultiplier(ScoreCategory.Distance);
        if (m_accumulatedDistanceScore > 1)
            AddToScore(TakeWhole(ref m_accumulatedDistanceScore), ScoreNotify.None, fromBoss: false);
    }

    void Event_OnNewGameAboutToStart() => m_currentScore = m_lastReviveScore = m_boosterBonusScore = 0;

    void Event_OnNewGameStarted()
    {
        Event_OnNewGameAboutToStart();
        m_previousDistance = m_accumulatedDistance = m_accumulatedDistanceScore = m_currentAutoScoreCount = 0;
        m_isAutoScoring = m_hasPassedHighScore = false;
        m_isRunOn = true;
        ResetMultiplier();
        ResetBoosterDebugScores();
    }

    void Event_OnContinueGameOk(bool freeRevive) => m_lastReviveScore = m_currentScore;

    void Event_ResetGameState(GameState.Mode mode) => m_isRunOn = false;

    void Event_OnGameFinished()
    {
        m_isRunOn = false;
        PayScoreBooster();
        m_previousHighScore = m_highestScore;
        m_highestScore = Math.Max(m_highestScore, m_currentScore);
        LeaderboardsManager.ResportScore(m_currentScore, LeaderboardsManager.LeaderboardType.HighestScore, null);
        if (m_highestScore > m_previousHighScore)
            EventDispatch.GenerateEvent("NewHighScore");
    }

    void Event_OnGameDataSaveRequest() => PropertyStore.characterSave.scoreTracker.highestScore = m_highestScore;

    void Event_OnGameDataLoaded(ActiveProperties activeProperties) => m_highestScore = PropertyStore.characterSave.scoreTracker.highestScore;
}
