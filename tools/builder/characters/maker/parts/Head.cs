/*
 * Adds a head shape to the figure's skull, chosen by the style of the recipe line. Make picks one
 * method, and that method scales its shapes by the recipe's width, height and depth and by the
 * head's radius. The shapes go into Figure.Skull, the solid that other parts paint, pad and add
 * to, not into a solid of this part's own.
 */
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Gives the skull its shape.</summary>
sealed class Head(Figure figure, Line line) : Part(figure, line)
{
    readonly float m_wide = line.Number("wide");
    readonly float m_tall = line.Number("tall");
    readonly float m_deep = line.Number("deep");

    Solid Skull => Figure.Skull;

    public override void Make()
    {
        // A style that is not listed gives the round skull and raises no error.
        Action make = Line.Style switch
        {
            "box" => Box,
            "drum" => Can,
            "rock" => Rock,
            "frog" => Frog,
            _ => Round,
        };
        make();
    }

    void Box()
    {
        Skull.Add(new Slab(H(0, 0, 0), V(.95f * m_wide, .8f * m_tall, .8f * m_deep) * R, .22f * R));
    }

    void Can()
    {
        Skull.Add(new Drum(H(0, 0, 0), .92f * m_wide * R, .85f * m_wide * R, .82f * m_tall * R, .2f * R));
    }

    /// <summary>Slabs that settled against each other: no two sides alike.</summary>
    void Rock()
    {
        // Only this first slab follows the recipe's width and height. The three smaller ones keep
        // their size and place, and the recipe's depth is not used.
        Skull.Add(new Slab(H(0, -.02f, 0), V(.92f * m_wide, .74f * m_tall, .8f) * R, .12f * R, Turn(3, 4, 3)))
            .Add(new Slab(H(-.2f, .62f, -.06f), V(.62f, .3f, .6f) * R, .1f * R, Turn(-4, 12, 9)), .05f * R)
            .Add(new Slab(H(.42f, -.5f, .12f), V(.5f, .34f, .66f) * R, .1f * R, Turn(0, -10, 14)), .05f * R)
            .Add(new Slab(H(0, .34f, .66f), V(.74f, .15f, .3f) * R, .08f * R, Turn(14, 0, -3)), .05f * R);
    }

    void Frog()
    {
        Skull.Add(new Egg(H(0, -.1f, .05f), V(1.12f * m_wide, .78f * m_tall, .92f * m_deep) * R));
        foreach (float side in Sides)
            Skull.Add(new Egg(H(side * .55f * m_wide, .55f * m_tall, .22f), V(.4f, .42f, .4f) * R), .15f * R);
    }

    void Round()
    {
        // With the default .3 and a width of 1 each cheek is centred .6 out and reaches 1.02, just
        // past the skull's .98.
        float cheeks = Line.Number("cheeks", .3f);
        Skull.Add(new Egg(H(0, .06f, 0), V(.98f * m_wide, .94f * m_tall, .93f * m_deep) * R));
        foreach (float side in Sides)
            Skull.Add(new Egg(H(side * (.3f + cheeks) * m_wide, -.36f * m_tall, .16f), V(.42f, .38f, .46f) * R), .35f * R);
    }
}
