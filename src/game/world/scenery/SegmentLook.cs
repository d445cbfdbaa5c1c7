namespace Farlane.Game;

/// <summary>How one segment looks. A bent one is a template named like its piece; a straight is a row of modules.</summary>
readonly struct SegmentLook(TrackSegment segment, ZoneScenery zone, float groundHeight)
{
    const float Module = 10, IslandLength = 25;
    const int ModulesOfSprings = 2;

    public void Draw(Vector3 eye)
    {
        if (segment.Template.Shape is not null)
        {
            Draw(zone[segment.Template.Name], Matrix4x4.Identity);
            DrawStart();
            return;
        }
        DrawModules(eye);
        if (segment.MissingLanes == LaneSet.All)
            return;
        DrawStart();
        DrawEdges(segment.NextSegment?.MissingLanes ?? LaneSet.All, Matrix4x4.CreateTranslation(0, 0, segment.Length));
        if (segment is { PreviousSegment.MissingLanes: LaneSet.All, NextSegment.MissingLanes: LaneSet.All } && segment.IsSmallIsland(Track.Lane.Middle))
            Draw(zone["island"], Matrix4x4.CreateScale(1, 1, segment.Length / IslandLength));
    }

    void DrawModules(Vector3 eye)
    {
        int count = Math.Max(1, (int)MathF.Round(segment.Length / Module));
        float each = segment.Length / count;
        Vector3 seenFrom = segment.Transform.ToLocal(eye) with { Y = 0 };
        for (int i = 0; i < count; i++)
        {
            if (Vector3.Distance(seenFrom, Vector3.UnitZ * ((i + .5f) * each)) > Heights.Sight + each)
                continue;
            Draw(LookOfModule(i, count), Matrix4x4.CreateScale(1, 1, each / Module) with { M43 = i * each });
        }
    }

    Arrangement LookOfModule(int number, int count)
    {
        if (segment.MissingLanes != LaneSet.None)
            return zone[segment.Template.Name];
        // Where the springs stand, the camera rises beside the road: a tree would fill the picture.
        bool isAtSprings = IsOfSprings(segment) ? number < ModulesOfSprings : number == count - 1 && IsOfSprings(segment.NextSegment);
        return isAtSprings ? zone["clearing"] : zone.Straight(number + (int)MathF.Round(segment.TrackPosition / Module));
    }

    static bool IsOfSprings(TrackSegment? segment) => segment?.Template.PieceType == TrackDatabase.PieceType.Springs;

    void DrawStart()
    {
        if (segment is { TrackPosition: 0, PreviousSegment: null })
            Draw(zone["station"], Matrix4x4.Identity);
        else if (segment.PreviousSegment is { ZoneIndex: TrackDatabase.NoZone })
            Draw(zone["landing"], Matrix4x4.Identity);
        else
            DrawEdges(segment.PreviousSegment?.MissingLanes ?? LaneSet.All, Matrix4x4.CreateRotationY(MathF.PI));
    }

    /// <summary>Closes the lanes that have floor here and none in the neighbour, and the shoulders where it has no floor at all.</summary>
    void DrawEdges(LaneSet missingBeyond, in Matrix4x4 end)
    {
        if (missingBeyond == LaneSet.All)
            Draw(zone["shoulder_edge"], end);
        for (Track.Lane lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            if (missingBeyond.Has(lane) && !segment.IsMissingLane(lane))
                Draw(zone["lane_edge"], end with { M41 = Track.OffsetOf(lane) });
    }

    void Draw(Arrangement parts, in Matrix4x4 onSegment) => parts.DrawAt(onSegment * segment.Transform.World, groundHeight);
}
