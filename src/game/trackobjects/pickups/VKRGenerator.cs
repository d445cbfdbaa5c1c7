namespace Farlane.Game;

/// <summary>
/// Decides when a star ring may appear: so many a day, and so far apart. Its markers are distances of the player's whole life, so
/// the spacing carries over from run to run.
/// </summary>
public sealed class VKRGenerator : MonoSingleton<VKRGenerator>
{
    const float LengthOfTutorial = 1000;

    /// <summary>Metres by which the runner may be beyond a star ring's place when he takes it.</summary>
    const float Reach = 50;

    /// <summary>The star rings that were placed and not taken, in order: where each lies, and from where on it was due.</summary>
    readonly List<(float Place, float Due)> m_placed = [];

    [Authored] VKR_Params m_defaultParams = new();

    int m_spawnedVKRThisTrack;
    int m_numberOfVKRCollectedToday;
    int m_numberOfVKRSpawnedToday;
    float m_spawnMarkerDist;
    float m_nextSpawnMarker;
    float m_playerDistAtStartOfRun;
    bool m_gotNewServerValues;
    DateTime m_today;

    /// <summary>Distances in metres.</summary>
    public sealed class VKR_Params
    {
        [Authored] public int m_maxDailyVKR = 1;
        [Authored] public int m_minDistanceBeforeFirst = 500;
        [Authored] public int m_maxDistanceBeforeFirst = 1500;
        [Authored] public int m_minDistanceBetween = 500;
        [Authored] public int m_maxDistanceBetween = 1000;
    }

    static float LifetimeDistance => PlayerStats.GetDistance(PlayerStats.DistanceNames.DistanceRun_Total);

    /// <summary>One that the player has not reached stays due, or each new road would put it ahead of his short runs.</summary>
    float NextDue
    {
        get
        {
            int next = m_placed.FindIndex(ring => ring.Place > LifetimeDistance);
            return next < 0 ? m_nextSpawnMarker : m_placed[next].Due;
        }
    }

    public static bool CanSpawnVKR(float distance) => Instance.Exists && !TutorialSystem.IsTeaching && Instance.IsDueAt(distance);

    public static void VKRSpawned(float spawnDistance) => Instance.CountSpawn(spawnDistance);

    public static void VKRCollected() => Instance.CountCollected();

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        EventDispatch.RegisterInterest("ResetTrackState", this);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("ABTestingReady", this);
    }

    static void TakeFromServer(ref int value, ABTesting.Tests test)
    {
        if (ABTesting.GetTestValueAsInt(test) is not -1 and var wanted)
            value = wanted;
    }

    bool IsDueAt(float distance)
        => m_numberOfVKRCollectedToday + m_spawnedVKRThisTrack < m_defaultParams.m_maxDailyVKR && m_playerDistAtStartOfRun + distance >= m_nextSpawnMarker;

    void CountSpawn(float distance)
    {
        // A new road has it in place of those that the one before had from there on.
        while (m_placed.Count > 0 && m_placed[^1].Due >= m_nextSpawnMarker)
            m_placed.RemoveAt(m_placed.Count - 1);
        m_spawnMarkerDist = m_playerDistAtStartOfRun + distance;
        m_placed.Add((m_spawnMarkerDist, m_nextSpawnMarker));
        m_spawnedVKRThisTrack++;
        m_numberOfVKRSpawnedToday++;
        ChooseNextSpawnDistance();
    }

    /// <summary>It is taken a little before its place, and he may fall there.</summary>
    void CountCollected()
    {
        m_numberOfVKRCollectedToday++;
        int taken = m_placed.FindIndex(ring => ring.Place > LifetimeDistance - Reach);
        if (taken >= 0)
            m_placed.RemoveAt(taken);
    }

    void ChooseNextSpawnDistance()
    {
        (int min, int max) = m_numberOfVKRSpawnedToday == 0
            ? (m_defaultParams.m_minDistanceBeforeFirst, m_defaultParams.m_maxDistanceBeforeFirst)
            : (m_defaultParams.m_minDistanceBetween, m_defaultParams.m_maxDistanceBetween);
        m_nextSpawnMarker = m_spawnMarkerDist + min + Chance.Below(Math.Max(1, max - min));
    }

    // The device's clock can be turned; only the server's begins a day.
    bool TryBeginNewDay()
    {
        DateTime today = DCTime.GetCurrentTime().Date;
        if (!DCTimeValidation.TrustedTime || today == m_today)
            return false;

        // A day that lies ahead comes from a device whose clock ran ahead, and would last until then.
        bool isNew = today > m_today;
        m_today = today;
        if (!isNew)
            return false;

        m_numberOfVKRCollectedToday = 0;
        m_numberOfVKRSpawnedToday = 0;
        return true;
    }

    void Event_ABTestingReady()
    {
        TakeFromServer(ref m_defaultParams.m_maxDailyVKR, ABTesting.Tests.VKR_MaxDaily);
        TakeFromServer(ref m_defaultParams.m_minDistanceBeforeFirst, ABTesting.Tests.VKR_Dist_MinFirst);
        TakeFromServer(ref m_defaultParams.m_maxDistanceBeforeFirst, ABTesting.Tests.VKR_Dist_MaxFirst);
        TakeFromServer(ref m_defaultParams.m_minDistanceBetween, ABTesting.Tests.VKR_Dist_MinBetween);
        TakeFromServer(ref m_defaultParams.m_maxDistanceBetween, ABTesting.Tests.VKR_Dist_MaxBetween);
        m_gotNewServerValues = true;
    }

    void Event_ResetTrackState()
    {
        m_spawnedVKRThisTrack = 0;
        m_playerDistAtStartOfRun = LifetimeDistance;

        bool isChoiceDue = false;
        if (TutorialSystem.IsTeaching)
        {
            m_playerDistAtStartOfRun -= LengthOfTutorial;
        }
        else
        {
            isChoiceDue = m_gotNewServerValues || m_nextSpawnMarker - m_playerDistAtStartOfRun > m_defaultParams.m_minDistanceBetween;
            m_gotNewServerValues = false;
        }

        if (TryBeginNewDay() || isChoiceDue)
            ChooseNextSpawnDistance();
        m_nextSpawnMarker = NextDue;
        m_placed.RemoveAll(ring => ring.Place <= LifetimeDistance);

        // Until the new road has room for it, it lies nowhere. At its old place he would run past it, and it would count as missed.
        if (m_placed.Count > 0)
            m_placed[0] = (float.PositiveInfinity, m_nextSpawnMarker);
    }

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request)
    {
        m_spawnedVKRThisTrack = 0;
        if (m_gotNewServerValues)
            ChooseNextSpawnDistance();
        m_gotNewServerValues = false;
        m_nextSpawnMarker = NextDue;
    }

    void Event_OnGameDataSaveRequest() => PropertyStore.characterSave.vkrGenerator = new()
    {
        numberOfVKRCollectedToday = m_numberOfVKRCollectedToday,
        numberOfVKRSpawnedToday = m_numberOfVKRSpawnedToday,
        spawnMarkerDist = m_spawnMarkerDist,
        nextSpawnMarker = NextDue,
        today = SavedDate.Write(m_today),
    };

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        VKRGeneratorSave save = PropertyStore.characterSave.vkrGenerator ?? new();
        m_numberOfVKRCollectedToday = save.numberOfVKRCollectedToday;
        m_numberOfVKRSpawnedToday = save.numberOfVKRSpawnedToday;
        m_spawnMarkerDist = save.spawnMarkerDist;
        m_placed.Clear();

        // One that is due before the last place was not reached there, even if he has since run past it on a road without room.
        bool isStillDue = save.nextSpawnMarker < save.spawnMarkerDist;
        m_placed.Add((isStillDue ? float.PositiveInfinity : save.spawnMarkerDist, save.nextSpawnMarker));
        m_today = (SavedDate.Read(save.today) ?? Time.UtcNow).Date;
        TryBeginNewDay();
        ChooseNextSpawnDistance();
    }
}
