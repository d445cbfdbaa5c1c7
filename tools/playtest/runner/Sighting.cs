namespace Farlane.Playtest;

/// <summary>Something ahead that matters: a hazard, a hole or a ring, from one track distance to another.</summary>
readonly record struct Sighting(TrackEntity.Kind Kind, LaneSet Lanes, float From, float To)
{
    public bool IsOverhead => Kind is TrackEntity.Kind.MedWall or TrackEntity.Kind.TallWall;

    bool IsEnemy => Kind is TrackEntity.Kind.InPlacePatrolEnemy or TrackEntity.Kind.MultiLanePatrolEnemy;

    /// <summary>How high his feet must be to pass over it.</summary>
    float Top => Kind switch
    {
        TrackEntity.Kind.Gap => 0,
        TrackEntity.Kind.ShortWall or TrackEntity.Kind.Mine or TrackEntity.Kind.SpikePit => 1.1f,
        TrackEntity.Kind.TallWall or TrackEntity.Kind.SolidWall => float.PositiveInfinity,
        _ => 1.8f,
    };

    /// <summary>Whether it would get him, were he level with it.</summary>
    public bool Threatens(in Forecast runner)
    {
        bool rollsThrough = runner.Pose == Forecast.Poses.Rolling && (IsOverhead || IsEnemy);
        return !rollsThrough && runner.Height <= Top && IsInTheWayOf(runner.Aside);
    }

    /// <summary>The metres between it and a stretch of the road; 0 when they overlap.</summary>
    public float DistanceTo(float from, float to) => Math.Max(0, Math.Max(From - to, from - To));

    bool IsInTheWayOf(float aside)
    {
        const float reach = 1.9f;
        for (Track.Lane lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            if (Lanes.Has(lane) && Math.Abs(aside - Track.OffsetOf(lane)) < reach)
                return true;
        return false;
    }
}
