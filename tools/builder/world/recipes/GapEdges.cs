using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// Where the floor stops: a coral lip and a face down to the water. From afar a gap is only the top of its far face, some pixels
/// high, so that top is nearly black at every hour. Below it stands masonry, which fills the picture of a jump.
/// Ends stand at the origin with the hole towards +z.
/// </summary>
public static class GapEdges
{
    const float Width = TrackPiece.LaneWidth;

    /// <summary>How far down the black reaches.</summary>
    const float BlackDepth = 1.3f;

    static readonly Colour Abyss = "#12061A";

    /// <summary>The end of one lane. Two thinner lines before the lip count the last steps.</summary>
    public static Mesh OfLane(ZoneStyle zone)
    {
        Mesh end = Face(zone, Abyss).Append(Shapes.Box(Width + 0.1f, 0.26f, 0.9f, 0.05f).Paint(Signal.Hurt).Glowing(0.9f).At(0, -0.12f, -0.16f));
        for (int i = 1; i <= 2; i++)
            end.Append(Shapes.Box(Width + 0.04f, 0.10f, 0.28f - 0.06f * i, 0.02f).Paint(Signal.Hurt).Glowing(0.7f).At(0, -0.075f, -0.18f - i * 1.5f));
        return end;
    }

    /// <summary>The ends of both shoulders, each with a warning post.</summary>
    public static Mesh OfShoulders(ZoneStyle zone) => Shoulders(zone, Abyss, Mesh.Join(
        Joinery.BandedPole(Signal.Hurt, Signal.HurtStripe, 2, 0.28f, 4).Glowing(0.6f),
        Shapes.Ball(0.42f, 8).Paint(Signal.Hurt).Glowing().At(0, 1.85f, 0)));

    /// <summary>The whole width without lip, warning or black, where the lanes go on as a bridge.</summary>
    public static Mesh Abutment(ZoneStyle zone)
    {
        Mesh bollard = Mesh.Join(
            Shapes.Cylinder(0.34f, 1.0f, 8, 0.08f).Paint(zone.KerbOne.Darker(0.2f), zone.KerbOne),
            Shapes.Ball(0.24f, 8).Paint(Signal.Lit).Glowing(0.8f).At(0, 0.92f, 0));
        return Face(zone, zone.WallFoot).InRow(3, Vector3.UnitX * Width).At(0, -0.1f, 0).Append(Shoulders(zone, zone.WallFoot, bollard));
    }

    /// <summary>The walls beside a missing lane, where there is floor next to it.</summary>
    public static Mesh Along(ZoneStyle zone, Station[] path, int lane, int[] missing)
    {
        var walls = new Mesh();
        foreach (int side in new[] { -1, 1 }.Where(side => !missing.Contains(lane + side)))
        {
            float x = (lane + side / 2f) * Width;
            Mesh Strip(float back0, float y0, float back1, float y1, Colour from, Colour to) => side < 0
                ? Road.Strip(path, new(x - back0, y0), new(x - back1, y1), from, to)
                : Road.Strip(path, new(x + back1, y1), new(x + back0, y0), to, from);
            walls.Append(Strip(0, 0.02f, 0, -0.14f, Signal.Hurt, Signal.Hurt).Glowing(0.9f))
                .Append(Strip(0, -0.14f, 0, -BlackDepth, Abyss, Shade(zone)))
                .Append(Strip(0, -BlackDepth, 0, TrackPiece.FootY, zone.WallFoot, zone.WallFoot));
            if (Math.Abs(lane + side) <= 1)
                walls.Append(Strip(0.3f, 0.02f, 0, 0.02f, Signal.Hurt, Signal.Hurt).Glowing(0.9f));
        }
        return walls;
    }

    /// <summary>What drifts on the water below ten metres of a gap: the picture of a long leap shows little else.</summary>
    public static Mesh Adrift(ZoneStyle zone)
    {
        const int Things = 10;
        var random = new Random(6);
        var adrift = new Mesh();
        for (int i = 0; i < Things; i++)
        {
            float across = (i % 2 == 0 ? -1 : 1) * (0.8f + 6 * random.NextSingle());
            Mesh thing = zone.Adrift[i % zone.Adrift.Length].Copy().Turned(random.Next(360)).Scaled(1 + 0.7f * random.NextSingle());
            adrift.Append(thing.At(across, Backdrop.WaterY + 0.05f, (i + 0.5f) * TrackPiece.Module / Things));
        }
        return adrift;
    }

    /// <summary>Foam before the end of the whole road.</summary>
    public static Mesh Shore()
    {
        var shore = new Mesh();
        foreach (float across in (ReadOnlySpan<float>)[-7.7f, 7.7f])
            for (int edge = 0; edge <= 1; edge++)
                shore.Add(new(across, Backdrop.WaterY + 0.02f, 0.3f + edge * 2.4f), Vector3.UnitY, new Vector2(edge, across));
        shore.Quad(0, 1, 3, 2);
        return shore;
    }

    static Mesh Shoulders(ZoneStyle zone, Colour top, Mesh post) => Mesh.Join(
        Face(zone, top).Scaled(1.14f, 1, 1).At(6.2f, 0, 0),
        Shapes.Box(2.9f, 0.42f, 0.5f, 0.08f).Paint(zone.WallTop, zone.WallTop.Lighter(0.15f)).At(6.15f, -0.05f, -0.1f),
        post.At(5.2f, 0, -0.5f)).Mirrored();

    static Colour Shade(ZoneStyle zone) => zone.WallFoot.Darker(0.55f);

    static Mesh Face(ZoneStyle zone, Colour top)
    {
        const float CourseHeight = 0.95f, Joint = 0.08f;
        const int Courses = 8, Footings = 3;   // down to the reef, which shows through the water, also below a high road
        Colour stone = zone.WallTop.Towards(zone.WallFoot, 0.35f);

        // Glow on a dark paint adds no light, but keeps the mist off it.
        Mesh face = Mesh.Join(
            Shapes.Box(Width + 0.2f, BlackDepth, 0.8f, 0.05f).Paint(top.Towards(Shade(zone), 0.5f), top).Glowing().At(0, -0.1f - BlackDepth, -0.2f),
            Shapes.Box(Width + 0.2f, -0.1f - BlackDepth - TrackPiece.FootY, 0.7f, 0).Paint(zone.WallFoot).At(0, TrackPiece.FootY, -0.2f));
        float foot = -0.1f - BlackDepth;
        for (int course = 0; course < Courses + Footings; course++)
        {
            float height = course < Courses ? CourseHeight : 2 * CourseHeight;
            foot -= height;
            float split = course % 2 == 0 ? 0.35f : -0.5f, half = Width / 2;
            foreach ((float from, float to) in new[] { (-half, split), (split, half) })
            {
                Colour own = stone.Lighter(0.06f * ((course + (from < split ? 1 : 0)) % 3));
                face.Append(Stone(from, to - Joint, foot, foot + height - Joint).Paint(own.Darker(0.15f), own).Glowing(0.2f));
            }
        }
        return face;
    }

    /// <summary>Only its face: a road has many ends.</summary>
    static Mesh Stone(float left, float right, float foot, float top)
    {
        const float Front = 0.17f;
        var stone = new Mesh();
        stone.Add(new(left, foot, Front), Vector3.UnitZ);
        stone.Add(new(right, foot, Front), Vector3.UnitZ);
        stone.Add(new(right, top, Front), Vector3.UnitZ);
        stone.Add(new(left, top, Front), Vector3.UnitZ);
        stone.Quad(0, 1, 2, 3);
        return stone;
    }
}
