/*
 * Makes a single horn at one side of the head; a pair takes two instances. Each style gives its
 * points through P, which mirrors x by the side and scales by the recipe's size, and Start
 * supplies the solid they are added to. An unknown style throws.
 */
using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Horn(Figure figure, Line line, float side) : Part(figure, line)
{
    static readonly Vector3 s_bone = V(.95f, .88f, .7f);

    readonly Vector3 m_colour = line.Colour(0, s_bone);
    /// <summary>
    /// The tip falls back to the horn's colour, and that to bone. The lookup is repeated because a
    /// field initializer cannot read m_colour.
    /// </summary>
    readonly Vector3 m_tip = line.Colour(1, line.Colour(0, s_bone));
    readonly float m_size = line.Number("size");

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "ox" => Ox,
            "ram" => Ram,
            "antlers" => Antler,
            "nubs" => Nub,
            _ => throw Line.Wrong($"no horns called '{Line.Style}'"),
        };
        make();
    }

    /// <summary>A point in head radii from the horn's root; x leads outwards.</summary>
    Vector3 P(float x, float y, float z) => H(side * .6f, .55f, 0) + V(side * x, y, z) * R * m_size;

    Solid Start() => Put(new Solid(m_colour, Bone.Head) { Cell = .015f, Gloss = .45f, IsHorn = true });

    void Ox() => Start()
        .Add(new Tube([P(0, 0, 0), P(.5f, .02f, 0), P(.9f, .25f, 0), P(1.02f, .72f, .05f)],
            [.2f * R * m_size, .18f * R * m_size, .13f * R * m_size, .03f * R]))
        .Paint(new Egg(P(1.02f, .72f, .05f), new(.42f * R * m_size)), m_tip);

    void Ram()
    {
        Vector3[] curl =
        [
            P(-.1f, .1f, -.1f), P(.2f, .35f, -.35f), P(.5f, .2f, -.7f), P(.66f, -.25f, -.7f),
            P(.72f, -.5f, -.3f), P(.78f, -.4f, .08f), P(.86f, -.2f, .2f),
        ];
        // Six radii that grow with the size; the seventh, for the last of the seven curl points,
        // is added below unscaled, so the point stays equally fine on any horn.
        float[] thick = [.2f, .2f, .19f, .17f, .14f, .09f];
        Start()
            .Add(new Tube(curl, [.. thick.Select(radius => radius * R * m_size), .03f * R]))
            .Paint(new Egg(P(.8f, -.3f, .15f), new(.3f * R * m_size)), m_tip);
    }

    /// <summary>
    /// Size stretches the antlers through P but leaves their thickness alone, unlike the other
    /// styles. All that lies above .98 on the horn's own scale takes the tip colour.
    /// </summary>
    void Antler() => Start()
        .Add(new Tube([P(-.15f, .1f, -.05f), P(.2f, .6f, -.15f), P(.35f, 1.15f, -.1f), P(.2f, 1.6f, 0)], [.1f * R, .1f * R, .09f * R, .06f * R]))
        .Add(new Tube(P(.16f, .55f, -.15f), P(.62f, .9f, -.05f), .085f * R, .055f * R), .06f * R)
        .Add(new Tube(P(.34f, 1.05f, -.1f), P(.78f, 1.42f, -.1f), .08f * R, .055f * R), .06f * R)
        .Add(new Tube(P(.0f, .4f, -.1f), P(-.1f, .72f, .2f), .08f * R, .055f * R), .06f * R)
        .Paint(new Half(P(0, .98f, 0), -Vector3.UnitY), m_tip);

    /// <summary>
    /// The paint starts at .42 between ends at .15 and .6, so about the upper two fifths are tip.
    /// </summary>
    void Nub() => Start()
        .Add(new Tube(P(-.15f, .15f, 0), P(.02f, .6f, -.1f), .14f * R * m_size, .07f * R * m_size))
        .Paint(new Half(P(0, .42f, 0), -Vector3.UnitY), m_tip);
}
