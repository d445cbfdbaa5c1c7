namespace Farlane.Game;

/// <summary>Stands in: the player's statistics. It counts, and keeps the totals.</summary>
public sealed partial class PlayerStats : MonoSingleton<PlayerStats>
{
    static readonly int[] s_stats = new int[Utils.GetEnumCount<StatNames>()];
    static long s_bestScore;

    public enum DistanceNames
    {
        DistanceRun_Total,
        DistanceLastPickedRing,
    }

    public static float GetDistance(DistanceNames name) => 0;

    public static void UpdateDistanceToCurrent(DistanceNames name) { }

    public static int GetStat(StatNames name) => s_stats[(int)name];

    public static void SetStat(StatNames name, int value) => s_stats[(int)name] = value;

    public static void IncreaseStat(StatNames name, int amount) => s_stats[(int)name] += amount;

    public static void ApplyStatsList(List<StatNames> names) => names.ForEach(static name => IncreaseStat(name, 1));

    public static void EnterSetPiece(TrackDatabase.PieceType type) => IncreaseStat(StatNames.SetPiece_Total, 1);

    public static void JumpOverObstacle(SceneObject obstacle) { }

    public static void DashThroughObstacle(SceneObject obstacle) { }

    /// <summary>A record is a score above the best that was saved when the run began; the longest run is none.</summary>
    public static void UpdateFinalScore(long score)
    {
        if (score <= s_bestScore)
            return;
        s_bestScore = score;
        EventDispatch.GenerateEvent("NewHighScore");
    }

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        EventDispatch.RegisterInterest("OnNewGameAboutToStart", this, EventDispatch.Priority.High);
    }

    static IEnumerable<StatNames> Ending(string end) => Enum.GetValues<StatNames>().Where(name => name.ToString().EndsWith(end));

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        foreach (StatNames name in Ending("_Total"))
            SetStat(name, PropertyStore.characterSave.playerStats?.m_trackedStats.GetValueOrDefault(name.ToString()) ?? 0);
    }

    void Event_OnGameDataSaveRequest()
        => PropertyStore.characterSave.playerStats = new() { m_trackedStats = Ending("_Total").ToDictionary(name => name.ToString(), GetStat) };

    void Event_OnNewGameAboutToStart()
    {
        s_bestScore = PropertyStore.characterSave.scoreTracker.highestScore;
        foreach (StatNames name in Ending("_Run"))
            SetStat(name, 0);
        IncreaseStat(StatNames.NumberOfRuns_Total, 1);
        IncreaseStat(StatNames.NumberOfRuns_Session, 1);
    }
}
