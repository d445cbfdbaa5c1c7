namespace Farlane.Game;

// The camera dips while the runner rolls under something. It need not fit below: gates fade before it gets there.
public sealed partial class CameraTypeKestroFollow
{
    const uint Overhangs = (uint)(TrackEntity.Kind.MedWall | TrackEntity.Kind.TallWall);

    /// <summary>Metres of road that smooth the way down.</summary>
    const float DuckWithin = 5;

    [Authored] float m_upDuckDistance = .5f;
    [Authored] float m_duckBackwardsScanDistance = 2;
    [Authored] float m_duckMaxTransitionDuration = .25f;

    List<TrackInfo.DistanceEntity> m_duckObstaclesScratch = new(8);
    float m_duckDesiredProportion, m_duckProportion, m_duckVelocity;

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

    /// <summary>Goes down softly over a few metres of road, and takes its time to come up.</summary>
    void EaseDuck()
    {
        if (m_duckDesiredProportion > m_duckProportion)
        {
            m_duckProportion = Maths.SmoothDamp(m_duckProportion, m_duckDesiredProportion, ref m_duckVelocity, DuckWithin / Runner.Speed);
            return;
        }
        m_duckVelocity = 0;
        m_duckProportion = Math.Max(m_duckDesiredProportion, m_duckProportion - Time.Delta / m_duckMaxTransitionDuration);
    }
}
