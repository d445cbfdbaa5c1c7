namespace Farlane.Game;

// The camera follows the runner under what he rolls under.
public sealed partial class CameraTypeKestroFollow
{
    const uint Overhangs = (uint)(TrackEntity.Kind.MedWall | TrackEntity.Kind.TallWall);

    /// <summary>Metres of road that smooth the way down.</summary>
    const float DuckWithin = 2;

    [Authored] float m_upDuckDistance = .5f;

    /// <summary>Close behind him the camera is through sooner, and the bars fill its picture for less long. It never falls back for it.</summary>
    [Authored] Vector2 m_duckBackDistance = new(float.MaxValue);

    /// <summary>From so low the road is a narrow stripe; looking up fills the picture with what stands beside it.</summary>
    [Authored] Vector2 m_duckLookAtHeight;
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

    /// <summary>Goes down over a few metres of road, so that it is low when it gets there itself, and takes its time to come up.</summary>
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
