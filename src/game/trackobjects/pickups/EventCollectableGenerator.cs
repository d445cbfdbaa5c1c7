/*
 * Decides at which distances event tokens may appear. A caller asks CanSpawnEventCollectable first
 * and reports a placed token through EventCollectableSpawned, which draws the next distance and
 * raises the count that limits further tokens.
 */
namespace Farlane.Game;

/// <summary>Spaces the tokens of a live event along the road, and stops when there are enough for its goal.</summary>
public sealed class EventCollectableGenerator : MonoSingleton<EventCollectableGenerator>
{
    [Authored] float m_minDistance = 10;
    [Authored] float m_maxDistance = 500;
    [Authored] int m_numCollectables = 3;
    [Authored] float m_minDistToDCPiece = 100;

    /// <summary>
    /// Holds only until Start draws a distance.
    /// </summary>
    float m_nextDistanceToSpawn = 100;
    int m_spawnedThisTrack;

    public static int NumCollectables => Instance.m_numCollectables;

    public static void AddOneCollectable() => Instance.m_numCollectables++;

    public static bool CanSpawnEventCollectable(float distance)
    {
        if (!Instance.Exists || TutorialSystem.IsTeaching || !FestiveEventManager.CurrentEventCollectiblesArePooled || EventProgress.IsProgressComplete)
            return false;
        // With a progress of 7 and 10 required, a third token may still follow two spawned ones,
        // but a fourth may not.
        return EventProgress.CurrentCount + Instance.m_spawnedThisTrack < EventProgress.CurrentRequiredTotal
            && distance >= Instance.m_nextDistanceToSpawn
            && !IsDistanceTooCloseToDCPiece(distance);
    }

    public static void EventCollectableSpawned(float distanceJustSpawnedAt)
    {
        RecalculateNextSpawnPos(distanceJustSpawnedAt);
        Instance.m_spawnedThisTrack++;
    }

    /// <summary>
    /// The spacing comes from the running live event if there is one, otherwise from the authored
    /// range.
    /// </summary>
    public static void RecalculateNextSpawnPos(float positionLastSpawnedAt)
        => Instance.m_nextDistanceToSpawn = positionLastSpawnedAt
            + (FestiveEventManager.GetFestiveEvent() is { } running ? DrawSpacingOf(running) : Instance.DrawOwnSpacing());

    /// <summary>
    /// The nearer of the last and the next expected piece decides. With pieces at 500 and 900 and
    /// the default of 100, 420 is too close, while 600 is just allowed.
    /// </summary>
    public static bool IsDistanceTooCloseToDCPiece(float distance)
        => MathF.Min(MathF.Abs(distance - DCs.DistanceLastSpawnedAt), MathF.Abs(distance - DCs.ApproxNextSpawnDist)) < Instance.m_minDistToDCPiece;

    protected override void Start()
    {
        EventDispatch.RegisterInterest("ResetTrackState", this);
        EventDispatch.RegisterInterest("OnSpringStart", this);
        RecalculateNextSpawnPos(0);
    }

    /// <summary>
    /// The bound stays at least 1 even if the maximum does not exceed the minimum; spacings of 100
    /// to 300 pass 200.
    /// </summary>
    static float DrawSpacingOf(FestiveEvent running)
        => running.m_iCollectable_MinSpawnSpacing + Chance.Below(Math.Max(1, running.m_iCollectable_MaxSpawnSpacing - running.m_iCollectable_MinSpawnSpacing));

    float DrawOwnSpacing() => Chance.Between(m_minDistance, m_maxDistance);

    void Event_ResetTrackState()
    {
        m_nextDistanceToSpawn = DrawOwnSpacing();
        m_spawnedThisTrack = 0;
    }

    /// <summary>
    /// Only the count starts again here; the next distance stays as drawn.
    /// </summary>
    void Event_OnSpringStart(SpringTV.Type type) => m_spawnedThisTrack = 0;
}
