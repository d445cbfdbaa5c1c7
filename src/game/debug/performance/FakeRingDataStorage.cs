namespace Farlane.Game;

/// <summary>Places of rings, for measuring what it costs to draw them.</summary>
public sealed class FakeRingDataStorage
{
    [Authored] public List<RingData> ListRingDatas { get; set; } = [];

    public sealed class RingData
    {
        [Authored] public Vector3 Position { get; set; }
        public Quaternion Orientation { get; set; } = Quaternion.Identity;
    }
}
