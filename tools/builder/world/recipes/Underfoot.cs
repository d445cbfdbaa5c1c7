using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// What lies and grows on the road itself: an upright picture shows little else within ten metres of the runner. He passes through
/// all of it, so it is flat or soft, and nothing has a signal's colour.
/// </summary>
/// <param name="Marks">Lie in the middle of a lane, at most 2.6 wide. The pavement's joints show through.</param>
/// <param name="Seams">Grow between the lanes, which sets them apart.</param>
/// <param name="Edges">Stand behind the kerb or on it: 0.45 wide from their origin to the right. What grows through it makes it look torn.</param>
public sealed record Underfoot(Mesh[] Marks, Mesh[] Seams, Mesh[] Edges)
{
    const float SeamSpacing = 0.9f, EdgeSpacing = 1.3f, LaneWidth = TrackPiece.LaneWidth;

    /// <summary>Where the marks lie, -1 to 1.</summary>
    int[] Lanes { get; init; } = [-1, 0, 1];

    /// <summary>
    /// For a road that turns over: marks that bend with it, as light as it is, in layers thick enough not to cut through each other.
    /// </summary>
    public Underfoot Pliable(int lane) => this with
    {
        Lanes = [lane],
        Marks = [.. Marks.Select(mark => mark.Copy().Refine(0.5f).Scaled(1, 3.5f, 1).Glowing(TrackPiece.RibbonGlow))],
    };

    public Mesh MarksAlong(Station[] path, Random random)
    {
        var marks = new Mesh();
        float repeat = TrackPiece.PavementRepeat(path), length = path[^1].Distance, module = length / MathF.Round(length / TrackPiece.Module);
        int lane = random.Next(Lanes.Length), kind = random.Next(Marks.Length);
        for (int i = 0; i < MathF.Round(length / module) * 2; i++)
        {
            // Clear of the course of other stone in the middle of a module, and of the piece's ends: both would cut a mark off.
            float distance = (i / 2 + (i % 2 == 0 ? 0.22f : 0.78f)) * module;
            lane = (lane + 1 + random.Next(Math.Max(Lanes.Length - 1, 1))) % Lanes.Length;
            kind = (kind + 1 + random.Next(Marks.Length - 1)) % Marks.Length;
            Mesh mark = Marks[kind].Copy().Change((ref Vertex vertex) =>
            {
                if (vertex.Uv != Ground.WithoutJoints)
                    vertex.Uv = new(vertex.Position.X / LaneWidth + 0.5f, (distance + vertex.Position.Z) / repeat);
            });
            marks.Append(Laid(mark, path, distance, Lanes[lane] * LaneWidth));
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
