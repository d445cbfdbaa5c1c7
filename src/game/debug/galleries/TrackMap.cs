/*
 * Redraws the map whenever the track reports that its generation is complete. The handler throws
 * away the old dots, writes the seed and the length, samples the road lane by lane and then adds a
 * dot for each registered entity. AddDot turns a track distance and a lane into a place on the
 * page, with the world's x and z as the two axes.
 */
namespace Farlane.Game;

/// <summary>
/// The whole section as a map on a page, run from bottom to top. Higher road is lighter, holes are blue, hazards coral, rings gold,
/// springs turquoise.
/// </summary>
public sealed class TrackMap : Component
{
    const float DotSpacing = 5;
    const float LaneSpread = 4;
    const float HighestRoad = 8;

    static readonly Colour s_lowRoad = Colour.Parse("#8A7560");
    static readonly Colour s_highRoad = Colour.Parse("#FFF4DC");
    static readonly Colour s_hole = Colour.Parse("#1F6FD8");
    static readonly Colour s_hazard = Colour.Parse("#F2503F");
    static readonly Colour s_ring = Colour.Parse("#FFC42E");
    static readonly Colour s_helper = Colour.Parse("#19C9C2");

    [Authored] Text m_caption = null!;
    [Authored] SceneObject m_dot = null!;

    SceneObject? m_dots;

    static Track Road => TrackGenerator.Instance;

    protected override void Start() => EventDispatch.RegisterInterest("OnTrackGenerationComplete", this);

    static Colour ColourOf(TrackEntity.Kind kind)
    {
        // Kinds are tested as bits, so one mask covers the hazards. Whatever is neither hazard nor
        // ring gets the helper colour.
        if ((kind & TrackEntity.Hazards) != 0)
            return s_hazard;
        return kind == TrackEntity.Kind.Ring ? s_ring : s_helper;
    }

    void Event_OnTrackGenerationComplete()
    {
        m_dots?.Destroy();
        m_dots = new SceneObject("Dots", m_dot.Parent).Add<RectTransform>().Object;
        m_caption.Content = $"Seed {Road.m_seed}: {Road.EndPosition - Road.Segments[0].TrackPosition:0} m";

        for (float distance = Road.Segments[0].TrackPosition; distance < Road.EndPosition; distance += DotSpacing)
        {
            TrackSegment segment = Road.GetSegmentAt(distance)!;
            // The shade comes from the height of the segment as a whole, not of the single dot: a
            // height of 4 gives an even mix of the two road colours.
            for (var lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
                AddDot(distance, lane, segment.IsMissingLane(lane) ? s_hole : Colour.Lerp(s_lowRoad, s_highRoad, segment.Transform.Position.Y / HighestRoad));
        }
        foreach ((float distance, TrackEntity entity) in Road.Info.All)
            AddDot(distance, entity.Lane, ColourOf(entity.InstanceKind));
    }

    // The lanes are drawn apart, or all three would be one line.
    void AddDot(float distance, Track.Lane lane, Colour colour)
    {
        TrackSegment segment = Road.GetSegmentAt(distance)!;
        LightweightTransform point = segment.MiddleSpline.GetTransform(distance - segment.TrackPosition);
        // Taking away half of the end position centres the map between start and end: a road from
        // z 0 to 1000 is drawn from -500 to 500.
        Vector3 place = point.Location + point.Right * (Track.OffsetOf(lane) * LaneSpread) - Road.EndPose.Location / 2;

        SceneObject dot = m_dot.Copy(m_dots);
        dot.Need<RectTransform>().AnchoredPosition = new(place.X, place.Z);
        dot.Need<Image>().Colour = colour;
        dot.Active = true;
    }
}
