using System.Numerics;

namespace Farlane.Characters;

/// <summary>Lays a coat of paint on a skin, with triangles cut along the mask's rim so that the edge is sharp.</summary>
sealed class Coat
{
    const int MostRefinements = 5;

    readonly Skin m_skin;
    readonly Shape m_surface;
    readonly Shape m_mask;
    readonly float m_finest;

    /// <summary>Each point's distance to the mask, negative inside.</summary>
    readonly List<float> m_distance;

    Coat(Skin skin, Shape surface, Shape mask, float finest)
    {
        m_skin = skin;
        m_surface = surface;
        m_mask = mask;
        m_finest = finest;
        m_distance = skin.Points.ConvertAll(mask.At);
    }

    /// <param name="number">What the painted triangles are marked with.</param>
    /// <param name="finest">Edges along the rim are halved until they are as short as this.</param>
    public static void Lay(int number, Skin skin, Shape surface, Shape mask, float finest)
    {
        var coat = new Coat(skin, surface, mask, finest);
        for (int pass = 0; pass < MostRefinements; pass++)
            if (!coat.Refine())
                break;
        coat.Paint(number);
    }

    bool IsInside(int point) => m_distance[point] < 0;

    void Paint(int number)
    {
        var onRim = new Dictionary<(int, int), int>();
        var painted = new List<(int, int, int, int)>(m_skin.Faces.Count);
        foreach (var (i, j, k, old) in m_skin.Faces)
        {
            var (a, b, c) = (i, j, k);
            int inside = (IsInside(a) ? 1 : 0) + (IsInside(b) ? 1 : 0) + (IsInside(c) ? 1 : 0);
            if (inside is 0 or 3)
            {
                painted.Add((a, b, c, inside == 3 ? number : old));
                continue;
            }
            // Turn the triangle until its first corner is the one on its own side of the rim.
            bool isAloneInside = inside == 1;
            while (IsInside(a) != isAloneInside || IsInside(b) == isAloneInside || IsInside(c) == isAloneInside)
                (a, b, c) = (b, c, a);
            int ab = RimBetween(a, b, onRim), ca = RimBetween(c, a, onRim);
            var (tip, rest) = isAloneInside ? (number, old) : (old, number);
            painted.Add((a, ab, ca, tip));
            painted.Add((ab, b, c, rest));
            painted.Add((ab, c, ca, rest));
        }
        m_skin.Faces = painted;
    }

    /// <summary>The point where an edge crosses the mask's rim.</summary>
    int RimBetween(int a, int b, Dictionary<(int, int), int> known)
    {
        if (known.TryGetValue(Edge(a, b), out int found))
            return found;
        Vector3 near = m_skin.Points[a], far = m_skin.Points[b];
        for (int i = 0; i < 12; i++)
        {
            var middle = (near + far) / 2;
            if (m_mask.At(middle) < 0 == IsInside(a))
                near = middle;
            else
                far = middle;
        }
        return known[Edge(a, b)] = AddPoint(near, 0);
    }

    /// <summary>Halves long edges that cross the mask's rim; true when there was one.</summary>
    bool Refine()
    {
        var halved = new Dictionary<(int, int), int>();
        var finer = new List<(int, int, int, int)>(m_skin.Faces.Count);
        foreach (var (a, b, c, coat) in m_skin.Faces)
        {
            int ab = MiddleOf(a, b, halved), bc = MiddleOf(b, c, halved), ca = MiddleOf(c, a, halved);
            int cuts = (ab >= 0 ? 1 : 0) + (bc >= 0 ? 1 : 0) + (ca >= 0 ? 1 : 0);
            if (cuts == 0)
            {
                finer.Add((a, b, c, coat));
                continue;
            }
            var (i, j, k, ij, jk, ki) = (a, b, c, ab, bc, ca);
            // Turn the triangle until its first edge is cut and, of two cuts, the last edge is the whole one.
            while (ij < 0 || cuts == 2 && ki >= 0)
                (i, j, k, ij, jk, ki) = (j, k, i, jk, ki, ij);
            finer.AddRange(cuts switch
            {
                1 => [(i, ij, k, coat), (ij, j, k, coat)],
                2 => [(ij, j, jk, coat), (i, ij, jk, coat), (i, jk, k, coat)],
                _ => [(ij, j, jk, coat), (i, ij, ki, coat), (ij, jk, ki, coat), (ki, jk, k, coat)],
            });
        }
        m_skin.Faces = finer;
        return halved.Count > 0;
    }

    /// <summary>The new point in the middle of a long edge that crosses the rim; -1 for any other edge.</summary>
    int MiddleOf(int a, int b, Dictionary<(int, int), int> known)
    {
        Vector3 p = m_skin.Points[a], q = m_skin.Points[b];
        if (IsInside(a) == IsInside(b) || (p - q).Length() <= m_finest)
            return -1;
        if (known.TryGetValue(Edge(a, b), out int found))
            return found;
        var middle = Skin.Settle(m_surface, (p + q) / 2, m_finest);
        return known[Edge(a, b)] = AddPoint(middle, m_mask.At(middle));
    }

    int AddPoint(Vector3 point, float distance)
    {
        m_skin.Points.Add(point);
        m_distance.Add(distance);
        return m_skin.Points.Count - 1;
    }

    /// <summary>The two triangles beside an edge name it in either order.</summary>
    static (int, int) Edge(int a, int b) => a < b ? (a, b) : (b, a);
}
