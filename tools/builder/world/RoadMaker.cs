/*
 * Builds the road templates of a zone: straight modules, bent and gapped pieces, edges, the
 * station and what spans the road. Make is the entry; helpers return lists of elements made by the
 * SceneryWriter, which also takes the finished templates. Underfoot covers the floor from a seed
 * it is given, while Roadside and Tall draw on m_random and m_avenueProps, which run on from
 * template to template. So the order in which templates are made decides what stands beside the
 * road.
 */
using System.Numerics;
using System.Xml.Linq;
using Farlane.Meshes;
using Farlane.World;

namespace Farlane.Builder;

/// <summary>The road of one zone: modules for straights, a template for every bent piece and lane gap, edges, and places.</summary>
sealed class RoadMaker(SceneryWriter to, ZoneStyle zone)
{
    /// <summary>So many different modules follow each other.</summary>
    public const int Straights = 6;

    const float Module = TrackPiece.Module, VergeSpacing = 3.3f, LitterSeenUntil = 28, MarksSeenUntil = 60, LongestGrowth = 16, InlaySeenUntil = 110, IslandLength = 25;

    readonly Mesh m_inlay = TrackPiece.Inlay(zone);
    readonly Mesh m_bastion = Joinery.Bastion(zone);
    readonly Prop m_lamp = new(zone.Lamp, .16f);
    /// <summary>
    /// The fixed seed repeats the same sequence in every run; one draw more or less shifts all that
    /// come after it.
    /// </summary>
    readonly Random m_random = new(9);
    int m_avenueProps;

    public void Make(IEnumerable<PieceShape> pieces)
    {
        to.Material("pavement", zone.Pavement, "keyword RISES", "noShadow", "queue 2010");
        MakeStraights();
        foreach (PieceShape piece in pieces)
        {
            // Bent is asked first, so missing lanes of a bent piece are not looked at here. A
            // straight piece with its whole floor gets no template. With three lanes missing there
            // is no road, only what drifts there, or an empty template if the zone has nothing
            // adrift.
            if (piece.IsBent)
                to.Template(piece.Name, Bent(piece));
            else if (piece.Missing.Length is 1 or 2)
                to.Template(piece.Name, to.Road(TrackPiece.Build(zone, TrackPiece.Straight(Module), piece.Missing)));
            else if (piece.Missing.Length == 3)
                to.Template(piece.Name, zone.Adrift.Length > 0 ? to.Land((GapEdges.Adrift(zone), new Mesh())) : []);
        }
        to.Template("lane_edge", to.Solid(GapEdges.OfLane(zone)));
        to.Template("shoulder_edge", to.Solid(GapEdges.OfShoulders(zone)), to.Shore(GapEdges.Shore()));
        to.Template("landing", to.Land(Places.Landing(zone)));
        (Mesh land, Mesh shore) = Places.IslandRound(zone, IslandLength - 5);
        to.Template("island", to.Land((land.At(0, 0, IslandLength / 2), shore.At(0, 0, IslandLength / 2))));
        MakeStation();
        to.Template("gate", Spanning(zone.Gate));
        to.Template("garland", Spanning(zone.Garland));
    }

    object?[] Spanning(Overhead piece) =>
    [
        to.Prop(new Prop(piece.Frame, .22f), Matrix4x4.Identity),
        to.Solid(m_bastion, Matrix4x4.CreateTranslation(-Overhead.FootX, 0, 0)),
        to.Solid(m_bastion, Matrix4x4.CreateTranslation(Overhead.FootX, 0, 0)),
        piece.Ornaments.Select(to.Moving).ToList(),
    ];

    void MakeStraights()
    {
        Station[] path = TrackPiece.Straight(Module, steps: 2);
        TrackPiece road = TrackPiece.Build(zone, path);
        // The number picks litter, lamp side and inlay. As 6 divides by both 2 and 3, the pattern
        // runs on when the modules repeat: straight_5 has its lamp on side 1, straight_0 on side
        // -1, and inlays lie in 1 and 4.
        for (int i = 0; i < Straights; i++)
            to.Template($"straight_{i}", to.Road(road), Underfoot(road, path, i), Roadside(path, i));
        to.Template("clearing", to.Road(road), Underfoot(road, path, 0), Roadside(path, 0, hasAvenue: false));
    }

    void MakeStation()
    {
        const float Behind = 20, ClockTurns = -.02f;
        (Mesh building, Mesh hands, Vector3 clock) = Places.RelayStation(zone);
        // Turned first, then moved to -20, where the road behind the station begins; the other
        // order would put it at +20.
        Matrix4x4 back = Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateTranslation(0, 0, -Behind);
        to.Template("station",
            to.Solid(building),
            to.Turning(hands, Matrix4x4.CreateTranslation(clock), ClockTurns),
            Xml.Object(null, Xml.At(-Vector3.UnitZ * Behind), to.Road(TrackPiece.Build(zone, TrackPiece.Straight(Behind, steps: 4)))),
            to.Solid(GapEdges.Abutment(zone), back));
    }

    object?[] Bent(PieceShape piece)
    {
        switch (piece.Type)
        {
            case "SetPieceLoop":
                return [.. Parts(SetPiece.Loop(zone, piece.Path(1.6f))), MarksOnFlight(piece, -1), MarksOnFlight(piece, 1)];
            case "SetPieceCorkscrew":
                return [.. Parts(SetPiece.Corkscrew(zone, piece.Path(2), piece.Path(0.5f))), MarksOnFlight(piece, -1), MarksOnFlight(piece, 0), MarksOnFlight(piece, 1)];
            case "SetPieceBend":
                return Parts(SetPiece.Sweep(zone, piece.Path(2.5f)));
            default:
                Station[] path = piece.Path(2.5f);
                TrackPiece road = TrackPiece.Build(zone, path);
                // Straights as a seed lies just past the 0 to 5 of the modules, so a bend does not
                // reuse their seeds.
                return [to.Road(road), Underfoot(road, path, Straights), Roadside(path, 0)];
        }
    }

    object?[] Underfoot(TrackPiece road, Station[] path, int seed)
    {
        var random = new Random(seed);
        // Growth is cut into equal stretches of at most 16, each a detail of its own with its own
        // distance: a length of 40 gives 3 stretches of 13.3.
        float length = path[^1].Distance, stretch = length / MathF.Ceiling(length / LongestGrowth);
        List<XElement> parts =
        [
            to.Painted(zone.Underfoot.MarksAlong(path, random), MarksSeenUntil + length / 2),
            to.Detail(TrackPiece.Litter(zone, road.Lanes, seed), LitterSeenUntil + length / 2),
        ];
        // Stopping 1 short keeps rounding in the sum from adding a sliver at the end.
        for (float from = 0; from < length - 1; from += stretch)
            parts.Add(to.Detail(zone.Underfoot.GrowthAlong(path, from, from + stretch, random), LitterSeenUntil + stretch / 2));
        return [.. parts];
    }

    XElement MarksOnFlight(PieceShape piece, int lane)
        => to.Painted(zone.Underfoot.Pliable(lane).MarksAlong(piece.Path(0.5f), new Random(5 + lane)), InlaySeenUntil);

    object?[] Parts(SetPiece piece) =>
    [
        to.Road(piece.Road),
        to.Solid(piece.Dress),
        piece.Water.Indices.Count > 0 ? to.RunningWater(piece.Water) : null,
        piece.Heart is var (heart, place, turns) ? to.Turning(heart, place, turns) : null,
        piece.Ground is { } ground ? to.Land(ground) : null,
    ];

    /// <summary>In every module a lamp and, across the road, something tall; a course of other stone in every third; low things on the verges.</summary>
    IEnumerable<object?> Roadside(Station[] path, int firstModule, bool hasAvenue = true)
    {
        float length = path[^1].Distance;
        // A path of 2.6 modules counts as 3, each a third of its length. One shorter than half a
        // module gets no lamp or avenue, only verges.
        int modules = (int)MathF.Round(length / Module);
        for (int i = 0; i < modules; i++)
        {
            Station middle = TrackPiece.At(path, (i + .5f) * length / modules);
            // Even modules give -1, odd ones 1.
            int lampSide = (firstModule + i) % 2 * 2 - 1;
            yield return Lamp(middle, lampSide);
            if (hasAvenue)
                yield return Tall(middle, -lampSide);
            if ((firstModule + i) % 3 == 1)
                yield return to.Detail(m_inlay, InlaySeenUntil, middle.Place());
        }
        // Each side has three chances in four at every step. Where is lazy, so a side's roll comes
        // just before the draws for its own prop.
        for (float distance = VergeSpacing / 2; distance < length; distance += VergeSpacing)
            foreach (int side in new[] { -1, 1 }.Where(_ => m_random.NextSingle() < .75f))
                yield return to.Prop(
                    zone.Verges[m_random.Next(zone.Verges.Length)],
                    TrackPiece.At(path, distance).Place(side * (5.75f + m_random.NextSingle() * .6f), .05f, side > 0 ? 17 : 0));
    }

    object?[] Tall(Station station, int side)
    {
        // The count runs on over templates, so the avenue's props take turns instead of starting
        // anew with each piece.
        Prop prop = zone.Avenue[m_avenueProps++ % zone.Avenue.Length];

        // Wheels must face the runner on both sides; all else is turned round to lean towards the road.
        float turn = side > 0 && prop.Turning is null ? 180 : 0;
        // The scale stands first so that it enlarges the prop, by 1.1 to 1.35, but not its
        // distance from the road.
        Matrix4x4 place = Matrix4x4.CreateScale(1.1f + .25f * m_random.NextSingle()) * station.Place(side * Overhead.FootX, .45f, turn);
        return [to.Solid(m_bastion, station.Place(side * Overhead.FootX)), to.Prop(prop, place)];
    }

    object?[] Lamp(Station station, int side)
    {
        Matrix4x4 place = station.Place(side * 7.15f, .3f, side > 0 ? 0 : 180);
        // Lamp and light share one matrix, so they have to be moved together.
        return [to.Prop(m_lamp, place), Xml.Object(null, Xml.At(place), Xml.Of("Lamplight", ("colour", zone.LampLight.ToString())))];
    }
}
