using static Farlane.Game.TrackEntity;

namespace Farlane.Game;

/// <summary>The rules of form that every template keeps, so that any two can follow each other and the pools suffice.</summary>
static class TemplateRules
{
    const int MostRings = 20;
    const int FreeRowsBefore = 5;
    const int FreeRowsAfter = 3;
    const int LongestLaneGap = 12;
    const int ShortestIsland = 5;
    const int ShortestOpenFloor = 26;

    static readonly GameplayTemplate.Group[] s_forRingsOnly =
    [
        GameplayTemplate.Group.SetPiece, GameplayTemplate.Group.Approach, GameplayTemplate.Group.Opening, GameplayTemplate.Group.Landing,
    ];

    /// <summary>What is wrong, and in which row when it is one.</summary>
    public readonly record struct Breach(string Text, int? Row = null);

    public static IEnumerable<Breach> BreachesOf(GameplayTemplate template)
        => BreachesOfWhole(template)
            .Concat(template.Rows.SelectMany((row, index) => FaultsOf(row, template).Select(text => new Breach(text, index))))
            .Concat(BreachesOfMargins(template))
            .Concat(BreachesOfGaps(template));

    static IEnumerable<Breach> BreachesOfWhole(GameplayTemplate template)
    {
        if (template.GroupMask == 0)
            yield return new("it is in no group");
        if (template.MinDifficulty < 0 || template.MaxDifficulty < template.MinDifficulty || template.MaxDifficulty > GameplayTemplate.HighestDifficulty)
            yield return new("difficulty outside 0 to 10");
        if (template.Rows.Count == 0)
            yield return new("no rows");
        if (template.Name.Contains("tutorial", StringComparison.OrdinalIgnoreCase) && !template.ContainsGroup(GameplayTemplate.Group.Tutorial))
            yield return new("\"tutorial\" in the name of an ordinary template");
        if (CountRings(template) is > MostRings and var rings)
            yield return new($"{rings} rings, {MostRings} are allowed");
    }

    static IEnumerable<string> FaultsOf(TemplateRow row, GameplayTemplate template)
    {
        const Kind forLanesOnly = Hazards | Kind.Ring | Kind.Gap;
        if (row.OuterLeft.Holds(forLanesOnly) || row.OuterRight.Holds(forLanesOnly) || row.OuterLeft.HasHighRing || row.OuterRight.HasHighRing)
            yield return "only decoration may stand in an outer cell";
        if (row.OuterLeft.Holds(Kind.DistanceTV) || row.LanesWith(Kind.DistanceTV) != LaneSet.None)
            yield return "a distance sign stands in the outer right cell";
        if ((row.HighRings & row.LanesWith(Kind.TallWall | Kind.SolidWall)) != LaneSet.None)
            yield return "a ring above a wall that nobody can jump";
        if (row.LanesWith(Kind.GapEnemy) != LaneSet.None && (row.LanesWith(Kind.GapEnemy) != LaneSet.Middle || row.MissingLanes != LaneSet.All))
            yield return "a gap enemy needs the row _ g _";
        if (row.LanesWith(Kind.MultiLanePatrolEnemy) != LaneSet.None && !BitOperations.IsPow2((int)row.LanesWith(Hazards | Kind.Gap)))
            yield return "a patrol walks through its whole row and needs it for itself";
        if (s_forRingsOnly.Any(template.ContainsGroup) && (row.HighRings != LaneSet.None || row.Without(Kind.Ring) != row.Without(~Kind.None)))
            yield return "set pieces, approaches, openings and landings carry low rings only";
    }

    static IEnumerable<Breach> BreachesOfMargins(GameplayTemplate template)
    {
        for (int row = 0; row < template.Rows.Count; row++)
        {
            if (template.Rows[row].LanesWith(Hazards | Kind.Gap) == LaneSet.None)
                continue;
            if (row < FreeRowsBefore)
                yield return new($"fewer than {FreeRowsBefore} free rows before the first hazard", row);
            if (row >= template.Rows.Count - FreeRowsAfter)
                yield return new($"fewer than {FreeRowsAfter} free rows after the last hazard", row);
        }
    }

    static IEnumerable<Breach> BreachesOfGaps(GameplayTemplate template)
    {
        int? endOfLast = null;
        foreach (GameplayTemplate.Run gap in template.Runs().Where(run => run.MissingLanes != LaneSet.None))
        {
            bool isFull = gap.MissingLanes == LaneSet.All;
            if (isFull && gap.FirstRow == endOfLast && template.Rows[gap.FirstRow - 1].MissingLanes == LaneSet.All)
                yield return new("the row _ g _ stands alone", gap.FirstRow);
            if (isFull && !gap.HasGapEnemies && gap.RowCount is not (2 or 3))
                yield return new($"a full gap of {gap.RowCount} rows instead of 2 or 3", gap.FirstRow);
            if (!isFull && gap.RowCount > LongestLaneGap)
                yield return new($"a lane gap of {gap.RowCount} rows, {LongestLaneGap} are allowed", gap.FirstRow);
            if (gap.FirstRow - endOfLast is (> 0 and < ShortestIsland) or (> RoadPaver.LongestIslandRows and < ShortestOpenFloor))
                yield return new($"{gap.FirstRow - endOfLast} rows between two gaps: an island has 5 to 8, open floor 26 or more", gap.FirstRow);
            endOfLast = gap.EndRow;
        }
    }

    // Where two lines of rings join, each brings its own ring; so the marks alone do not tell the number.
    static int CountRings(GameplayTemplate template)
    {
        var rings = new RingStreakConstructor.RingGroup();
        foreach (TemplateRow row in template.Rows)
            rings.AddRow(row.LanesWith(Kind.Ring), row.HighRings, row.LaneMissingForRings);
        return rings.Rows.Sum(row => row.Sum(node => Math.Max(1, node.Parents.Count)));
    }
}
