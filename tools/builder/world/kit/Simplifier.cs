/*
 * Coarsens a mesh by moving points onto neighbours for as long as the loss stays within a limit.
 * The constructor welds corners into shared points and notes the triangles at each; Without drops
 * small loose parts, then takes moves from a queue, cheapest first. Nearest chooses where a point
 * goes, with IsBorder, LossOf and Pinches to price or forbid it, and Move carries it out. A
 * triangle lives while m_around lists it, and Result gathers those. Without changes these lists,
 * so an instance serves for one call.
 */
using System.Numerics;

namespace Farlane.Meshes;

/// <summary>
/// Makes a coarser copy of a mesh, for far away. Corners move onto their neighbours, those first that the form misses least.
/// What was closed stays closed, and the border of a stripe is only ever shortened along itself.
/// </summary>
sealed class Simplifier
{
    /// <summary>
    /// Weld is the grid on which points are joined, UnlikePaint the difference in one colour
    /// channel that makes a border, and SharpestTurn a cosine: .6 lets a face tilt by about 53
    /// degrees in one move.
    /// </summary>
    const float Weld = 0.002f, UnlikePaint = 0.18f, SharpestTurn = 0.6f;

    /// <summary>A form may stray by this share of the size that details may have.</summary>
    const float Straying = 0.16f;

    readonly List<Vector3> m_points = new();
    readonly List<HashSet<int>> m_around = new();   // the triangles at each point
    readonly List<(int Point, Vertex Look)[]> m_triangles = new();
    readonly List<float> m_strayed = new();         // how far from the first form each point may lie by now

    public Simplifier(Mesh mesh)
    {
        var points = new Dictionary<(int, int, int), int>();
        for (int i = 0; i < mesh.Indices.Count; i += 3)
        {
            var triangle = new (int Point, Vertex Look)[3];
            for (int corner = 0; corner < 3; corner++)
            {
                Vertex vertex = mesh.Vertices[mesh.Indices[i + corner]];
                // On a grid of .002, x = 1 and x = 1.0009 both round to 500 and become one point,
                // while 1.0011 rounds to 501.
                Vector3 at = vertex.Position / Weld;
                var key = ((int)MathF.Round(at.X), (int)MathF.Round(at.Y), (int)MathF.Round(at.Z));
                if (!points.TryGetValue(key, out int point))
                {
                    points[key] = point = m_points.Count;
                    m_points.Add(vertex.Position);
                    m_around.Add(new());
                    m_strayed.Add(0);
                }
                // Each corner keeps its own look, so paint and normals may differ between the
                // faces at one point.
                triangle[corner] = (point, vertex);
            }
            // Welding can turn a tiny triangle into a line. It must not enter the lists, since
            // borders are found by counting faces.
            if (triangle[0].Point == triangle[1].Point || triangle[1].Point == triangle[2].Point || triangle[2].Point == triangle[0].Point)
                continue;
            // Count is the index the triangle is about to get, so this has to come before Add.
            foreach ((int point, _) in triangle)
                m_around[point].Add(m_triangles.Count);
            m_triangles.Add(triangle);
        }
    }

    public Mesh Without(float detail)
    {
        DropParts(detail / 2);
        var next = new PriorityQueue<int, float>();
        for (int point = 0; point < m_points.Count; point++)
            Consider(point);
        while (next.TryDequeue(out int point, out float expected))
        {
            (int onto, float loss) = Nearest(point);
            // Queued losses go stale as neighbours move. A point that now costs more is queued
            // again if it is still within the limit; one that has to stay, or has already gone,
            // reports float.MaxValue and drops out.
            if (loss > expected)
            {
                Consider(point);
                continue;
            }
            Move(point, onto, loss);
            foreach (int neighbour in Neighbours(onto).Append(onto))
                Consider(neighbour);
        }
        return Result();

        void Consider(int point)
        {
            (int onto, float loss) = Nearest(point);
            // With a detail of .17 the limit is .17 * .16 = .0272.
            if (onto >= 0 && loss <= detail * Straying)
                next.Enqueue(point, loss);
        }
    }

    void DropParts(float smallest)
    {
        var seen = new bool[m_points.Count];
        for (int first = 0; first < m_points.Count; first++)
        {
            if (seen[first])
                continue;
            seen[first] = true;
            List<int> part = [first];
            // The list grows while it is walked, which an index allows and foreach would not.
            for (int i = 0; i < part.Count; i++)
                foreach (int neighbour in Neighbours(part[i]))
                    if (!seen[neighbour])
                    {
                        seen[neighbour] = true;
                        part.Add(neighbour);
                    }
            Vector3 low = m_points[first], high = low;
            foreach (int point in part)
                (low, high) = (Vector3.Min(low, m_points[point]), Vector3.Max(high, m_points[point]));
            // Size is the diagonal of the part's box; with a detail of .17, parts below .085 go.
            // Clearing the whole part leaves no triangle half listed.
            if (Vector3.Distance(low, high) < smallest)
                foreach (int point in part)
                    m_around[point].Clear();
        }
    }

    IEnumerable<int> Neighbours(int point)
        => m_around[point].SelectMany(triangle => m_triangles[triangle]).Select(corner => corner.Point).Where(other => other != point).Distinct();

    /// <summary>Where a point can go with the least loss; -1 when it has to stay.</summary>
    (int Onto, float Loss) Nearest(int point)
    {
        int[] neighbours = [.. Neighbours(point)];
        int[] borders = [.. neighbours.Where(other => IsBorder(point, other))];
        (int Onto, float Loss) best = (-1, float.MaxValue);
        // Without borders the point lies inside a surface and may go to any neighbour. With two it
        // lies along a line and may only follow it. One, or three and more, mark an end or a
        // junction, which has to stay.
        if (borders.Length is not (0 or 2))
            return best;
        foreach (int onto in borders.Length == 0 ? neighbours : borders)
        {
            // What the point has strayed before counts as well, so many small moves cannot add up
            // past the limit.
            float loss = m_strayed[point] + LossOf(point, onto);
            // On a border, cutting a bend costs the distance to the line between the two border
            // neighbours; a straight border adds nothing.
            if (borders.Length == 2)
                loss = MathF.Max(loss, m_strayed[point] + DistanceToLine(m_points[point], m_points[borders[0]], m_points[borders[1]]));
            // Pinches compares the neighbours that both points share with the faces that would
            // vanish. An edge between two faces should have two such neighbours; a third would
            // fold faces onto each other.
            if (loss < best.Loss && !Pinches(point, onto, neighbours))
                best = (onto, loss);
        }
        return best;
    }

    /// <summary>Everywhere but where two faces of like paint meet.</summary>
    bool IsBorder(int point, int other)
    {
        Vertex? first = null;
        int faces = 0;
        foreach (int triangle in m_around[point])
        {
            if (!m_around[other].Contains(triangle))
                continue;
            Vertex look = LookAt(triangle, point);
            first ??= look;
            faces++;
            if (!IsAlike(first.Value.Colour, look.Colour))
                return true;
        }
        // One face means an open rim, three or more a seam; both are borders.
        return faces != 2;
    }

    static bool IsAlike(Colour one, Colour other)
    {
        Vector3 apart = Vector3.Abs(one.AsVector() - other.AsVector());
        return MathF.Max(apart.X, MathF.Max(apart.Y, apart.Z)) < UnlikePaint;
    }

    Vertex LookAt(int triangle, int point) => Array.Find(m_triangles[triangle], corner => corner.Point == point).Look;

    /// <summary>How far the faces round a point would leave their planes. No face may turn over or become a line.</summary>
    float LossOf(int point, int onto)
    {
        float loss = 0;
        foreach (int triangle in m_around[point])
        {
            if (m_around[onto].Contains(triangle))
                continue;
            // No point is numbered -1, so this gives the face as it stands.
            Vector3 before = Facing(triangle, -1, default), after = Facing(triangle, point, m_points[onto]);
            if (after.LengthSquared() < 1e-10f || Vector3.Dot(Vector3.Normalize(before), Vector3.Normalize(after)) < SharpestTurn)
                return float.MaxValue;
            // The distance of the new place from the face's old plane: sliding within a flat
            // surface costs 0.
            loss = MathF.Max(loss, MathF.Abs(Vector3.Dot(m_points[onto] - m_points[point], Vector3.Normalize(before))));
        }
        return loss;
    }

    Vector3 Facing(int triangle, int moved, Vector3 to)
    {
        Vector3 At(int corner) => m_triangles[triangle][corner].Point is var point && point == moved ? to : m_points[point];
        return Vector3.Cross(At(1) - At(0), At(2) - At(0));
    }

    static float DistanceToLine(Vector3 point, Vector3 start, Vector3 end)
    {
        Vector3 along = end - start;
        // The clamp keeps to the stretch between the ends, and 1e-9 avoids a division by zero when
        // they coincide.
        float share = Math.Clamp(Vector3.Dot(point - start, along) / MathF.Max(along.LengthSquared(), 1e-9f), 0, 1);
        return Vector3.Distance(point, start + along * share);
    }

    /// <summary>Whether two faces would come to lie on each other, back to back.</summary>
    bool Pinches(int point, int onto, int[] neighbours)
        => neighbours.Count(other => other != onto && m_around[other].Overlaps(m_around[onto])) != m_around[point].Count(m_around[onto].Contains);

    /// <summary>The faces between the two go. The others take on the neighbour's look, on the side that is most like them.</summary>
    void Move(int point, int onto, float loss)
    {
        // Gathered before the loop, which changes the triangles listed at onto.
        Vertex[] looks = [.. m_around[onto].Select(triangle => LookAt(triangle, onto))];
        foreach (int triangle in m_around[point])
        {
            if (m_around[onto].Contains(triangle))
            {
                // The entry at the point itself waits for the Clear below, as that set is being
                // walked.
                foreach ((int corner, _) in m_triangles[triangle])
                    if (corner != point)
                        m_around[corner].Remove(triangle);
                continue;
            }
            int moved = Array.FindIndex(m_triangles[triangle], corner => corner.Point == point);
            Vertex own = m_triangles[triangle][moved].Look;
            // With unit normals, 4 outweighs any difference in direction: a like colour gives at
            // worst -1, an unlike one at best 1 - 4 = -3.
            Vertex look = looks.MaxBy(other => Vector3.Dot(other.Normal, own.Normal) - (IsAlike(other.Colour, own.Colour) ? 0 : 4));
            // With nothing alike, the corner keeps its own paint and normal but still takes the
            // neighbour's position, which Result writes out.
            if (!IsAlike(look.Colour, own.Colour))
                look = look with { Colour = own.Colour, Glow = own.Glow, Normal = own.Normal };
            m_triangles[triangle][moved] = (onto, look);
            m_around[onto].Add(triangle);
        }
        m_around[point].Clear();
        m_strayed[onto] = MathF.Max(m_strayed[onto], loss);
    }

    Mesh Result()
    {
        var mesh = new Mesh();
        for (int triangle = 0; triangle < m_triangles.Count; triangle++)
        {
            // A dropped triangle leaves the sets of all three corners, so asking the first is
            // enough.
            if (!m_around[m_triangles[triangle][0].Point].Contains(triangle))
                continue;
            foreach ((_, Vertex look) in m_triangles[triangle])
            {
                mesh.Indices.Add(mesh.Vertices.Count);
                mesh.Vertices.Add(look);
            }
        }
        return mesh;
    }
}
