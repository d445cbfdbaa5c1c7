namespace Farlane.Game;

/// <summary>Stands in: the rings of one template. It only remembers where they hang.</summary>
public sealed class RingSequence
{
    public sealed class Ring
    {
        public bool m_occupied;
        public bool m_collected;
        public bool m_forceCollecion;

        public Vector3 Position { get; init; }
    }

    public RingID AddRing(Vector3 ringWorldPosition, Quaternion ringOrientation, Vector3 floorWorldPosition, Vector3 floorUp, SceneObject owningObject, uint substreaks, float trackPosition)
        => new(this, new Ring { m_occupied = true, Position = ringWorldPosition });

    public void OnFinishedAddingRings()
    {
    }
}
