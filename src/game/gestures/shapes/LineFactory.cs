using static Farlane.Game.LineGesture;

namespace Farlane.Game;

/// <summary>The shapes that can be recognised. All line gestures share it; it is read from its table when first needed.</summary>
public sealed class LineFactory
{
    static LineFactory? _factory;

    /// <summary>By the value of their type; there is none for None.</summary>
    readonly LineSwipeBase?[] lineSwipes = ShapeTable.Read("gestures/line_shapes.txt");

    public enum LineType
    {
        None,
        A, E, F, H, I, K, L, M, N, T, V, W, X, Y, Z,
        Number1, Number4, Number7,
        Plus, Minus, RightCheck, LeftCheck, Square, Rectangle,
    }

    public static LineFactory Factory() => _factory ??= new LineFactory();

    public LineSwipeBase? GetLineSwipe(LineType lineType) => lineSwipes.ElementAtOrDefault((int)lineType);

    public bool IsCompound(LineType lineType) => GetLineSwipe(lineType)?.IsCompound() ?? false;

    public int GetCount(LineType lineType) => GetLineSwipe(lineType)?.Count() ?? 0;

    public int GetMaxSegmentCount(LineType lineType) => GetLineSwipe(lineType)?.GetMaxSegment() ?? 0;

    /// <summary>Tries all candidates precisely before any loosely, up to the given mode: a later one that fits better beats an earlier one.</summary>
    public LineType FindLineType(
        LineType[] possibleTypes, List<SwipeSegmentList> swipeList, LineIdentification lineIdentification, LineSwipeDirection restrictLineSwipeDirection,
        float positionDiff, float lengthDiffPercent)
    {
        if (Array.TrueForAll(lineSwipes, shape => shape is null))
        {
            Log.Error("LineFactory:FindLineType *** ERROR *** LineFactory not initialized");
            return LineType.None;
        }
        LineType found = LineType.None;
        for (LineIdentification mode = LineIdentification.Precise; mode <= lineIdentification && found == LineType.None; mode++)
            found = doFindLineType(possibleTypes, shape => shape.Compare(swipeList, restrictLineSwipeDirection, positionDiff, lengthDiffPercent, mode));
        return found;
    }

    LineType doFindLineType(LineType[] possibleTypes, Predicate<LineSwipeBase> fits)
    {
        foreach (LineType type in possibleTypes)
        {
            if (GetLineSwipe(type) is not { } shape)
            {
                Log.Error($"LineFactory:FindLineType *** ERROR *** LineFactory item {type} is not defined.");
                break;
            }
            if (fits(shape))
                return type;
        }
        return LineType.None;
    }
}
