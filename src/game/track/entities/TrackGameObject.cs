namespace Farlane.Game;

/// <summary>A placed object in the index. A wall across three lanes has three of these.</summary>
public sealed class TrackGameObject : TrackEntity
{
    readonly SpawnableObject? m_spawnable;
    readonly int m_placement;

    public TrackGameObject(SceneObject placed, Kind kind, Track.Lane lane)
        : base(kind, lane)
    {
        Object = placed;
        m_spawnable = placed.Get<SpawnableObject>();
        m_placement = m_spawnable?.Placement ?? 0;
    }

    public SceneObject Object { get; }

    // A pooled object comes back further down the road; that does not revive this entity.
    public override bool IsValid => Object.Exists && Object.Active && m_placement == (m_spawnable?.Placement ?? 0);
}
