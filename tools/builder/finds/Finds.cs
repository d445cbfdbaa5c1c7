using Farlane.Meshes;
using Farlane.World;

namespace Farlane.Builder;

/// <summary>The rare things on the road. Each is centred on the origin, about 1.3 across, and faces the runner.</summary>
static class Finds
{
    const int ChallengePieces = 4;
    const float Shine = .4f;

    static readonly Colour s_leaf = "#4FBF4A", s_leafDeep = "#1F7A4A", s_zest = "#E8F54A", s_zestDeep = "#8FCB2A";

    public static IEnumerable<Job> All() => [new("finds", ["tools/builder/finds", "tools/builder/world/kit"], Make)];

    static void Make(Output to)
    {
        to.Mesh("models/finds/zestule", Zestule());
        to.Mesh("models/finds/token", Token());
        for (int i = 0; i < ChallengePieces; i++)
            to.Mesh($"models/finds/challenge_piece_{i}", ChallengePiece(i));
    }

    /// <summary>A fizzing fruit with a sprig of leaves, in a helper's turquoise cup.</summary>
    static Mesh Zestule()
    {
        Mesh leaf = Shapes.Ball(.2f, 8).Scaled(.7f, .35f, 1.5f).Paint(s_leafDeep, s_leaf).At(0, 0, .26f).Turned(0, -28);
        return Mesh.Join(
                Shapes.Lathe(14, new(0, 0), new(.3f, .06f), new(.48f, .28f), new(.52f, .52f), new(.42f, .8f), new(.2f, .98f), new(0, 1.04f)).Paint(s_zestDeep, s_zest).Glowing(Shine),
                Shapes.Lathe(14, new(0, -.08f), new(.34f, -.02f), new(.54f, .24f), new(.55f, .34f), new(.45f, .34f)).Paint(Signal.HelpDeep, Signal.Help),
                leaf.InCircle(5).At(0, 1, 0))
            .At(0, -.55f, 0);
    }

    /// <summary>A prize rosette: it suits any event.</summary>
    static Mesh Token()
    {
        Mesh tail = Upright(Shapes.Extrude(Outline.RoundedRectangle(.28f, .7f, .06f), .06f, .02f)).Paint(Signal.HelpDeep, Signal.Help).At(0, -.62f, .04f).Turned(0, 0, 20);
        return Mesh.Join(
            tail.Mirrored(),
            Upright(Shapes.Extrude(Outline.Polar(48, angle => .6f + .05f * MathF.Cos(angle * 12)), .16f, .05f)).Paint(Signal.GoldDeep, Signal.Gold).Glowing(Shine).At(0, 0, .08f),
            Upright(Shapes.Extrude(Outline.Circle(.42f, 20), .1f, .04f)).Paint(Signal.HelpDeep, Signal.Help).Glowing(Shine).At(0, 0, -.06f),
            Upright(Shapes.Extrude(Outline.Star(.32f, .15f, 5), .07f, .03f)).Paint(Signal.Ivory).Glowing(.8f).At(0, 0, -.14f));
    }

    /// <summary>A quarter of a jigsaw, its knobs towards its two neighbours.</summary>
    static Mesh ChallengePiece(int quarter)
    {
        static Mesh Layer(float inset, float thickness)
        {
            Mesh knob = Mesh.Join(
                Shapes.Extrude(Outline.Circle(.25f - inset, 14), thickness, .04f).At(0, 0, .7f),
                Shapes.Extrude(Outline.RoundedRectangle(.34f - 2 * inset, .5f, .03f), thickness, .03f).At(0, 0, .5f));
            return Upright(Mesh.Join(Shapes.Extrude(Outline.RoundedRectangle(1.04f - 2 * inset, 1.04f - 2 * inset, .14f), thickness, .05f), knob.Copy().Turned(90), knob));
        }

        return Mesh.Join(Layer(0, .2f).Paint(Signal.HelpDeep).At(0, 0, .1f), Layer(.07f, .3f).Paint(Signal.GoldDeep, Signal.Gold).Glowing(Shine).At(0, 0, .15f))
            .At(-.15f, -.15f, 0)
            .Turned(0, 0, 12 - 90 * quarter);
    }

    static Mesh Upright(Mesh lying) => lying.Turned(0, -90);
}
