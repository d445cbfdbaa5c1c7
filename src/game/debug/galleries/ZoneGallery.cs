/*
 * Builds a sample road for one zone and hour and moves a flyer along it in an endless loop. Show
 * sets the zone, lays either the sample pieces or the named templates, and only then sets the hour
 * and hands the finished segments to the terrain. Step calls Show again when a key changes the
 * zone or the hour, then reads the flyer's place from the road as it now lies. Position outlives a
 * rebuild, so the flight goes on from the same distance.
 */
namespace Farlane.Game;

/// <summary>Lays one of each piece of road in a zone and flies the camera along it. Left and right choose the zone, up and down the hour.</summary>
public sealed class ZoneGallery : Component
{
    /// <summary>What the camera follows.</summary>
    [Authored] Transform m_flyer = null!;
    [Authored] KestroHandling m_handling = null!;

    [Authored] public float Speed { get; set; } = 30;

    /// <summary>The track distance of the flyer.</summary>
    public float Position { get; set; }

    /// <summary>Metres above the road.</summary>
    public float Height { get; set; }

    /// <summary>Names of gameplay templates, separated by spaces, to lay in place of the pieces.</summary>
    public string Templates { get; set; } = "";

    static Track Road => TrackGenerator.Instance;

    public void Show(string zone, DayNightController.TimeOfDay hour)
    {
        int index = Road.GenerationParams.FirstZoneIndex = Road.GenerationParams.TrackZoneIndex = Road.Database.FindZone(zone);
        if (Templates == "")
            Lay(index);
        else
            LayTemplates(index);
        DayNightController.Instance.UpdateTimeOfDay(hour);
        EventDispatch.GenerateEvent("ResetTrackState");
        // The queue is a copy of the segment list, so taking segments out of it leaves the road's
        // own list as it is.
        TerrainManager.Instance.OnTrackSegmentGeneralEnd(new Queue<TrackSegment>(Road.Segments));
        Need<TrackScenery>(Reach.Children).Dress();
    }

    /// <summary>Puts the flyer so far beyond the start of the first piece of a name.</summary>
    public void GoTo(string piece, float beyond) => Position = Road.Segments.First(segment => segment.Template.Name == piece).TrackPosition + beyond;

    protected override void Start() => Show(Road.Database.Zones[0].Name, DayNightController.TimeOfDay.day);

    protected override void Step()
    {
        // Adding the number of zones keeps a step back from zero in range. The mask does the same
        // for the hours, which run from 0 to 3: -1 & 3 is 3 and 4 & 3 is 0.
        int zoneStep = Pressed(Key.Right, Key.Left), hourStep = Pressed(Key.Up, Key.Down), zones = Road.Database.Zones.Count;
        if (zoneStep != 0 || hourStep != 0)
            Show(
                Road.Database.Zones[(Road.TrackZoneIndex + zoneStep + zones) % zones].Name,
                (DayNightController.TimeOfDay)((int)(DayNightController.GetCurrent() + hourStep) & 3));
        // The remainder starts the flight again at the end of the road, and also brings Position
        // back onto the road when a new one is shorter.
        Position = (Position + Speed * Time.Delta) % Road.EndPosition;
        TrackSegment segment = Road.GetSegmentAt(Position)!;
        LightweightTransform point = segment.MiddleSpline.GetTransform(Position - segment.TrackPosition);
        m_flyer.Place(point.Location + Vector3.UnitY * Height, point.Orientation);
    }

    /// <summary>
    /// Both keys at once cancel out to 0, so nothing is rebuilt for them.
    /// </summary>
    static int Pressed(Key more, Key less) => (Input.IsPressed(more) ? 1 : 0) - (Input.IsPressed(less) ? 1 : 0);

    void LayTemplates(int zone)
    {
        Kestro.Handling = m_handling;
        Road.Clear();
        Scenes.Find<RingGenerator>()!.ClearAllRings();
        var builder = new SectionBuilder(Road, seed: 1, new BuildPace { IsAtOnce = true });
        CoroutineUtils.LaunchFunction(Road, builder.Begin(), isCoroutine: false);
        Road.Append(Road.Database.GetPiece(TrackDatabase.PieceType.Start, zone), 80);
        // The names need exactly one space between them, as Split turns a second one into an empty
        // name that is looked up too.
        foreach (string name in Templates.Split(' '))
            CoroutineUtils.LaunchFunction(Road, builder.LayTemplate(GameplayTemplateDatabase.Instance[name], difficulty: 0), isCoroutine: false);
        Road.Append(Road.Database.GetPiece(TrackDatabase.PieceType.Springs, zone), 150);
    }

    static void Lay(int zone)
    {
        void Piece(TrackDatabase.PieceType type, float length = 0) => Road.Append(Road.Database.GetPiece(type, zone), length);
        // The floor is part of the gap's own step, which keeps two gaps in a row apart.
        void Gap(LaneSet missing, float length, float floorBehind)
        {
            Road.Append(Road.Database.GetGap(missing, zone), length);
            Piece(TrackDatabase.PieceType.Straight, floorBehind);
        }

        Road.Clear();
        Piece(TrackDatabase.PieceType.Start, 80);
        // Each bend is followed by its opposite two places later: right by left, up by down.
        TrackDatabase.PieceType[] bends =
        [
            TrackDatabase.PieceType.CurveRight, TrackDatabase.PieceType.SlopeUp,
            TrackDatabase.PieceType.CurveLeft, TrackDatabase.PieceType.SlopeDown,
        ];
        foreach (TrackDatabase.PieceType bend in bends)
        {
            Piece(bend);
            Piece(TrackDatabase.PieceType.Straight, 34);
        }
        Gap(LaneSet.All, 12, 28);
        Gap(LaneSet.All, 12, 60);
        // Counts through the lane sets from Left to the last one below All, which the two gaps
        // above already show.
        for (LaneSet missing = LaneSet.Left; missing < LaneSet.All; missing++)
            Gap(missing, 25, 20);
        // Each set piece has 60 of straight road on both sides, so two neighbours lie 120 apart.
        foreach (TrackDatabase.PieceType setPiece in Enum.GetValues<TrackDatabase.PieceType>().Where(TrackDatabase.IsSetPiece))
        {
            Piece(TrackDatabase.PieceType.Straight, 60);
            Piece(setPiece);
            Piece(TrackDatabase.PieceType.Straight, 60);
        }
        Piece(TrackDatabase.PieceType.EmptyAir, 80);
        Piece(TrackDatabase.PieceType.Springs, 150);
    }
}
