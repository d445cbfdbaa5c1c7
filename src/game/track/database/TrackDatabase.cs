namespace Farlane.Game;

/// <summary>The zones of the world and the pieces that the road is laid from.</summary>
public sealed partial class TrackDatabase
{
    public const string PiecesFile = "track/pieces.txt";
    public const string ZonesFile = "track/zones.txt";

    /// <summary>The zone of what lies in none: the empty air.</summary>
    public const int NoZone = -1;

    readonly List<TrackPiece> m_pieces;

    TrackDatabase(List<ZoneInfo> zones, List<TrackPiece> pieces)
    {
        Zones = zones;
        m_pieces = pieces;
    }

    public enum PieceType
    {
        EmptyAir,
        Start,
        Straight,
        GapLead,
        CurveLeft,
        CurveRight,
        SlopeUp,
        SlopeDown,
        Gap,
        GapLeft,
        GapMiddle,
        GapRight,
        Springs,
        Boss,
        SetPieceLoop,
        SetPieceCorkscrew,
        SetPieceBend,
    }

    public IReadOnlyList<ZoneInfo> Zones { get; }

    /// <summary>Each piece once for every zone that it stands in.</summary>
    public IReadOnlyList<TrackPiece> Pieces => m_pieces;

    public static TrackDatabase Load()
    {
        List<ZoneInfo> zones = [.. TrackBlock.ReadAll(ZonesFile, "zone").Select(ZoneReader.Read)];
        List<TrackPiece> pieces = [.. TrackBlock.ReadAll(PiecesFile, "piece").SelectMany(block => PieceReader.Read(block, zones))];
        return new(zones, pieces);
    }

    public static bool IsSetPiece(PieceType t) => t is >= PieceType.SetPieceLoop and <= PieceType.SetPieceBend;

    /// <summary>The zone of that name, in any case of letters; <see cref="NoZone"/> when there is none.</summary>
    public int FindZone(string? name)
    {
        for (int i = 0; i < Zones.Count; i++)
            if (string.Equals(Zones[i].Name, name, StringComparison.OrdinalIgnoreCase))
                return i;
        return NoZone;
    }

    /// <summary>A piece of the type in the zone: drawn by weight when there are several and a generator is given, else the first.</summary>
    public TrackPiece GetPiece(PieceType type, int zone, Random? rng = null)
    {
        List<TrackPiece> fitting = m_pieces.FindAll(piece => piece.PieceType == type && piece.StandsIn(zone));
        if (fitting.Count == 0)
            throw new ContentError($"{PiecesFile}: zone {zone} has no piece of type {type}");
        return fitting.Count == 1 || rng is null ? fitting[0] : rng.DrawByWeight(fitting, piece => piece.Weight);
    }

    /// <summary>The gap that misses exactly these lanes.</summary>
    public TrackPiece GetGap(LaneSet missing, int zone)
        => m_pieces.Find(piece => piece.MissingLanes == missing && piece.StandsIn(zone))
            ?? throw new ContentError($"{PiecesFile}: zone {zone} has no gap that misses {missing}");
}
