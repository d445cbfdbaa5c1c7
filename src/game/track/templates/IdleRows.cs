using static Farlane.Game.TrackEntity;

namespace Farlane.Game;

/// <summary>
/// For how many rows the road has had no hazard at all, and each lane has asked nothing of a runner in it: no hazard in his way,
/// and no rings to fetch from another lane.
/// </summary>
public readonly record struct IdleRows(int Road, int Left, int Middle, int Right)
{
    /// <summary>A little less than five seconds.</summary>
    public const int Limit = 28;

    /// <summary>What a template may leave to the next one, which needs some free rows before its first hazard.</summary>
    const int LimitAtEnd = 20;

    public int Longest => Math.Max(Math.Max(Road, Left), Math.Max(Middle, Right));

    public IdleRows Mirrored => new(Road, Right, Middle, Left);

    public static IdleRows All(int rows) => new(rows, rows, rows, rows);

    /// <summary>Whether the template can follow without leaving the road or a lane quiet for too long.</summary>
    public bool Admits(GameplayTemplate template)
    {
        IdleRows idle = this;
        foreach (TemplateRow row in template.Rows)
        {
            idle = idle.After(row);
            if (idle.Longest > Limit)
                return false;
        }
        return idle.Longest <= LimitAtEnd;
    }

    public IdleRows After(GameplayTemplate template) => template.Rows.Aggregate(this, (idle, row) => idle.After(row));

    static LaneSet LanesAskedBy(TemplateRow row)
    {
        if (row.LanesWith(Kind.MultiLanePatrolEnemy) != LaneSet.None)
            return LaneSet.All;

        LaneSet rings = row.LanesWith(Kind.Ring) | row.HighRings;
        LaneSet besideRings = rings == LaneSet.None ? LaneSet.None : LaneSet.All & ~rings;
        return row.LanesWith(Hazards | Kind.Gap) | besideRings;
    }

    IdleRows After(TemplateRow row)
    {
        LaneSet asked = LanesAskedBy(row);
        return new(
            row.LanesWith(Hazards | Kind.Gap) != LaneSet.None ? 0 : Road + 1,
            asked.Has(Track.Lane.Left) ? 0 : Left + 1,
            asked.Has(Track.Lane.Middle) ? 0 : Middle + 1,
            asked.Has(Track.Lane.Right) ? 0 : Right + 1);
    }
}
