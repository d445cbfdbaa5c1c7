using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Scarf(Figure figure, Line line) : Cloth(figure, line)
{
    readonly float m_length = line.Number("long");
    readonly float m_wide = line.Number("wide");

    public override void Make()
    {
        float y = Height(.97f) + Build.Neck * .6f, around = Build.Chest * .66f;
        var knot = V(.035f, y + .004f, -around - .032f);
        Put(new Solid(Colour, Bone.Chest) { Cell = .016f }).Add(new Hoop(V(0, y, .008f), around, .042f, Turn(6), .95f, .95f));
        Put(new Solid(Darker(Colour, .9f), Bone.Chest) { Cell = .014f }).Add(new Egg(knot, V(.042f, .04f, .034f)));
        if (Line.Has("tucked"))
            return;
        LongEnd(knot);
        if (!Line.Has("single"))
            ShortEnd(knot);
    }

    static Vector3 Flat => Vector3.Normalize(V(0, -.3f, 1));

    void LongEnd(Vector3 knot)
    {
        Vector3[] p =
        [
            knot,
            knot + V(.015f, -.1f * m_length, -.05f),
            knot + V(.02f, -.23f * m_length, -.085f),
            knot + V(.02f, -.36f * m_length, -.11f),
            knot + V(.03f, -.49f * m_length, -.125f),
        ];
        Skeleton.SetChain(p, Flying);
        Put(new Solid(Colour, Flying) { Cell = .016f })
            .Add(new Tube(p, [.032f, .055f * m_wide, .068f * m_wide, .076f * m_wide, .082f * m_wide], Flat, .2f / m_wide))
            .Keep(new Half(p[4] + V(0, .012f, 0), V(.1f, -1, 0)), .01f)
            .Paint(new Slab(p[4] + V(0, .085f, 0), V(1, .022f, 1), .001f, Turn(0, 0, 6)), Trim)
            .Paint(new Slab(p[4] + V(0, .022f, 0), V(1, .018f, 1), .001f, Turn(0, 0, 6)), Trim);
    }

    void ShortEnd(Vector3 knot)
    {
        Vector3[] p =
        [
            knot,
            knot + V(-.06f, -.07f, -.045f),
            knot + V(-.1f * m_wide, -.17f * m_length, -.07f),
            knot + V(-.12f * m_wide, -.26f * m_length, -.08f),
        ];
        Put(new Solid(Darker(Colour, .88f), Bone.Scarf1, Bone.Scarf2, Bone.Scarf3) { Cell = .016f })
            .Add(new Tube(p, [.03f, .045f * m_wide, .055f * m_wide, .06f * m_wide], Flat, .22f / m_wide))
            .Keep(new Half(p[3] + V(0, .01f, 0), V(0, -1, 0)), .01f)
            .Paint(new Half(p[3] + V(0, .045f, 0), Vector3.UnitY), Trim);
    }
}
