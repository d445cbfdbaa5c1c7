/*
 * Builds the rare things on the road from code and writes them as meshes, in one job that runs
 * again when this folder or the kit changes. Make calls one method for each model, and each of
 * these paints, places and joins simple shapes. Flat parts are extruded lying down, so they pass
 * through Upright first; after that, z is depth, and a smaller z is nearer to the runner.
 */
using Farlane.Meshes;
using Farlane.World;

namespace Farlane.Builder;

/// <summary>The rare things on the road. Each is centred on the origin, about 1.3 across, and faces the runner.</summary>
static class Finds
{
    /// <summary>
    /// ChallengePiece turns by 90 degrees for each index, so just four pieces close the circle.
    /// </summary>
    const int ChallengePieces = 4;
    const float Shine = .4f;

    static readonly Colour s_leaf = "#4FBF4A", s_leafDeep = "#1F7A4A", s_zest = "#E8F54A", s_zestDeep = "#8FCB2A";
    static readonly Colour s_coral = "#FF6B4E", s_ember = "#C42F3A", s_flame = "#FFC22E";

    public static IEnumerable<Job> All() => [new("finds", ["tools/builder/finds", "tools/builder/world/kit"], Make)];

    static void Make(Output to)
    {
        to.Mesh("models/finds/zestule", Zestule());
        to.Mesh("models/finds/token", Token());
        to.Mesh("models/events/NightRun", Lantern());
        to.Mesh("models/events/Harvest", AutumnLeaf());
        for (int i = 0; i < ChallengePieces; i++)
            to.Mesh($"models/finds/challenge_piece_{i}", ChallengePiece(i));
    }

    /// <summary>A fizzing fruit with a sprig of leaves, in a helper's turquoise cup.</summary>
    static Mesh Zestule()
    {
        // Moved out along z before it is tilted, so the leaf swings about the stem and not about
        // its own middle.
        Mesh leaf = Shapes.Ball(.2f, 8).Scaled(.7f, .35f, 1.5f).Paint(s_leafDeep, s_leaf).At(0, 0, .26f).Turned(0, -28);
        // Profiles are pairs of radius and height. The cup runs outside the fruit, then its rim
        // turns in to .45 at height .34, where the fruit is about .49 wide, so no gap shows.
        return Mesh.Join(
                Shapes.Lathe(14, new(0, 0), new(.3f, .06f), new(.48f, .28f), new(.52f, .52f), new(.42f, .8f), new(.2f, .98f), new(0, 1.04f)).Paint(s_zestDeep, s_zest).Glowing(Shine),
                Shapes.Lathe(14, new(0, -.08f), new(.34f, -.02f), new(.54f, .24f), new(.55f, .34f), new(.45f, .34f)).Paint(Signal.HelpDeep, Signal.Help),
                leaf.InCircle(5).At(0, 1, 0))
            .At(0, -.55f, 0);
    }

    /// <summary>A prize rosette: it suits any event.</summary>
    static Mesh Token()
    {
        // Hung below the centre first and then turned by 20 degrees, so it swings outwards under
        // the rosette; the mirrored one makes the pair.
        Mesh tail = Upright(Shapes.Extrude(Outline.RoundedRectangle(.28f, .7f, .06f), .06f, .02f))
            .Paint(Signal.HelpDeep, Signal.Help)
            .At(0, -.62f, .04f)
            .Turned(0, 0, 20);
        // From back to front: the scalloped disc, the round one, the star. The edge has 12 waves
        // between .55 and .65, which makes 1.3 across, and 48 points give each wave four.
        return Mesh.Join(
            tail.Mirrored(),
            Upright(Shapes.Extrude(Outline.Polar(48, angle => .6f + .05f * MathF.Cos(angle * 12)), .16f, .05f)).Paint(Signal.GoldDeep, Signal.Gold).Glowing(Shine).At(0, 0, .08f),
            Upright(Shapes.Extrude(Outline.Circle(.42f, 20), .1f, .04f)).Paint(Signal.HelpDeep, Signal.Help).Glowing(Shine).At(0, 0, -.06f),
            Upright(Shapes.Extrude(Outline.Star(.32f, .15f, 5), .07f, .03f)).Paint(Signal.Ivory).Glowing(.8f).At(0, 0, -.14f));
    }

    /// <summary>Coral paper in ribs, lit from inside, with a tassel.</summary>
    static Mesh Lantern()
    {
        Mesh paper = Shapes.Lathe(14, new(.22f, -.48f), new(.48f, -.34f), new(.6f, 0), new(.48f, .34f), new(.22f, .48f));
        // Follows the points of the paper .01 further out (.48 becomes .49), so change both
        // together or the ribs sink in.
        Mesh rib = Shapes.Tube(Outline.Curve(8, new(0, -.48f, .23f), new(0, -.34f, .49f), new(0, 0, .61f), new(0, .34f, .49f), new(0, .48f, .23f)), .03f);
        Mesh cap = Shapes.Cylinder(.27f, .14f).Paint(Signal.GoldDeep, Signal.Gold);
        return Mesh.Join(
            paper.Paint(s_coral, s_flame).Glowing(.9f),
            rib.Paint(s_ember).InCircle(8),
            cap.Copy().At(0, -.58f, 0),
            cap.At(0, .44f, 0),
            Shapes.Cone(.12f, .34f).Paint(Signal.Gold).Glowing(Shine).At(0, -.9f, 0));
    }

    /// <summary>Five red lobes with golden veins.</summary>
    static Mesh AutumnLeaf()
    {
        static Mesh Lobe(float turn, float length)
        {
            // One unit long and rooted at the origin, so the scale below is the length of the lobe
            // and the turn fans it out from the stalk.
            Mesh blade = Shapes.Lathe(8, new(0, 0), new(.17f, .25f), new(.23f, .55f), new(.13f, .8f), new(0, 1)).Scaled(1, 1, .35f);
            // Stretched in z from .045 to about .2, so that near the root it breaks through the
            // blade, which is at most .23 * .35 = .08 deep to each side.
            Mesh vein = Shapes.Cone(.045f, .8f, 4).Scaled(1, 1, 4.5f).Paint(Signal.Gold);
            return Mesh.Join(blade.Paint(s_ember, s_coral), vein).Glowing(Shine).Scaled(length).Turned(0, 0, turn);
        }

        Mesh stalk = Shapes.Cylinder(.045f, .4f, 6, .01f).Paint(Signal.GoldDeep).At(0, -.35f, 0);
        return Mesh.Join(stalk, Lobe(0, 1.1f), Lobe(42, .98f), Lobe(-42, .98f), Lobe(92, .72f), Lobe(-92, .72f)).At(0, -.35f, 0);
    }

    /// <summary>A quarter of a jigsaw, its knobs towards its two neighbours.</summary>
    static Mesh ChallengePiece(int quarter)
    {
        // The inset narrows square, neck and knob alike: with .07 the square goes from 1.04 to
        // .90, and the layer behind shows as a rim.
        static Mesh Layer(float inset, float thickness)
        {
            Mesh knob = Mesh.Join(
                Shapes.Extrude(Outline.Circle(.25f - inset, 14), thickness, .04f).At(0, 0, .7f),
                Shapes.Extrude(Outline.RoundedRectangle(.34f - 2 * inset, .5f, .03f), thickness, .03f).At(0, 0, .5f));
            return Upright(Mesh.Join(Shapes.Extrude(Outline.RoundedRectangle(1.04f - 2 * inset, 1.04f - 2 * inset, .14f), thickness, .05f), knob.Copy().Turned(90), knob));
        }

        // The knobs reach .95 but the plain sides only .52, so the piece is shifted before it is
        // turned into its quarter.
        return Mesh.Join(Layer(0, .2f).Paint(Signal.HelpDeep).At(0, 0, .1f), Layer(.07f, .3f).Paint(Signal.GoldDeep, Signal.Gold).Glowing(Shine).At(0, 0, .15f))
            .At(-.15f, -.15f, 0)
            .Turned(0, 0, 12 - 90 * quarter);
    }

    static Mesh Upright(Mesh lying) => lying.Turned(0, -90);
}
