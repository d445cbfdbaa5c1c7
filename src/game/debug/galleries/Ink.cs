/*
 * Keeps strokes as lists of local points and builds four corners for each step between two points;
 * BeginStroke must come before LineTo, which extends the last stroke.
 */
namespace Farlane.Game;

/// <summary>Strokes drawn with a finger, as lines on a page.</summary>
public sealed class Ink : Graphic
{
    [Authored] float m_width = 16;

    readonly List<List<Vector2>> m_strokes = [];

    public void Clear()
    {
        m_strokes.Clear();
        Rebuild();
    }

    public void BeginStroke(Vector2 pixel)
    {
        m_strokes.Add([]);
        LineTo(pixel);
    }

    public void LineTo(Vector2 pixel)
    {
        m_strokes[^1].Add(Rect.ToLocal(new Vector3(pixel, 0)).AsVector2());
        Rebuild();
    }

    protected override void Build(List<PageVertex> corners)
    {
        // Equal neighbours are left out, as a step of no length has no direction to normalise. A
        // stroke of one point draws nothing.
        foreach (List<Vector2> stroke in m_strokes)
            foreach ((Vector2 from, Vector2 to) in stroke.Zip(stroke.Skip(1)).Where(step => step.First != step.Second))
            {
                // Each piece reaches a little beyond its ends, which closes the corners.
                Vector2 along = Vector2.Normalize(to - from) * m_width / 2;
                // With a width of 16, a step from (0, 0) to (10, 0) has across (0, 8), and its
                // piece covers x from -8 to 18.
                var across = new Vector2(-along.Y, along.X);
                foreach (Vector2 corner in (Vector2[])[from - along - across, from - along + across, to + along + across, to + along - across])
                    corners.Add(new PageVertex { Position = corner, Colour = Colour });
            }
    }
}
