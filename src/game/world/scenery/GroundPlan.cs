namespace Farlane.Game;

/// <summary>A cut across the track as the land sees it: flat, and from the track's own object.</summary>
/// <param name="Room">Metres of land left before it must be gone, for open water or because the track is over.</param>
readonly record struct GroundPlan(Vector3 Middle, Vector3 Right, float Room)
{
    /// <summary>Where the land goes down gently, its terraces end one after another in long thin points.</summary>
    const float FullDrop = 16, Clearance = 30, Slope = 55;

    /// <summary>The land ends in a cape, with bays: far from the road it is gone earlier.</summary>
    const float CapeLength = 45, CapeBegins = 12, CapeWidth = 30, BayDepth = 14, BayWidth = 26;

    public static GroundPlan At(Track track, float position)
    {
        TrackSegment segment = track.GetSegmentAt(position)!;
        float along = position - segment.TrackPosition;
        LightweightTransform point = new LightweightTransform(segment.Transform.LocalPosition, segment.Transform.LocalRotation)
            .Then(segment.MiddleSpline.GetLocalTransform(along));
        Vector3 beyondEnds = point.Forwards * (along - Math.Clamp(along, 0, segment.Length));
        return new GroundPlan((point.Location + beyondEnds) with { Y = 0 }, point.Right with { Y = 0 }, RoomAt(track, position));
    }

    public static GroundPlan Between(in GroundPlan from, in GroundPlan to, float share)
        => new(Vector3.Lerp(from.Middle, to.Middle, share), Vector3.Lerp(from.Right, to.Right, share), float.Lerp(from.Room, to.Room, share));

    /// <summary>How far the land has gone down here.</summary>
    public float DropAt(float across)
    {
        float outwards = MathF.Max(MathF.Abs(across) - CapeBegins, 0) / CapeWidth, bay = .5f + .5f * MathF.Sin(across / BayWidth * MathF.Tau);
        float room = Room - CapeLength * outwards * outwards - BayDepth * bay;
        float share = Math.Clamp(1 - (room - Clearance) / (Slope - Clearance), 0, 1);
        return FullDrop * share * share;
    }

    /// <summary>From x to the right and y up of this cut, for what keeps its height.</summary>
    public Matrix4x4 Place => Matrix4x4.Create(new(Right, 0), Vector4.UnitY, new(Vector3.Cross(Right, Vector3.UnitY), 0), new(Middle, 1));

    static float RoomAt(Track track, float position)
    {
        float room = track.EndPosition + Slope - position;
        foreach (TrackSegment segment in track.Segments)
            if (WantsOpenWater(segment))
                room = MathF.Min(room, MathF.Max(segment.TrackPosition - position, position - segment.EndPosition));
        return room;
    }

    static bool WantsOpenWater(TrackSegment segment) => !segment.ShowsScenery
        || segment.Template.PieceType is TrackDatabase.PieceType.EmptyAir or TrackDatabase.PieceType.SetPieceLoop or TrackDatabase.PieceType.SetPieceCorkscrew;
}
