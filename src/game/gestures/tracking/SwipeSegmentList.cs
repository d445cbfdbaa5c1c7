namespace Farlane.Game;

/// <summary>A stroke: its pieces in the order in which they were drawn.</summary>
public sealed class SwipeSegmentList : List<SwipeSegment>
{
    /// <summary>The matcher has last read it in that order, not backwards.</summary>
    public bool isForwardUsed = true;
}
