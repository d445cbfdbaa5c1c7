namespace Farlane.Game;

/// <summary>Where two strokes of a shape must meet.</summary>
public sealed record LineRelationship(LineRelationship.Spot Target, LineRelationship.Spot Relative)
{
    public enum LinePosition
    {
        /// <summary>At a share of the segment, from its start.</summary>
        Percent,
        Start,
        End,
        Upper,
        Lower,
        Left,
        Right,

        /// <summary>Not a point but the segment's range in y.</summary>
        BetweenTopBottom,

        /// <summary>Not a point but the segment's range in x.</summary>
        BetweenLeftRight,
    }

    /// <summary>A place on one segment of one stroke.</summary>
    public sealed record Spot(LineSwipe Line, int SegmentNum, LinePosition Position, float PercentPosition = 0);
}
