using static Farlane.Game.TrackEntity;

namespace Farlane.Game;

/// <summary>Five cells across the road: the three lanes and the shoulder on each side.</summary>
public readonly record struct TemplateRow(TemplateCell OuterLeft, TemplateCell Left, TemplateCell Middle, TemplateCell Right, TemplateCell OuterRight)
{
    public const int CellCount = 5;

    public LaneSet MissingLanes => LanesWith(Kind.Gap | Kind.GapEnemy);
    public LaneSet HighRings => LanesWhere(cell => cell.HasHighRing);
    public bool HasGapEnemies => Middle.Holds(Kind.GapEnemy);

    /// <summary>The lane that a line of rings cannot come from: the first missing one, unless all are.</summary>
    public Track.Lane? LaneMissingForRings => MissingLanes is LaneSet.None or LaneSet.All ? null : MissingLanes.Leftmost();

    /// <summary>Left and right swapped. A distance sign stays on the right.</summary>
    public TemplateRow Mirrored => OuterRight.Holds(Kind.DistanceTV)
        ? new(OuterLeft, Right.Mirrored, Middle.Mirrored, Left.Mirrored, OuterRight)
        : new(OuterRight, Right.Mirrored, Middle.Mirrored, Left.Mirrored, OuterLeft);

    public TemplateCell this[Track.Lane lane] => lane switch
    {
        Track.Lane.Left => Left,
        Track.Lane.Middle => Middle,
        _ => Right,
    };

    public LaneSet LanesWith(Kind anyOf) => SetOf(Left.Holds(anyOf), Middle.Holds(anyOf), Right.Holds(anyOf));

    public TemplateRow Without(Kind kinds) => new(OuterLeft.Without(kinds), Left.Without(kinds), Middle.Without(kinds), Right.Without(kinds), OuterRight.Without(kinds));

    static LaneSet SetOf(bool left, bool middle, bool right) => (left ? LaneSet.Left : 0) | (middle ? LaneSet.Middle : 0) | (right ? LaneSet.Right : 0);

    LaneSet LanesWhere(Func<TemplateCell, bool> holds) => SetOf(holds(Left), holds(Middle), holds(Right));
}
