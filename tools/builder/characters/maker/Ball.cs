using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>
/// A courier rolled up: one half is the back of his head with all that he wears on it, in the other he hugs his knees.
/// Ears, horns and tail are on a joint of their own, since they do not turn with the ball: from behind they tell who it is.
/// </summary>
public sealed class Ball
{
    const byte Turning = 0, Steady = 1;

    const float MostSplay = 14;

    /// <summary>Where his face would be.</summary>
    static readonly Vector3 s_front = Vector3.Normalize(V(0, -.45f, 1));

    /// <summary>From the nape past the knees to the shoes, which touch the brow.</summary>
    static readonly Vector3 s_down = Vector3.Normalize(V(0, 1, .45f));

    static readonly Vector3 s_tail = V(0, -.3f, -1);

    readonly Figure m_figure;

    Ball(Figure figure) => m_figure = figure;

    /// <summary>No larger than he is when he crouches, and low enough for every beam.</summary>
    public static float RadiusOf(Figure figure) => Math.Min(.38f + figure.Anatomy.Build.Torso * .25f, .49f);

    float Radius => RadiusOf(m_figure);

    /// <param name="parts">The carved solids of the figure, in their order.</param>
    public static Model Roll(Figure figure, Model[] parts)
    {
        var ball = new Ball(figure);
        Solid[] body = [.. ball.Curl()];
        return Model.Join(figure.Skeleton,
        [
            Sculptor.Carve(body, body, figure.Skeleton, coarseness: 2).On(Turning),
            .. figure.Solids.Zip(parts, ball.Place).OfType<Model>(),
        ]);
    }

    /// <summary>Trunk, arms, legs, hands and shoes, for which the figure's own would have to be bent too far.</summary>
    IEnumerable<Solid> Curl()
    {
        yield return Clay(m_figure.Jacket).Add(new Egg(Vector3.Zero, new(Radius * .95f)));
        foreach (float side in Sides)
        {
            yield return Clay(m_figure.Trousers)
                .Add(new Tube([At(side * .42f, -.9f, .86f), At(side * .38f, -.2f, .92f), At(side * .34f, .5f, .88f)], [.13f, .14f, .12f]));
            yield return Clay(m_figure.Shoes).Add(new Egg(At(side * .34f, .85f, .93f), V(.095f, .16f, .09f), Facing(s_down, s_front)));
            yield return Clay(m_figure.Jacket)
                .Add(new Tube([At(side * 2.6f, -.5f, .93f), At(side * 1.1f, -.15f, .98f), At(side * .45f, .05f, 1.05f)], [.08f, .08f, .075f]));
            yield return Clay(m_figure.Gloves).Add(new Egg(At(side * .22f, .08f, 1.08f), new(.085f)));
        }
    }

    static Solid Clay(Vector3 colour) => new(colour, Bone.Root) { Cell = .02f };

    /// <summary>A point on the half with his knees, sideways and from the nape (-1) to the brow (1).</summary>
    Vector3 At(float x, float down, float rise) => Vector3.Normalize(s_front + s_down * down + V(x, 0, 0)) * Radius * rise;

    /// <summary>Where a piece of the figure lies on the ball; null for what is tucked away.</summary>
    Model? Place(Solid solid, Model carved) => solid.Bones[0] switch
    {
        Bone.Tail1 or Bone.Tail2 or Bone.Tail3 => StickOut(carved, m_figure.Skeleton[Bone.Tail1], s_tail),
        Bone.EarL1 or Bone.EarL2 => StickOutOfHead(Splay(carved, Bone.EarL1, Bone.EarL2), m_figure.Skeleton[Bone.EarL1]),
        Bone.EarR1 or Bone.EarR2 => StickOutOfHead(Splay(carved, Bone.EarR1, Bone.EarR2), m_figure.Skeleton[Bone.EarR1]),
        Bone.Head when solid.IsHorn => StickOutOfHead(carved, carved.Positions.MinBy(p => Vector3.Distance(p, m_figure.Anatomy.HeadCentre))),
        Bone.Head or Bone.Top1 or Bone.Top2 => Press(carved).CutOff(s_front, .12f * Radius).On(Turning),
        _ => null,
    };

    /// <summary>Ears that stand up are spread a little, so that both are seen from above.</summary>
    Model Splay(Model ear, Bone low, Bone high)
    {
        Vector3 root = m_figure.Skeleton[low], way = Vector3.Normalize(m_figure.Skeleton.Tip(high) - root);
        Quaternion turn = Turn(0, 0, -MathF.Sign(root.X) * MostSplay * Math.Max(way.Y, 0));
        return ear with
        {
            Positions = [.. ear.Positions.Select(p => root + Vector3.Transform(p - root, turn))],
            Normals = [.. ear.Normals.Select(normal => Vector3.Transform(normal, turn))],
        };
    }

    Model StickOutOfHead(Model part, Vector3 root) => StickOut(part, root, root - m_figure.Anatomy.HeadCentre);

    Model StickOut(Model part, Vector3 root, Vector3 way)
    {
        Vector3 move = Vector3.Normalize(way) * Radius * .95f - root;
        return (part with { Positions = [.. part.Positions.Select(p => p + move)] }).On(Steady);
    }

    /// <summary>Blows the head up to the ball's size and flattens what stands off it.</summary>
    Model Press(Model part)
    {
        Vector3 Pressed(Vector3 p)
        {
            Vector3 way = p - m_figure.Anatomy.HeadCentre;
            float far = way.Length() / m_figure.Anatomy.HeadRadius, off = MathF.Max(far - 1, 0);
            return Vector3.Normalize(way) * Radius * (.97f + .03f * MathF.Min(far, 1) + .35f * off / (1 + off));
        }
        return part with { Positions = [.. part.Positions.Select(Pressed)], Colours = part.Paint };
    }
}
