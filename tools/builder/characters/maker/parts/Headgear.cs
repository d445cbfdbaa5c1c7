using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

abstract class Headgear(Figure figure, Line line) : Part(figure, line)
{
    protected Vector3 Colour { get; } = line.Colour(0, figure.Accent);
    protected Vector3 Trim { get; } = line.Colour(1, White);
    protected Vector3 Third { get; } = line.Colour(2, line.Colour(1, White));

    /// <summary>Between a frog's eyes there is room for a small hat only.</summary>
    protected float Size { get; } = line.Number("size") * (figure.IsFrog ? .66f : 1);

    protected Solid Rigid(Vector3 colour, float gloss = .2f, float cell = .018f) => Put(new Solid(colour, Bone.Head) { Cell = cell, Gloss = gloss });

    /// <summary>Covers the skull down to a height.</summary>
    protected Solid Shell(Vector3 colour, float rise, float low, float gloss = .2f) => Rigid(colour, gloss)
        .Add(new Padded(Figure.Skull, rise * R))
        .Keep(new Half(H(0, low, -.1f), V(0, -1, .28f)), .08f * R);

    /// <summary>A mask for a stripe from the brow to the nape.</summary>
    protected Slab Stripe(float half) => new(H(0, 1, -.4f), V(half, 2, 2) * R, .001f);
}
