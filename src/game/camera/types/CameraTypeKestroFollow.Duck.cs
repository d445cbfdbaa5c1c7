namespace Farlane.Game;

// The camera follows the runner under what he rolls under.
public sealed partial class CameraTypeKestroFollow
{
    const uint Overhangs = (uint)(TrackEntity.Kind.MedWall | TrackEntity.Kind.TallWall);

    [Authored] float m_upDuckDistance = .5f;
    [Authored] float m_duckBackwardsScanDistance = 2;
    [Authored] float m_duckMaxTransitionDuration = .25f;

    List<TrackInfo.DistanceEntity> m_duckObstaclesScratch = new(8);
    float m_duckDesiredProportion, m_duckProportion;

    float DuckWanted(Track.Lane lane)
    {
        if (!Runner.IsRolling)
            return 0;
        float scan = Runner.Speed * m_duckMaxTransitionDuration, from = Runner.TrackPosition - m_duckBackwardsScanDistance;
        Runner.Track.Info.DistanceEntitiesInRange(from, from + scan, Overhangs, lane, ref m_duckObstaclesScratch);
        float wanted = 0;
        foreach ((float distance, TrackEntity entity) in m_duckObstaclesScratch)
        {
            if (!entity.IsValid)
                continue;
            if (distance > Runner.TrackPosition)
                return Utils.MapValue(distance - Runner.TrackPosition, 0, scan, 1, 0);
            wanted = 1;
        }
        return wanted;
    }

    /// <summary>Down at once, up at leisure.</summary>
    void EaseDuck() => m_duckProportion = Math.Max(m_duckDesiredProportion, m_duckProportion - Time.Delta / m_duckMaxTransitionDuration);
}
