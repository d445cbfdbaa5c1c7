/*
 * Keeps entities in a list sorted by distance, so that a stretch of road is one unbroken run of
 * entries. Register inserts at the sorted place, and the queries cut out their run with Between,
 * then filter it by kind and lane. Both ends of a run come from the binary search in FirstBeyond,
 * which gives wrong answers if the order is ever broken.
 */
using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>What stands where on the road, by track distance and then in the order of registration. Ranges include both ends.</summary>
public sealed class TrackInfo
{
    const uint AnyKind = uint.MaxValue;

    readonly List<DistanceEntity> m_entries = new(1024);

    public readonly record struct DistanceEntity(float Distance, TrackEntity Entity);

    public Listing<DistanceEntity> All => new(m_entries);

    /// <summary>All objects of one row must come with the same distance, or the tutorial takes them for several obstacles.</summary>
    public void Register(TrackEntity entity, float trackDistance, string templateName = "", TutorialObstacle? associated = null)
    {
        // Inserting behind equal distances keeps the order of registration: with 10, 20, 20, 30 in
        // the list, another 20 goes to index 3.
        m_entries.Insert(FirstBeyond(trackDistance), new(trackDistance, entity));
        if ((entity.InstanceKind & TrackEntity.Hazards) != 0)
            TutorialSystem.instance()?.NotifyObstacle(entity, trackDistance, templateName, associated);
    }

    public void Clear() => m_entries.Clear();

    /// <summary>
    /// Entries at exactly this distance stay.
    /// </summary>
    public void RemoveBefore(float trackDistance) => m_entries.RemoveRange(0, FirstFrom(trackDistance));

    public void EntitiesInRange(float minInclusive, float maxInclusive, ref List<TrackEntity> list)
        => Collect(minInclusive, maxInclusive, AnyKind, LaneSet.All, list);

    public void EntitiesInRange(uint entityMask, float minInclusive, float maxInclusive, ref List<TrackEntity> list)
        => Collect(minInclusive, maxInclusive, entityMask, LaneSet.All, list);

    public void EntitiesInRange(float minInclusive, float maxInclusive, uint entityMask, Track.Lane lane, ref List<TrackEntity> list)
        => Collect(minInclusive, maxInclusive, entityMask, lane.AsSet(), list);

    public void DistanceEntitiesInRange(float minInclusive, float maxInclusive, uint entityMask, Track.Lane lane, ref List<DistanceEntity> list)
    {
        list.Clear();
        foreach (DistanceEntity entry in Between(minInclusive, maxInclusive))
            if (Matches(entry.Entity, entityMask, lane.AsSet()))
                list.Add(entry);
    }

    /// <summary>Unlike the lists, this leaves out what is smashed or collected.</summary>
    public bool IsEntityInRange(TrackEntity.Kind entitiesMask, float minDistance, float maxDistance, Track.Lane inLane)
        => IsEntityInRange(entitiesMask, minDistance, maxDistance, inLane.AsSet());

    public bool IsEntityInRange(TrackEntity.Kind entitiesMask, float minDistance, float maxDistance, LaneSet inLanes)
    {
        foreach (DistanceEntity entry in Between(minDistance, maxDistance))
            if (Matches(entry.Entity, (uint)entitiesMask, inLanes) && entry.Entity.IsValid)
                return true;
        return false;
    }

    /// <summary>A view of the index, good until the next registration or removal.</summary>
    public ReadOnlySpan<DistanceEntity> Between(float minInclusive, float maxInclusive)
    {
        int first = FirstFrom(minInclusive);
        // When the maximum lies below the minimum the difference can be negative; it is raised to
        // 0 and the span is empty.
        return CollectionsMarshal.AsSpan(m_entries).Slice(first, Math.Max(0, FirstBeyond(maxInclusive) - first));
    }

    static bool Matches(TrackEntity entity, uint kinds, LaneSet lanes) => ((uint)entity.InstanceKind & kinds) != 0 && lanes.Has(entity.Lane);

    void Collect(float min, float max, uint kinds, LaneSet lanes, List<TrackEntity> list)
    {
        // The caller's list is emptied and refilled, never replaced, so it can be reused from call
        // to call.
        list.Clear();
        foreach (DistanceEntity entry in Between(min, max))
            if (Matches(entry.Entity, kinds, lanes))
                list.Add(entry.Entity);
    }

    /// <summary>
    /// The first entry at or beyond a distance is the first one beyond the next smaller float. In
    /// 10, 20, 20, 30 this gives 1 for 20, while FirstBeyond gives 3.
    /// </summary>
    int FirstFrom(float distance) => FirstBeyond(MathF.BitDecrement(distance));

    int FirstBeyond(float distance)
    {
        int low = 0;
        int high = m_entries.Count;
        // Entries before low are at most the distance, and those from high on are beyond it. For
        // 20 in 10, 20, 20, 30 the middle is 2, then 3, and both bounds meet at 3.
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (m_entries[middle].Distance > distance)
                high = middle;
            else
                low = middle + 1;
        }
        // Equals the count when nothing lies beyond, which is a valid place to insert but not to
        // read.
        return low;
    }
}
