namespace Farlane.Playtest;

/// <summary>Reads the road ahead as a player sees it.</summary>
static class Lookout
{
    const float HalfDepth = 1.2f;

    // A gap with enemies is entered like one of this many seconds; strikes do the rest.
    const float EnemyGapSeconds = 0.4f;

    public static List<Sighting> Ahead(KestroSplineTracker runner, float metres)
    {
        float from = runner.TrackPosition - HalfDepth;
        float to = runner.TrackPosition + metres;
        List<Sighting> seen = [];
        foreach ((float distance, TrackEntity entity) in runner.Track.Info.Between(from, to))
            if (entity.IsValid && LanesOf(entity) is { } lanes)
                seen.Add(new Sighting(entity.InstanceKind, lanes, distance - HalfDepth, distance + HalfDepth));

        for (TrackSegment? segment = runner.CurrentSegment; segment is not null && segment.TrackPosition < to; segment = segment.NextSegment)
        {
            float end = HasEnemies(runner.Track, segment) ? segment.TrackPosition + EnemyGapSeconds * runner.getPhysics().IdealSpeed : segment.EndPosition;
            if (segment.MissingLanes != LaneSet.None)
                seen.Add(new Sighting(TrackEntity.Kind.Gap, segment.MissingLanes, segment.TrackPosition, end));
        }
        return seen;
    }

    /// <summary>He is over a gap that only strikes get him across, or about to be.</summary>
    public static bool IsAtEnemyGap(KestroSplineTracker runner)
    {
        float soon = runner.TrackPosition + EnemyGapSeconds * runner.Speed;
        for (TrackSegment? segment = runner.CurrentSegment; segment is not null && segment.TrackPosition < soon; segment = segment.NextSegment)
            if (HasEnemies(runner.Track, segment))
                return true;
        return false;
    }

    static bool HasEnemies(Track track, TrackSegment segment) =>
        track.Info.IsEntityInRange(TrackEntity.Kind.GapEnemy, segment.TrackPosition, segment.EndPosition, Track.Lane.Middle);

    /// <summary>Nobody knows where a patrol will stop.</summary>
    static LaneSet? LanesOf(TrackEntity entity) => entity.InstanceKind switch
    {
        TrackEntity.Kind.MultiLanePatrolEnemy => LaneSet.All,
        TrackEntity.Kind.InPlacePatrolEnemy or TrackEntity.Kind.Mine or TrackEntity.Kind.SpikePit or TrackEntity.Kind.Ring
            or TrackEntity.Kind.ShortWall or TrackEntity.Kind.MedWall or TrackEntity.Kind.TallWall or TrackEntity.Kind.SolidWall => entity.Lane.AsSet(),
        _ => null,
    };
}
