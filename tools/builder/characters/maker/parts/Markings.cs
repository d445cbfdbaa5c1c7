using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Paint on the skull that reads from behind: stripes, a cap, a star, patches.</summary>
sealed class Markings(Figure figure, Line line) : Part(figure, line)
{
    readonly Vector3 m_colour = line.Colour(0, figure.SecondFur);

    public override void Make()
    {
        foreach (Shape mask in Masks())
            Figure.Skull.Paint(mask, m_colour);
    }

    IEnumerable<Shape> Masks() => Line.Style switch
    {
        "stripes" =>
        [
            .. Sides.Select(side => new Slab(H(side * .44f, .3f, -.1f), V(.15f, 2, 1.05f) * R, .1f * R, Turn(0, side * -6, side * 9))),
            new Egg(H(0, -.5f, 1f), V(.4f, .5f, .5f) * R),
        ],
        "stripe" => [new Slab(H(0, .3f, -.2f), V(.17f, 2, 1.15f) * R, .1f * R)],
        "mask" => [new Egg(H(0, .04f, .7f), V(1.1f, .36f * Line.Number("size"), .8f) * R)],
        "cap" => [new Half(H(0, .34f, 0), V(0, -1, .35f))],
        "patch" => [new Egg(H(.42f, .1f, .6f), V(.42f, .5f, .6f) * R), new Egg(H(-.5f, .4f, -.6f), V(.5f, .45f, .6f) * R)],
        "dots" => Enumerable.Range(0, 9).Select(i => new Egg(OnHead(120 + i % 3 * 60 + i / 3 * 30, -5 + i / 3 * 28), V(.1f, .1f, .1f) * R)),
        "rings" => Enumerable.Range(0, 3).Select(i => new Slab(H(0, .62f - i * .42f, 0), V(2, .09f, 2) * R, .01f, Turn(0, 0, i * 7 - 6))),
        _ => throw Line.Wrong($"no markings called '{Line.Style}'"),
    };
}
