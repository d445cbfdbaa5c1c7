/*
 * Builds one hand at the end of an arm, on the side given to the constructor. Make picks a shape
 * by style, and a word it doesn't know gives a mitten instead of an error. Wrist, direction, turn
 * and size are worked out once and shared by the builders, which measure outward from the wrist
 * along the arm.
 */
using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Hand(Figure figure, Line line, float side) : Part(figure, line)
{
    readonly Bone m_bone = Of(side, Bone.HandL, Bone.HandR);
    readonly Vector3 m_colour = line.Colour(0, figure.Fur);
    readonly Vector3 m_wrist = figure.Anatomy.Wrist(side);
    readonly Vector3 m_way = Anatomy.ArmWay(side);
    /// <summary>
    /// Lays the upright axis of a shape along the arm. It asks for the direction again because a
    /// field initialiser can't read m_way.
    /// </summary>
    readonly Quaternion m_turn = UpTo(-Anatomy.ArmWay(side));
    readonly float m_size = figure.Anatomy.Build.Hand;

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "wing" => Wing,
            "claw" => Claw,
            "glove" => Glove,
            _ => Mitten,
        };
        make();
    }

    /// <summary>Three feathers that spread from the wrist; wide enough to be seen from behind.</summary>
    void Wing()
    {
        for (int i = 0; i < 3; i++)
        {
            // Later feathers lean further back, by -.25, -.63 and -1.01. Normalising keeps that
            // lean from changing their length, which the next line sets.
            var tip = Vector3.Normalize(m_way + V(0, -.15f, -.25f - .38f * i));
            Vector3[] feather = [m_wrist - m_way * .03f, m_wrist + tip * .07f * m_size, m_wrist + tip * (.15f - .015f * i) * m_size];
            // At right angles to the feather, so that it can be flattened. Were the two vectors
            // parallel, normalising would give no usable direction.
            var across = Vector3.Normalize(Vector3.Cross(tip, m_way + V(0, .3f, 0)));
            Put(new Solid(i == 1 ? Line.Colour(1, m_colour) : m_colour, m_bone) { Cell = .014f })
                .Add(new Tube(feather, [.03f * m_size, .042f * m_size, .014f * m_size], across, .5f));
        }
    }

    void Claw()
    {
        // The notch is centred at .13, near the ring's far edge at .07 + .042 + .02 = .132, so it
        // faces away from the wrist.
        Put(new Solid(m_colour, m_bone) { Gloss = .5f })
            .Add(new Hoop(m_wrist + m_way * .07f * m_size, .042f * m_size, .02f * m_size, Between(Vector3.UnitY, Vector3.UnitX)))
            .Cut(new Slab(m_wrist + m_way * .13f * m_size, V(.03f, .03f, .022f) * m_size, .005f, m_turn));
        Put(new Solid(Darker(m_colour), m_bone) { Gloss = .5f })
            .Add(new Drum(m_wrist + m_way * .005f, .034f * m_size, .034f * m_size, .02f * m_size, .006f, m_turn));
    }

    /// <summary>Four fingers that melt together; a groove keeps them apart.</summary>
    void Mitten()
    {
        var palm = m_wrist + m_way * .052f * m_size;
        var groove = palm + m_way * .08f * m_size + V(side * .04f, .04f, .013f) * m_size;
        var grooveEnd = palm + m_way * .055f * m_size + V(side * .03f, .03f, .013f) * m_size;
        // The groove is cut last, because it has to go through the palm and fingers after they
        // have melted together.
        Put(new Solid(m_colour, m_bone) { Cell = .0125f })
            .Add(new Egg(palm, V(.04f, .055f, .05f) * m_size, m_turn))
            .Add(new Egg(palm + m_way * .035f * m_size, V(.034f, .034f, .048f) * m_size, m_turn), .02f)
            .Cut(new Tube(groove, grooveEnd, .004f, .003f), .008f);
        var tip = palm + m_way * .028f * m_size + V(-side * .012f, 0, .062f) * m_size;
        // The thumb has a bone of its own, and its root starts inside the palm so that no gap
        // opens between them.
        Solid thumb = Put(new Solid(m_colour, Of(side, Bone.ThumbL, Bone.ThumbR)) { Cell = .0125f })
            .Add(new Tube(palm + V(0, 0, .025f) * m_size, tip, .021f * m_size, .019f * m_size));
        thumb.IsFur = false;    // The light edge of fur would draw a ring on the hand when it points at the eye.
    }

    void Glove()
    {
        Mitten();
        // The cuff is never narrower than the arm: at size 1 an arm of .04 wins over .032 and
        // doesn't poke through.
        Put(new Solid(Line.Colour(1, m_colour), m_bone) { Cell = .0125f })
            .Add(new Hoop(m_wrist + m_way * .008f, MathF.Max(.032f * m_size, Build.Arm), .017f * m_size, m_turn));
    }
}
