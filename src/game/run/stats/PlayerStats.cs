/*
 * Holds the counters in the static s_currentStats and offers static methods to read and change
 * them. Start registers for the game's events, whose handlers do much of the counting; Step adds
 * to the session's time and follows the run while one is on. Other code leans on three rules kept
 * here: IncreaseDistance does not lower a distance, RaiseTo keeps the larger value, and EndingIn
 * picks counters by the end of their names.
 */
using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>
/// Everything that is counted about the player. The end of a name tells how long it lives: "_Run" until the next run starts,
/// "_Session" until the game is opened again, all others for ever.
/// </summary>
public sealed partial class PlayerStats : MonoSingleton<PlayerStats>
{
    const int TenthsOfASecond = 10;

    static Stats s_currentStats = new();

    [Authored] List<string> m_plantpotObjectNames = [];
    [Authored] List<string> m_totemObjectNames = [];

    /// <summary>
    /// While this is true, CountDistance adds the metres to DistanceDashMeterFilled too. A new run
    /// starts with false.
    /// </summary>
    public static bool DashMeterFilled { get; set; }

    /// <summary>
    /// The local calendar day, so for CountDay a new day begins at local midnight and not at that
    /// of UTC.
    /// </summary>
    static DateTime Today => Time.UtcNow.ToLocalTime().Date;
    static Characters.Type Courier => CharacterState.Instance.ActiveCharacter;

    public static Stats GetCurrentStats() => s_currentStats;

    public static void Reset() => s_currentStats = new Stats();

    public static int GetStat(StatNames name) => s_currentStats[name];

    public static void SetStat(StatNames name, int amount) => s_currentStats[name] = amount;

    public static void IncreaseStat(StatNames name, int amount) => s_currentStats[name] += amount;

    /// <summary>One more of each. A list of them would be allocated for each call on Windows.</summary>
    public static void Count(StatNames name, StatNames? second = null, StatNames? third = null)
    {
        IncreaseStat(name, 1);
        if (second is not null)
            IncreaseStat(second.Value, 1);
        if (third is not null)
            IncreaseStat(third.Value, 1);
    }

    public static void ApplyStatsList(List<StatNames>? names)
    {
        // AsSpan makes an empty span of a null list, so null counts nothing. A name listed twice
        // is counted twice.
        foreach (StatNames name in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(names))
            IncreaseStat(name, 1);
    }

    public static long GetLongStat(LongStatNames name) => s_currentStats[name];

    public static void IncreaseLongStat(LongStatNames name, long amount) => s_currentStats[name] += amount;

    public static float GetDistance(DistanceNames name) => s_currentStats[name];

    /// <summary>
    /// A negative amount becomes 0. Taking away is left to DecreaseDistance, which in turn drops
    /// positive amounts.
    /// </summary>
    public static void IncreaseDistance(DistanceNames name, float amount) => s_currentStats.IncreaseDistance(name, Math.Max(amount, 0));

    /// <param name="amount">Negative.</param>
    public static void DecreaseDistance(DistanceNames name, float amount) => s_currentStats[name] += Math.Min(amount, 0);

    public static void SetDistanceToValue(DistanceNames name, float value) => s_currentStats[name] = value;

    /// <summary>
    /// Stores the present overall distance as a mark, from which a stretch can be measured later:
    /// with a mark of 650 and a total of 800, 150 metres have passed since.
    /// </summary>
    public static void UpdateDistanceToCurrent(DistanceNames name) => SetDistanceToValue(name, GetDistance(DistanceRun_Total));

    public static void ResetDistance(DistanceNames name) => SetDistanceToValue(name, 0);

    public static void SetDate(DateNames name, DateTime date) => s_currentStats[name] = date;

    public static void UpdateMultiplier(uint multiplierValue)
    {
        // A multiplier above int.MaxValue becomes int.MaxValue. A plain cast could wrap to a
        // negative number, which RaiseTo would pass over.
        foreach (StatNames name in (ReadOnlySpan<StatNames>)[MaxMultiplier_Run, MaxMultiplier_Session, MaxMultiplier_Total])
            RaiseTo(name, int.CreateSaturating(multiplierValue));
    }

    public static void EnterSetPiece(TrackDatabase.PieceType type)
    {
        Count(SetPiece_Total);
        if (type == TrackDatabase.PieceType.SetPieceLoop)
            Count(LoopsBoosted_Total, LoopsOrCorkscrew_Max);
        else if (type is TrackDatabase.PieceType.SetPieceCorkscrew or TrackDatabase.PieceType.SetPieceBend)
            Count(CorkscrewsRan_Total, LoopsOrCorkscrew_Max);
    }

    public static void JumpOverObstacle(SceneObject obstacle)
    {
        // The lists of names belong to the instance, so without one nothing is counted.
        if (Instance.Exists && IsNamed(obstacle, Instance.m_plantpotObjectNames))
            Count(PlantPotsJumpedOver_Total);
    }

    public static void DashThroughObstacle(SceneObject obstacle)
    {
        if (Instance.Exists && IsNamed(obstacle, Instance.m_totemObjectNames))
            Count(TotemsDashedThrough_Run, TotemsDashedThrough_Total);
    }

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        // The strings pair with methods named Event_ plus the string, as OnGameFinished with
        // Event_OnGameFinished, so the two must change together. OnGameDataLoaded is not among
        // them; LoadEvent has its own registration.
        EventDispatch.RegisterInterest("OnKestroStumble", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnNewGameAboutToStart", this, EventDispatch.Priority.High);
        EventDispatch.RegisterInterest("OnGameFinished", this, EventDispatch.Priority.Low);
        EventDispatch.RegisterInterest("OnRingBankRequest", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterests(this,
            "OnNewGameStarted", "OnContinueGameOk", "RunCancelled", "ResetGameState", "OnGameDataSaveRequest", "MainMenuActive",
            "OnJump", "OnStrafe", "EnterMotionRollState", "OnRingStreakCompleted", "OnRingsAwarded", "OnDashMeterFilled", "OnEnemyKilled", "OnBossDefeated",
            "PowerUpLeveledUp", "OnFacebookLogin");
    }

    protected override void Step()
    {
        PayGooglePlusReward();
        m_sessionTime += IndependantTimeDelta.Delta;
        if (m_isRunOn)
            FollowRun();
    }

    static void RaiseTo(StatNames name, int least) => SetStat(name, Math.Max(GetStat(name), least));

    static IEnumerable<TName> EndingIn<TName>(string end) where TName : struct, Enum
        => Enum.GetValues<TName>().Where(name => name.ToString().EndsWith(end, StringComparison.Ordinal));

    /// <summary>
    /// Called with _Run before a run and with _Session after loading. A counter with that ending
    /// that should start from another value has to be set after the call.
    /// </summary>
    static void ZeroAllEndingIn(string end)
    {
        foreach (StatNames name in EndingIn<StatNames>(end))
            SetStat(name, 0);
        foreach (DistanceNames name in EndingIn<DistanceNames>(end))
            ResetDistance(name);
    }

    /// <summary>
    /// Compares just the beginning, with regard to case: "Pot" fits "Pot (3)" but neither "BigPot"
    /// nor "pot (3)". An empty list fits nothing.
    /// </summary>
    static bool IsNamed(SceneObject obstacle, List<string> beginnings)
    {
        foreach (string beginning in beginnings)
            if (obstacle.Name.StartsWith(beginning, StringComparison.Ordinal))
                return true;
        return false;
    }
}
