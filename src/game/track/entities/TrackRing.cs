namespace Farlane.Game;

/// <summary>A ring in the index. Rings are no objects, but slots of a sequence.</summary>
public sealed class TrackRing(RingID id, TrackEntity.Kind kind, Track.Lane lane) : TrackEntity(kind, lane)
{
    public RingID ID { get; } = id;

    public override bool IsValid => ID.Ring is { m_occupied: true, m_collected: false, m_forceCollecion: false };
}
