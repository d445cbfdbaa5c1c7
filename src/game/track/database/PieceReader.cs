/*
 * Turns one entry of the pieces file into track pieces. Read looks up the type in the constructor,
 * hands each line to Take, then calls Check and Finish in that order. Take only gathers values in
 * the fields, so rules that tie several lines together wait for Check. Finish adds the lane shapes
 * of a bent piece, and Read copies the result once per zone.
 */
using static Farlane.Game.TrackDatabase;

namespace Farlane.Game;

/// <summary>Reads one entry of pieces.txt.</summary>
sealed class PieceReader
{
    readonly TrackBlock m_block;
    readonly List<ZoneInfo> m_allZones;
    readonly List<SplineKnot> m_knots = [];
    readonly List<CameraGate> m_gates = [];

    TrackPiece m_piece;
    List<ZoneInfo> m_zones;
    Vector3 m_exit = Vector3.UnitZ;

    PieceReader(TrackBlock block, List<ZoneInfo> zones)
    {
        m_block = block;
        // Both begin as the full list, so an entry without a "zones" line stands in every zone.
        m_allZones = m_zones = zones;
        // Looked up ahead of the other lines, because a piece cannot be made without its type. The
        // line may thus stand anywhere in the entry, and Take passes over it.
        TrackLine type = block.Lines.FirstOrDefault(line => line.Key == "type") ?? throw Error("has no type");
        m_piece = new(block.Name, type.Choice<PieceType>());
    }

    /// <summary>The piece once for each of its zones; the air once, in none.</summary>
    public static IEnumerable<TrackPiece> Read(TrackBlock block, List<ZoneInfo> zones)
    {
        var reader = new PieceReader(block, zones);
        foreach (TrackLine line in block.Lines)
            reader.Take(line);
        // Must run before Finish, which fills in the length of bent pieces; Check takes a length
        // for the sign of a "length" line.
        reader.Check();

        TrackPiece piece = reader.Finish();
        // The air keeps NoZone as its index, which StandsIn accepts for any zone.
        if (piece.PieceType == PieceType.EmptyAir)
            return [piece];
        return reader.m_zones.Select(zone => piece with { ZoneIndex = zones.IndexOf(zone), ObjectName = $"{zone.Code}_{piece.Name}" });
    }

    void Take(TrackLine line)
    {
        switch (line.Key)
        {
            case "type":
                break;
            case "zones":
                m_zones = line.Word() == "all" ? m_allZones : [.. line.Words.Skip(1).Select(name => ZoneNamed(name, line))];
                break;
            case "knot":
                AddKnot(line);
                break;
            case "exit":
                m_exit = Direction(line, 0);
                break;
            case "camera":
                // Values 0 to 6 are distance, position and aim; a wide pair may follow at 7 to 12.
                // Without it the index 1 makes the wide view repeat the normal one.
                int wide = line.ValueCount > 7 ? 7 : 1;
                m_gates.Add(new(line.Float(), line.Vector(1), line.Vector(4), line.Vector(wide), line.Vector(wide + 3)));
                break;
            default:
                m_piece = WithValueOf(line);
                break;
        }
    }

    /// <summary>
    /// Returns a changed copy, so the last of several lines with one key wins. Lanes are joined bit
    /// by bit: "missing left right" gives 1 | 4 = 5.
    /// </summary>
    TrackPiece WithValueOf(TrackLine line) => line.Key switch
    {
        "length" when line.Float() <= 0 || line.Float(1) < line.Float() => throw line.Error("a length is two numbers above 0, the smaller first"),
        "length" => m_piece with { MinLength = line.Float(), MaxLength = line.Float(1) },
        "weight" => m_piece with { Weight = line.Weight() },
        "missing" => m_piece with { MissingLanes = line.Choices<LaneSet>().Aggregate((all, lane) => all | lane) },
        "action" => m_piece with { TrackAction = line.Choice<TrackAction.Action>() },
        "handback" => m_piece with { StartTransitionFrame = line.Int() },
        _ => throw line.UnknownKey(),
    };

    ZoneInfo ZoneNamed(string name, TrackLine line) => m_allZones.Find(zone => zone.Name == name) ?? throw line.Error($"there is no zone {name}");

    void AddKnot(TrackLine line)
    {
        var knot = new SplineKnot(line.Vector(), line.ValueCount > 3 ? Direction(line, 3) : Vector3.UnitY);
        if (m_knots.Count == 0 && knot.Position != Vector3.Zero)
            throw line.Error("the first knot is 0 0 0");
        // Only neighbours are compared, so a path may return to an earlier place.
        if (m_knots.Count > 0 && knot.Position == m_knots[^1].Position)
            throw line.Error("two knots lie in one place");
        m_knots.Add(knot);
    }

    static Vector3 Direction(TrackLine line, int index) => line.Vector(index) != Vector3.Zero ? line.Vector(index) : throw line.Error("0 0 0 is no direction");

    void Check()
    {
        bool hasLength = m_piece.MaxLength > 0;
        // These ranges rest on the order of PieceType: moving a member there changes what is
        // checked here. GapLead lies outside both and counts as a straight.
        bool isGap = m_piece.PieceType is >= PieceType.Gap and <= PieceType.GapRight;
        bool isBent = m_piece.PieceType is >= PieceType.CurveLeft and <= PieceType.SlopeDown || IsSetPiece(m_piece.PieceType);
        if (isBent && (hasLength || m_knots.Count < 2))
            throw Error("needs at least two knots and no length");
        if (!isBent && (!hasLength || m_knots.Count > 0))
            throw Error("is a straight: it needs a length and no knots");
        if (isGap != (m_piece.MissingLanes != LaneSet.None))
            throw Error("is wrong: gaps, and only gaps, miss lanes");
        // Looks for the letters anywhere in the name, so a curve called "bend" is refused too.
        if (m_piece.Name.Contains("end") != (m_piece.PieceType == PieceType.GapLead))
            throw Error("is named wrongly: pieces before a gap, and only those, have \"end\" in their name");
        // With four keyframes handback may be 0, 1 or 2. A single keyframe fails with any value.
        if (m_gates.Count > 0 && (m_piece.StartTransitionFrame < 0 || m_piece.StartTransitionFrame > m_gates.Count - 2))
            throw Error("would never hand the camera back: handback must lie before the last keyframe");
    }

    TrackPiece Finish()
    {
        if (m_knots.Count == 0)
            return m_piece;

        var middle = new SplineShape(m_knots, m_exit);
        // The shapes must stand in the order of Track.Lane, since Shape picks the middle one by
        // its number.
        return m_piece with
        {
            LaneShapes = [middle.Beside(-Track.LaneWidth), middle, middle.Beside(Track.LaneWidth)],
            MinLength = middle.Length,
            MaxLength = middle.Length,
            CameraKeyframes = m_gates,
        };
    }

    ContentError Error(string problem) => m_block.Heading.Error($"piece {m_block.Name} {problem}");
}
