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
        "star" => [Star()],
        "mantle" => [Behind((0, 84, .03f), (0, 60, .13f), (0, 20, .42f), (0, -20, .7f))],
        "heart" => [new Solid(m_colour).Add(Behind((-16, 50, .2f), (0, 14, .03f))).Add(Behind((16, 50, .2f), (0, 14, .03f)))],
        "tabby" => ((float[])[-1, 0, 1]).Select(i => Behind((i * 40, 76, .06f), (i * 34, 54, .12f), (i * 26, 18, .02f))),
        "fawn" => Sides.SelectMany(Spots),
        "mask" => [new Egg(H(0, .04f, .7f), V(1.1f, .36f * Line.Number("size"), .8f) * R)],
        "cap" => [new Half(H(0, .34f, 0), V(0, -1, .35f))],
        "patch" => [new Egg(H(.42f, .1f, .6f), V(.42f, .5f, .6f) * R), new Egg(H(-.5f, .4f, -.6f), V(.5f, .45f, .6f) * R)],
        "dots" => Enumerable.Range(0, 9).Select(i => new Egg(OnHead(120 + i % 3 * 60 + i / 3 * 30, -5 + i / 3 * 28), V(.1f, .1f, .1f) * R)),
        "rings" => Enumerable.Range(0, 3).Select(i => new Slab(H(0, .62f - i * .42f, 0), V(2, .09f, 2) * R, .01f, Turn(0, 0, i * 7 - 6))),
        _ => throw Line.Wrong($"no markings called '{Line.Style}'"),
    };

    /// <summary>The compass star that is inlaid in the road, too.</summary>
    Solid Star()
    {
        var star = new Solid(m_colour);
        foreach (var (aside, up) in new[] { (0, 80), (38, 45), (0, 10), (-38, 45) })
            star.Add(Behind((0, 45, .16f), (aside, up, .01f)));
        return star;
    }

    /// <summary>A row from the crown to the nape.</summary>
    IEnumerable<Egg> Spots(float side)
        => new[] { (20, 68), (27, 49), (30, 30), (27, 11), (19, -8) }
            .Select(((int Aside, int Up) at) => new Egg(OnHead(180 + side * at.Aside, at.Up), new(.095f * R)));

    /// <summary>A stripe on the back of the head. Its points lie so many degrees aside and up; it is so many head radii wide there.</summary>
    Tube Behind(params (float Aside, float Up, float Wide)[] points)
        => new([.. points.Select(at => OnHead(180 - at.Aside, at.Up))], [.. points.Select(at => at.Wide * R)]);
}
