/*
 * Base for all that a recipe line can add to a figure. A subclass reads its line, builds solids in
 * head measures through H and OnHead, and passes them to Put, which finishes them by the line's
 * word and hands them to the figure.
 */
using System.Numerics;

namespace Farlane.Characters;

/// <summary>Makes on a figure what one line of its recipe asks for.</summary>
abstract class Part(Figure figure, Line line)
{
    protected static readonly Vector3 Ink = new(.11f, .10f, .16f), White = new(.97f, .95f, .92f), Gold = new(.95f, .74f, .23f), Tongue = new(.95f, .45f, .45f);

    protected Figure Figure => figure;
    protected Line Line => line;
    protected Anatomy Anatomy => figure.Anatomy;
    protected Build Build => figure.Anatomy.Build;
    protected Skeleton Skeleton => figure.Skeleton;

    /// <summary>The head's radius.</summary>
    protected float R => Anatomy.HeadRadius;

    public abstract void Make();

    /// <inheritdoc cref="Anatomy.InHead"/>
    protected Vector3 H(float x, float y, float z) => Anatomy.InHead(x, y, z);

    /// <inheritdoc cref="Figure.OnHead"/>
    protected Vector3 OnHead(float heading, float height, float rise = 0) => figure.OnHead(heading, height, rise);

    /// <inheritdoc cref="Anatomy.Height"/>
    protected float Height(float share) => Anatomy.Height(share);

    /// <summary>
    /// Lets a table of styles name a method for "none" instead of holding null.
    /// </summary>
    protected static void Nothing()
    {
    }

    /// <summary>
    /// Callers go on adding shapes to the returned solid, so it is still empty here in most uses.
    /// </summary>
    protected Solid Put(Solid solid)
    {
        switch (line.Word)
        {
            case "eyes" or "muzzle":
                solid.Face = figure.Face;
                break;
            case "hair":
                solid.IsFur = true;
                break;
            case "ears" or "tail":
            // The condition belongs to "hands" alone; ears and tails get the skin whatever their
            // style.
            case "hands" when line.Style is "" or "bare" or "wing":
                figure.Skin(solid);
                break;
        }
        // The solid's own gloss is the fallback, so it changes only when the recipe gives a
        // number.
        solid.Gloss = line.Number("gloss", solid.Gloss);
        return figure.Put(solid);
    }
}
