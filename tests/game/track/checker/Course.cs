using static Farlane.Game.TrackEntity;

namespace Farlane.Tests;

/// <summary>A template as the dangers of each lane, step by step. A row is five steps at every speed.</summary>
sealed class Course
{
    public const int StepsOfRow = 5;

    readonly List<Danger>[] m_lanes = [[], [], []];
    readonly List<int> m_rowStarts = [];

    public Course(GameplayTemplate template)
    {
        foreach (TemplateRow row in template.Rows)
        {
            m_rowStarts.Add(Length);
            foreach (Track.Lane lane in Lanes)
                m_lanes[(int)lane].AddRange(StepsOf(row, lane));
        }
        foreach (List<Danger> lane in m_lanes)
            ForgiveEdges(lane);
    }

    public static Track.Lane[] Lanes { get; } = Enum.GetValues<Track.Lane>();

    public int Length => m_lanes[0].Count;

    public Danger this[Track.Lane lane, int step] => step >= 0 && step < Length ? m_lanes[(int)lane][step] : Danger.None;

    /// <summary>The same course for somebody who must take a ring in every row that has one.</summary>
    public static Course AlongRings(GameplayTemplate template)
    {
        var course = new Course(template);
        for (int i = 0; i < template.Rows.Count; i++)
            course.DemandRing(i, MarksOf(template, i), before: MarksOf(template, i - 1), after: MarksOf(template, i + 1));
        return course;
    }

    static List<(Track.Lane Lane, bool IsHigh)> MarksOf(GameplayTemplate template, int index)
    {
        TemplateRow row = template.Rows.ElementAtOrDefault(index);
        return [.. Lanes.Where(lane => row[lane].Holds(Kind.Ring)).Select(lane => (lane, false)), .. Lanes.Where(lane => row[lane].HasHighRing).Select(lane => (lane, true))];
    }

    static IEnumerable<Danger> StepsOf(TemplateRow row, Track.Lane lane)
    {
        if (row.HasGapEnemies)
            return Enumerable.Repeat(Danger.Leap, Pose.StepsPerSecond);
        if (row.MissingLanes.Has(lane))
            return Enumerable.Repeat(Danger.Gap, StepsOfRow);

        // A patrol may stand in any lane.
        Danger danger = row.LanesWith(Kind.MultiLanePatrolEnemy) != LaneSet.None ? Danger.Enemy : DangerOf(row[lane].Low);
        return [Danger.None, danger, danger, danger, Danger.None];
    }

    static Danger DangerOf(Kind kind) => kind switch
    {
        Kind.ShortWall or Kind.Mine or Kind.SpikePit => Danger.Low,
        Kind.InPlacePatrolEnemy => Danger.Enemy,
        Kind.MedWall => Danger.Medium,
        Kind.TallWall => Danger.Tall,
        Kind.SolidWall => Danger.Solid,
        _ => Danger.None,
    };

    static void ForgiveEdges(List<Danger> lane)
    {
        Danger[] was = [.. lane];
        for (int i = 1; i < was.Length - 1; i++)
            if (was[i] is Danger.Gap or Danger.Leap && (was[i - 1] != was[i] || was[i + 1] != was[i]))
                lane[i] = Danger.None;
    }

    void DemandRing(int row, List<(Track.Lane Lane, bool IsHigh)> marks, List<(Track.Lane Lane, bool IsHigh)> before, List<(Track.Lane Lane, bool IsHigh)> after)
    {
        if (marks.Count == 0)
            return;

        Danger[] demands = [Danger.Solid, Danger.Solid, Danger.Solid];
        foreach ((Track.Lane lane, bool isHigh) in marks)
        {
            bool isOnArc = before.Contains((lane, true)) || after.Contains((lane, true));
            Danger demand = isHigh ? Danger.InTheAir : isOnArc ? Danger.None : Danger.NearFloor;

            // Where the line changes lanes its ring hangs half way, and both lanes take it.
            bool changesLane = !before.Contains((lane, isHigh));
            foreach (Track.Lane taker in Lanes.Where(other => other == lane || (changesLane && Math.Abs(other - lane) == 1 && before.Contains((other, isHigh)))))
                demands[(int)taker] = demands[(int)taker] == Danger.Solid || demands[(int)taker] == demand ? demand : Danger.None;
        }
        for (int lane = 0; lane < Track.LaneCount; lane++)
            m_lanes[lane][m_rowStarts[row] + StepsOfRow / 2] |= demands[lane];
    }
}
