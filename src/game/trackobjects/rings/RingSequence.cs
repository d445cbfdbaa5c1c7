namespace Farlane.Game;

/// <summary>The rings of one template, or of one burst of lost rings. Rings are no scene objects: each is a slot here.</summary>
public sealed partial class RingSequence(int sequenceLength, bool reserved)
{
    public const uint NoStreak = 0;

    const float NoFirstRing = 1e8f;

    readonly Ring[] m_ringSequence = [.. Enumerable.Range(0, sequenceLength).Select(_ => new Ring())];

    /// <summary>A streak may fork: for each way through it, the rings that are still to be taken.</summary>
    readonly int[] m_substreakCounts = new int[32];

    int m_ringCount;
    float m_firstRingTrackPosition = NoFirstRing, m_lastRingTrackPosition;

    /// <summary>It belongs to the lost rings: never collected, attracted or missed.</summary>
    public bool Reserved => reserved;
    public bool Collectable => !reserved;

    /// <summary>Rings added since the last reset; collecting does not lower it.</summary>
    public int Length { get; private set; }
    public int Capacity => m_ringSequence.Length;
    public ReadOnlySpan<Ring> Rings => m_ringSequence.AsSpan(0, Length);
    public bool RingsAvailable => m_ringCount > 0;

    /// <summary>Beside that of a ring on the road.</summary>
    public float RingSize { get; set; } = 1;

    // These two live until the renderer has seen them.
    public bool RingsCollected { get; private set; }
    public bool StreakCompleted { get; private set; }

    public bool StreakMissed { get; private set; }

    /// <summary>Empty, and nobody has anything left to say about its last ring.</summary>
    public bool IsIdleGameplaySequence => !reserved && !RingsAvailable && !RingsCollected;

    /// <summary>A sphere around its rings, as the world's container sees it.</summary>
    public Vector3 WorldLocalSequencePosition { get; private set; }
    public float SqSequenceRadius { get; private set; }

    /// <summary>Invalid when the sequence is full. A ring without a floor below it has no up.</summary>
    public RingID AddRing(Vector3 ringWorldPosition, Vector3 floorWorldPosition, Vector3 floorUp, SceneObject owningObject, uint substreaks, float trackPosition)
    {
        if (Length == Capacity)
            return RingID.Invalid;
        Ring ring = m_ringSequence[Length++];
        ring.Hang(ringWorldPosition, floorWorldPosition, floorUp, owningObject, substreaks);
        m_ringCount++;
        for (uint left = substreaks; left != 0; left &= left - 1)
            m_substreakCounts[BitOperations.TrailingZeroCount(left)]++;
        m_firstRingTrackPosition = Math.Min(m_firstRingTrackPosition, trackPosition);
        m_lastRingTrackPosition = Math.Max(m_lastRingTrackPosition, trackPosition);
        return new RingID(this, ring);
    }

    public void OnFinishedAddingRings()
    {
        if (reserved || Length == 0)
            return;
        Vector3 centre = Vector3.Zero;
        foreach (Ring ring in Rings)
            centre += ring.Position / Length;
        foreach (Ring ring in Rings)
            SqSequenceRadius = Math.Max(SqSequenceRadius, Vector3.DistanceSquared(centre, ring.Position));
        WorldLocalSequencePosition = KestroSplineTracker.FindRootTransform()?.ToLocal(centre) ?? centre;
    }

    public void RegisterCollection(Ring collectedRing)
    {
        (collectedRing.m_occupied, collectedRing.m_collected) = (false, true);
        m_ringCount--;
        for (uint left = collectedRing.Substreaks; left != 0; left &= left - 1)
            StreakCompleted |= --m_substreakCounts[BitOperations.TrailingZeroCount(left)] == 0;
        RingsCollected = true;
        PlayerStats.UpdateDistanceToCurrent(PlayerStats.DistanceNames.DistanceLastPickedRing);
    }

    public void ClearCollection() => (RingsCollected, StreakCompleted) = (false, false);

    public void GenerateStreakEvent(string eventName) => EventDispatch.GenerateEvent(eventName, Length, m_firstRingTrackPosition, m_lastRingTrackPosition);

    /// <summary>Drops the rings whose road is gone, and tells when the runner has passed a streak without completing it.</summary>
    public void Update(float runnerTrackPosition)
    {
        if (reserved || !RingsAvailable)
            return;
        m_ringCount = 0;
        foreach (Ring ring in Rings)
        {
            ring.m_occupied &= ring.Owner.Exists;
            m_ringCount += ring.m_occupied ? 1 : 0;
        }
        if (runnerTrackPosition <= m_lastRingTrackPosition || StreakCompleted || StreakMissed)
            return;
        StreakMissed = true;
        GenerateStreakEvent("OnRingStreakMissed");
    }

    public void Reset()
    {
        foreach (Ring ring in Rings)
            (ring.m_occupied, ring.m_collected) = (false, false);
        Array.Clear(m_substreakCounts);
        (m_ringCount, Length) = (0, 0);
        (m_firstRingTrackPosition, m_lastRingTrackPosition) = (NoFirstRing, 0);
        (RingsCollected, StreakCompleted, StreakMissed) = (false, false, false);
        (WorldLocalSequencePosition, SqSequenceRadius) = (Vector3.Zero, 0);
    }
}
