/*
 * Tries alternatives in the order in which AddLineSwipe received them and keeps the index of the
 * first whose Compare succeeds. GetUsedLineSwipe then hands out that alternative, because its
 * matched pieces are not copied here.
 */
using static Farlane.Game.LineGesture;

namespace Farlane.Game;

/// <summary>A shape that can be drawn in several ways. The first that fits wins.</summary>
public sealed class MultipleLineSwipe(string nameIn) : LineSwipeBase(nameIn)
{
    readonly List<LineSwipeBase> lineSwipes = [];
    int swipeUsed = -1;

    public void AddLineSwipe(LineSwipeBase lineSwipe) => lineSwipes.Add(lineSwipe);

    public LineSwipeBase? GetLineSwipe(int index) => lineSwipes.ElementAtOrDefault(index);

    public override bool IsCompound() => lineSwipes.Exists(way => way.IsCompound());

    /// <summary>
    /// The largest count among the ways, or 0 when there are none.
    /// </summary>
    public override int Count() => lineSwipes.Select(way => way.Count()).DefaultIfEmpty().Max();

    public override int GetMaxSegment() => -1;

    public override LineSwipeBase? GetUsedLineSwipe() => GetLineSwipe(swipeUsed);

    public override bool Compare(
        List<SwipeSegmentList> swipeList, LineSwipeDirection restrictLineSwipeDirection, float positionDiff, float lengthDiffPercent, LineIdentification lineIdentification)
    {
        // FindIndex stops at the first success, so later ways are not compared. Failure gives -1,
        // for which GetUsedLineSwipe answers null.
        swipeUsed = lineSwipes.FindIndex(way => way.Compare(swipeList, restrictLineSwipeDirection, positionDiff, lengthDiffPercent, lineIdentification));
        if (swipeUsed < 0)
            return false;
        identificationUsed = lineIdentification;
        restrictLineSwipeDirectionUsed = restrictLineSwipeDirection;
        return true;
    }
}
