using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// What lies and grows on the road itself: an upright picture shows little else within ten metres of the runner. He passes through
/// all of it, so it is flat or soft, and nothing has a signal's colour.
/// </summary>
/// <param name="Marks">Lie in the middle of a lane, at most 2.6 wide. The pavement's joints show through.</param>
/// <param name="Seams">Grow between the lanes, which sets them apart.</param>
/// <param name="Edges">Reach in over the kerb, which stands to their right.</param>
public sealed record Underfoot(Mesh[] Marks, Mesh[] Seams, Mesh[] Edges)
{
    const float MarkSpacing = 5, SeamSpacing = 0.9f, EdgeSpacing = 1.3f, LaneWidth = TrackPiece.LaneWidth;

    /// <summary>For a road that turns over: marks that bend with it, in layers thick enough not to cut through each other.</summary>
    public Underfoot Pliable => this with { Marks = [.. Marks.Select(mark => mark.Copy().Refine(0.7f).Scaled(1, 2.5f, 1))] };

    public Mesh MarksAlong(Station[] path, Random random)
    {
        var marks = new Mesh();
        float repeat = TrackPiece.PavementRepeat(path);
        int lane = random.Next(3), kind = random.Next(Marks.Length);
        for (float distance = MarkSpacing / 2; distance < path[^1].Distance; distance += MarkSpacing)
        {
            lane = (lane + 1 + random.Next(2)) % 3;
            kind = (kind + 1 + random.Next(Marks.Length - 1)) % Marks.Length;
            Mesh mark = Marks[kind].Copy().Change((ref Vertex vertex) =>
                vertex.Uv = new(vertex.Position.X / LaneWidth + 0.5f, (distance + vertex.Position.Z) / repeat));
            marks.Append(Laid(mark, path, distance, (lane - 1) * LaneWidth));
        }
        return marks;
    }

    public Mesh GrowthAlong(Station[] path, float from, float to, Random random)
    {
        var growth = new Mesh();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (float distance = from + SeamSpacing * random.NextSingle(); distance < to; distance += SeamSpacing * (0.5f + random.NextSingle()))
                growth.Append(Laid(Seams[random.Next(Seams.Length)], path, distance, side * (LaneWidth / 2 + 0.12f * (random.NextSingle() - 0.5f))));
            for (float distance = from + EdgeSpacing * random.NextSingle(); distance < to; distance += EdgeSpacing * (0.5f + random.NextSingle()))
                growth.Append(Laid(Edges[random.Next(Edges.Length)].Copy().Scaled(side, 1, 1), path, distance, side * TrackPiece.KerbX));
        }
        return growth;
    }

    /// <summary>Bends a thing along the road.</summary>
    static Mesh Laid(Mesh thing, Station[] path, float distance, float across) => thing.Copy().Change((ref Vertex vertex) =>
    {
        Station station = TrackPiece.At(path, distance + vertex.Position.Z);
        vertex.Position = station.Point(across + vertex.Position.X, vertex.Position.Y);
        vertex.Normal = station.Right * vertex.Normal.X + station.Up * vertex.Normal.Y + station.Forward * vertex.Normal.Z;
    });
}
