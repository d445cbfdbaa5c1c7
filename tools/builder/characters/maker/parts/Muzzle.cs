/*
 * Shapes the lower face by the style of the recipe line. Broad, short and snout swell the skull
 * itself and paint it pale, while the button and the beak are solids of their own. Those styles
 * and the plain smile then hand over to the Mouth class, except the beak, which makes a lower half
 * for each expression instead. Noses and mouths are placed by degrees on the head, so the skull is
 * extended before they are added.
 */
using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Snout or beak, nose and mouth.</summary>
sealed class Muzzle(Figure figure, Line line) : Part(figure, line)
{
    static readonly Vector3 s_horn = V(.98f, .65f, .15f);

    readonly Vector3 m_pale = line.Colour(0, figure.SecondFur);
    readonly Vector3 m_nose = line.Colour(1, Ink);
    readonly float m_long = line.Number("long");
    readonly float m_wide = line.Number("wide");

    Solid Skull => Figure.Skull;

    public override void Make()
    {
        // A style that is not listed gives the snout. "smile" is a mouth on the bare face, and
        // "none" makes nothing at all.
        Action make = Line.Style switch
        {
            "none" => Nothing,
            "smile" => () => Mouth(-24),
            "button" => Button,
            "beak" => Beak,
            "broad" => Broad,
            "short" => Short,
            _ => Snout,
        };
        make();
    }

    void Button()
    {
        Put(new Solid(m_pale, Bone.Head) { Cell = .012f }).Add(new Egg(OnHead(0, -10), V(.11f * m_wide, .1f, .1f * m_long) * R));
        Mouth(-30);
    }

    void Broad()
    {
        Skull.Add(new Egg(H(0, -.36f, .62f), V(.66f * m_wide, .4f, .52f * m_long) * R), .2f * R)
            .Paint(new Egg(H(0, -.42f, .86f), V(.74f * m_wide, .47f, .6f * m_long) * R), m_pale);
        // Two nostrils in place of a nose. Their heading grows with the width, 13 degrees at 1, so
        // they stay spread over a wider muzzle.
        foreach (float side in Sides)
            Put(new Solid(m_nose, Bone.Head) { Cell = .01f })
                .Add(new Egg(OnHead(side * 13 * m_wide, -9), V(.1f, .065f, .06f) * R, Turn(0, 0, -side * 25)));
        Mouth(-34);
    }

    void Short()
    {
        Skull.Add(new Egg(H(0, -.3f, .76f), V(.4f * m_wide, .29f, .3f * m_long) * R), .16f * R)
            .Paint(new Egg(H(0, -.46f, .8f), V(.6f * m_wide, .45f, .62f) * R), m_pale);
        Nose(-10);
        Mouth(-27);
    }

    void Snout()
    {
        Skull.Add(new Tube([H(0, -.22f, .5f), H(0, -.3f, .72f + .42f * m_long)], [.42f * R * m_wide, .2f * R * m_wide]), .22f * R)
            .Paint(new Egg(H(0, -.52f, .75f), V(.72f * m_wide, .46f, .85f * m_long) * R), m_pale);
        Nose(-9);
        Mouth(-24);
    }

    void Nose(float height) => Put(new Solid(m_nose, Bone.Head) { Cell = .01f, Gloss = .8f })
        .Add(new Egg(OnHead(0, height, -.03f), V(.14f, .105f, .1f) * R));

    /// <param name="height">In degrees, at the middle of the lips.</param>
    void Mouth(float height)
    {
        // With "stern" no mouth is made at all, so the open ones for laughing and crying are
        // missing too.
        if (!Line.Has("stern"))
            new Mouth(Figure, Line, height).Make();
    }

    void Beak()
    {
        // A beak reads the line's colours anew: the first is the upper half and the second the
        // lower, which otherwise matches the upper. The pale and nose colours are not used.
        Vector3 upper = Line.Colour(0, s_horn), lower = Line.Colour(1, upper);
        float hook = Line.Number("hook", .1f), tall = Line.Number("tall");
        Solid beak = Put(new Solid(upper, Bone.Head) { Cell = .013f, Gloss = .5f })
            .Add(new Tube([H(0, -.06f, .72f), H(0, -.08f, .98f + .34f * m_long), H(0, -.18f - hook, 1.06f + .78f * m_long)],
                [.4f * R * tall, .3f * R * tall, .06f * R], Vector3.UnitX, .8f * m_wide))
            .Keep(new Half(H(0, -.19f, .9f), V(0, -1, -.12f)), .03f * R);
        if (Line.Has("banded"))
            beak.Paint(new Slab(H(0, 0, 1.1f + .2f * m_long), V(1, 1, .075f) * R, .001f, Turn(12)), lower)
                .Paint(new Slab(H(0, 0, 1.3f + .34f * m_long), V(1, 1, .06f) * R, .001f, Turn(12)), lower);
        // The upper half is made once on the head. The lower half is made three times, each on its
        // own expression bone and already opened by its angle, 0, 18 or 26 degrees.
        foreach (var (bone, open) in new[] { (Bone.Smile, 0f), (Bone.Laugh, 18f), (Bone.Cry, 26f) })
            LowerBeak(bone, lower, tall, open);
    }

    /// <param name="open">In degrees.</param>
    void LowerBeak(Bone bone, Vector3 colour, float tall, float open)
    {
        Vector3 hinge = H(0, -.2f, .7f);
        Skeleton.Set(bone, hinge, hinge);
        // Turns a point of the closed beak about the hinge; the hinge itself stays put.
        Vector3 At(Vector3 p) => hinge + Vector3.Transform(p - hinge, Turn(open));
        Solid beak = Put(new Solid(Darker(colour, .85f), bone) { Cell = .013f, Gloss = .5f })
            .Add(new Tube([At(H(0, -.2f, .7f)), At(H(0, -.27f, .98f + .5f * m_long))], [.3f * R * tall, .07f * R], Vector3.UnitX, .8f * m_wide))
            .Keep(new Half(At(H(0, -.2f, .9f)), Vector3.Transform(V(0, 1, .12f), Turn(open))), .03f * R);
        // A closed beak has no inside to show, so the tongue is painted only on the open ones.
        if (open > 0)
            beak.Paint(new Egg(At(H(0, -.2f, .95f)), V(.16f * m_wide, .06f, .34f * m_long) * R, Turn(open)), Tongue);
    }
}
