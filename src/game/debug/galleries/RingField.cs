namespace Farlane.Game;

/// <summary>Records rows of rings over the three lanes and gives them to the renderer on its object.</summary>
public sealed class RingField : Component
{
    const float RowSpacing = 3;

    [Authored] int m_rings = 200;

    protected override void Start()
    {
        for (int i = 0; i < m_rings; i++)
        {
            var place = new Vector3(Track.OffsetOf((Track.Lane)(i % Track.LaneCount)), 0, i / Track.LaneCount * RowSpacing);
            TestPerformanceUtility.AddRingData(Transform.ToWorld(place), Quaternion.Identity);
        }
        Need<RingReder>().FakeRingData = TestPerformanceUtility.FakeRingData!;
    }
}
