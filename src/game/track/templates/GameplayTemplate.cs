namespace Farlane.Game;

/// <summary>A pattern of hazards, rings and holes, row by row. Six rows are a second at every speed.</summary>
public sealed record GameplayTemplate(string Name)
{
    public const float HighestDifficulty = 10;

    public enum Group
    {
        Tutorial = 1,
        Standard = 2,
        Gap = 3,
        SetPiece = 4,
        Bonus = 7,
        BossBattle = 8,
        Approach = 9,
        Opening = 10,
        Landing = 11,
    }

    /// <summary>Rows in a line that miss the same lanes: one gap, or one stretch of floor.</summary>
    public readonly record struct Run(int FirstRow, int RowCount, LaneSet MissingLanes, bool HasGapEnemies)
    {
        public int EndRow => FirstRow + RowCount;
    }

    public IReadOnlyList<TemplateRow> Rows { get; init; } = [];

    /// <summary>Bit n stands for the group with the value n.</summary>
    public uint GroupMask { get; init; }

    public float MinDifficulty { get; init; }
    public float MaxDifficulty { get; init; } = HighestDifficulty;
    public float Weight { get; init; } = 1;
    public bool CanMirror { get; init; }

    public static uint MaskOf(Group group) => 1u << (int)group;

    public bool ContainsGroup(Group gToFind) => (GroupMask & MaskOf(gToFind)) != 0;

    public bool Admits(float difficulty) => MinDifficulty <= difficulty && difficulty <= MaxDifficulty;

    public GameplayTemplate Mirrored() => this with { Rows = [.. Rows.Select(row => row.Mirrored)] };

    public GameplayTemplate Without(TrackEntity.Kind kinds) => this with { Rows = [.. Rows.Select(row => row.Without(kinds))] };

    public IEnumerable<Run> Runs()
    {
        int first = 0;
        for (int next = 1; next <= Rows.Count; next++)
        {
            TemplateRow row = Rows[first];
            if (next < Rows.Count && Rows[next].MissingLanes == row.MissingLanes && !row.HasGapEnemies && !Rows[next].HasGapEnemies)
                continue;

            yield return new(first, next - first, row.MissingLanes, row.HasGapEnemies);
            first = next;
        }
    }
}
