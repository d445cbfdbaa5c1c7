using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Eye : Part
{
    readonly float m_side;
    readonly float m_size;
    readonly Vector3 m_iris;

    // Where it meets the skull, which way it looks, and its own egg.
    readonly Vector3 m_place;
    readonly Vector3 m_outward;
    readonly Quaternion m_turn;
    readonly Vector3 m_radii;
    readonly Vector3 m_centre;

    public Eye(Figure figure, Line line, float side) : base(figure, line)
    {
        m_side = side;
        m_size = line.Number("size");
        m_iris = line.Colour(0, V(.2f, .55f, .55f));
        m_place = figure.IsFrog ? H(side * .55f, .6f, .53f) : OnHead(side * 23 * line.Number("apart"), 6 + line.Number("high", 0));
        m_outward = Vector3.Normalize(Vector3.Lerp(Vector3.Normalize(figure.Skull.Slope(m_place)), Vector3.UnitZ, .42f));
        m_turn = Between(Vector3.UnitZ, m_outward) * Turn(0, 0, -side * 5);
        m_radii = (line.Style == "lamp" ? V(.25f, .25f, .13f) : V(.235f, .3f, .13f)) * R * m_size;
        m_centre = m_place - m_outward * m_radii.Z * .35f;
    }

    public override void Make()
    {
        if (Line.Style == "none")
            return;
        if (Line.Style == "lamp")
        {
            Lamp();
            return;
        }
        Ball();
        // How far the lid is open, and how it slants.
        var (drop, tilt) = Line.Style switch
        {
            "sleepy" => (.12f, 4f),
            "keen" => (.42f, -20f),
            "fierce" => (.3f, -28f),
            "gentle" => (.72f, 5f),
            _ => (.76f, -5f),
        };
        Lid(drop, tilt);
        if (m_side < 0 || !Figure.HasEyePatch)
            Shut();
        if (Line.Has("lashes"))
            Lashes(drop);
        if (Line.Has("brows"))
            Brow(tilt);
    }

    /// <summary>A point in front of the eye, by its own radii.</summary>
    Vector3 On(float x, float y) => m_centre + Vector3.Transform(V(x * m_radii.X, y * m_radii.Y, m_radii.Z * .8f), m_turn);

    Egg Disc(float x, float y, float radius)
        => new(On(x, y), V(m_radii.X * radius * 1.08f, m_radii.X * radius * 1.22f, m_radii.Z * 1.2f), m_turn);

    void Lamp()
    {
        Put(new Solid(m_iris, Bone.Head) { Cell = .011f, Gloss = 1, Glow = .75f }).Add(new Egg(m_centre, m_radii, m_turn))
            .Paint(Disc(.3f, .35f, .22f), White);
        Put(new Solid(Line.Colour(1, Gold), Bone.Head) { Cell = .012f, Gloss = .7f })
            .Add(new Hoop(m_place, m_radii.X, .05f * R * m_size, m_turn * Turn(90)));
    }

    void Ball()
    {
        // Pupils look a little inwards: eyes that meet yours.
        float gaze = -m_side * .16f;
        Solid eye = Put(new Solid(White, Bone.Head) { Cell = .011f, Gloss = 1 }).Add(new Egg(m_centre, m_radii, m_turn));
        if (Line.Style == "dot")
            eye = Put(new Solid(Ink, Bone.Head) { Cell = .01f, Gloss = 1 })
                .Add(new Egg(On(gaze * 1.3f, 0) - m_outward * m_radii.Z * .75f, m_radii * V(.6f, .6f, 1.25f), m_turn));
        else
            eye.Paint(Disc(gaze, -.04f, .66f), m_iris).Paint(Disc(gaze, -.02f, .42f), V(.07f, .06f, .1f));
        eye.Paint(Disc(gaze + .2f, .34f, .19f), Vector3.One).Paint(Disc(gaze - .22f, -.36f, .09f), Vector3.One);
    }

    void Lid(float drop, float tilt)
    {
        var (sin, cos) = (MathF.Sin(float.DegreesToRadians(tilt)), MathF.Cos(float.DegreesToRadians(tilt)));
        Put(new Solid(Darker(Line.Colour(1, Figure.Skull.Colour), .93f), Bone.Head) { Cell = .012f })
            .Add(new Egg(m_centre, m_radii * 1.13f + V(0, .01f, .012f) * R, m_turn))
            .Keep(new Half(On(0, drop), Vector3.Transform(V(-m_side * sin, -cos, -.25f), m_turn)), .012f * R);
    }

    /// <summary>The closed eye. Clips keep it as small as a point, and draw it down from its upper edge.</summary>
    void Shut()
    {
        Vector3 edge = V(0, m_centre.Y + m_radii.Y * 1.1f, m_centre.Z);
        Figure.Skeleton.Set(Bone.Lids, edge, edge);
        Vector3 skin = Darker(Line.Colour(1, Figure.Skull.Colour), .93f);

        // On black fur a black line would not show.
        Vector3 lashes = skin.Length() < .34f ? Lighter(skin) : Ink;
        Solid crescent = new Solid(lashes).Add(Disc(0, .42f, .85f)).Cut(Disc(0, .62f, .85f))
            .Keep(new Half(On(0, .2f), Vector3.Transform(Vector3.UnitY, m_turn)));
        Put(new Solid(skin, Bone.Lids) { Cell = .012f, Facing = m_outward })
            .Add(new Egg(m_centre, m_radii * V(1.15f, 1.17f, Line.Style == "dot" ? 1.4f : 1.2f) + V(0, .012f, .014f) * R, m_turn))
            .Paint(crescent, lashes);
    }

    void Lashes(float drop)
    {
        for (int i = 0; i < 3; i++)
        {
            var root = On(m_side * (.7f + .12f * i), drop - .1f * i);
            var tip = On(m_side * (1.15f + .2f * i), drop + .22f - .22f * i) + m_outward * .03f * R;
            Put(new Solid(Ink, Bone.Head) { Cell = .008f }).Add(new Tube(root, tip, .022f * R, .01f * R));
        }
    }

    void Brow(float tilt)
    {
        var inner = On(-m_side * .7f, 1.28f + tilt * .008f) + m_outward * .02f * R;
        var outer = On(m_side * .8f, 1.3f - tilt * .008f);
        Put(new Solid(Line.Colour(1, Darker(Figure.Skull.Colour, .55f)), Bone.Head) { Cell = .012f })
            .Add(new Tube(inner, outer, .06f * R, .035f * R));
    }
}
