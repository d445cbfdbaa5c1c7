/*
 * Matches a set of strokes against a set of lines. Compare stores its settings in fields that the
 * helpers read, then CompareLocal hands each stroke to a line and checks that all relationships
 * hold. For each relationship EvaluateRelationship looks for a fitting pair of strokes,
 * FindRelationShipPoint turns each spot into a point or a range, and TestRelationShipPoints judges
 * whether the two meet.
 */
using static Farlane.Game.LineGesture;
using static Farlane.Game.LineRelationship;

namespace Farlane.Game;

/// <summary>A shape of several strokes, drawn in any order, that must meet in given places. Their lengths do not matter.</summary>
public sealed class CompoundLineSwipe(string nameIn) : LineSwipeBase(nameIn)
{
    readonly List<LineSwipe> lineSwipes = [];
    readonly List<LineRelationship> lineRelationships = [];

    public void AddLine(LineSwipe lineSwipe) => lineSwipes.Add(lineSwipe);

    public void AddRelationship(LineRelationship lineRelationship) => lineRelationships.Add(lineRelationship);

    public LineSwipe? GetLine(int index) => lineSwipes.ElementAtOrDefault(index);

    public override bool IsCompound() => true;

    public override int Count() => lineSwipes.Count;

    public override int GetMaxSegment() => lineSwipes.Select(line => line.Count()).DefaultIfEmpty().Max();

    public override bool Compare(
        List<SwipeSegmentList> swipeList, LineSwipeDirection restrictLineSwipeDirection, float positionDiff, float lengthDiffPercent, LineIdentification lineIdentification)
    {
        if (swipeList.Count != lineSwipes.Count)
            return false;
        ForgetCompressions();
        identificationUsed = lineIdentification;
        restrictLineSwipeDirectionUsed = restrictLineSwipeDirection;
        matchPositionDiff = positionDiff;
        if (CompareLocal(swipeList, lengthDiffPercent))
            return true;
        // A failed try may have left copies of strokes that did find a line; they must not be
        // taken for a match.
        ForgetCompressions();
        return false;
    }

    /// <summary>Each stroke goes to the first free line that it fits, and stays there.</summary>
    bool CompareLocal(List<SwipeSegmentList> swipeList, float lengthDiffPercent)
    {
        List<LineSwipe> free = [.. lineSwipes];
        free.ForEach(line => line.doCompareLengths = false);
        foreach ((int index, SwipeSegmentList stroke) in swipeList.Index())
        {
            // LineSwipe.Compare drops its compressed copy when it fails, so what the taker holds
            // afterwards belongs to this stroke.
            LineSwipe? taker = free.Find(line => line.Compare(stroke, restrictLineSwipeDirectionUsed, matchPositionDiff, lengthDiffPercent, identificationUsed));
            if (taker is null)
                return Fail($"Swipe {index} was not found", force: false);
            free.Remove(taker);
            taker.matchedSwipeSegments = taker.compressedSwipeSegments ?? stroke;
            // Indexed by the stroke's place in swipeList, not by line. The array is made for the
            // first copy, and the places of strokes without one stay null.
            if (taker.compressedSwipeSegments is { } copy)
                (compressedSwipeSegmentsList ??= new SwipeSegmentList?[lineSwipes.Count])[index] = copy;
        }
        // Compare has made sure that the counts are equal and each stroke has removed one line, so
        // every line has its matchedSwipeSegments here.
        List<SwipeSegmentList> strokes = lineSwipes.ConvertAll(line => line.matchedSwipeSegments!);
        return lineRelationships.TrueForAll(relationship => EvaluateRelationship(relationship, strokes));
    }

    /// <summary>Any two strokes that run like the two lines will do, whichever lines took them: the legs of an H may be drawn in either order.</summary>
    bool EvaluateRelationship(LineRelationship lineRelationship, List<SwipeSegmentList> swipeList)
    {
        foreach (SwipeSegmentList target in swipeList.Where(stroke => RunsLike(lineRelationship.Target.Line, stroke)))
            foreach (SwipeSegmentList relative in swipeList.Where(stroke => stroke != target && RunsLike(lineRelationship.Relative.Line, stroke)))
                if (TestRelationShipPoints(lineRelationship, target, relative))
                    return true;
        return false;
    }

    bool RunsLike(LineSwipe line, SwipeSegmentList stroke)
    {
        // The restriction that would rule this stroke out: one read forward fails under Backward,
        // one read backward under Forward.
        LineSwipeDirection forbidding = stroke.isForwardUsed ? LineSwipeDirection.Backward : LineSwipeDirection.Forward;
        return restrictLineSwipeDirectionUsed != forbidding && DirectionsMatch(identificationUsed, line.segments, stroke, stroke.isForwardUsed);
    }

    bool TestRelationShipPoints(LineRelationship lineRelationship, SwipeSegmentList targetSegments, SwipeSegmentList relativeSegments)
    {
        LinePosition targetPosition = lineRelationship.Target.Position;
        LinePosition relativePosition = lineRelationship.Relative.Position;
        Vector2 target = FindRelationShipPoint(targetSegments, lineRelationship.Target);
        Vector2 relative = FindRelationShipPoint(relativeSegments, lineRelationship.Relative);
        // Zero is what NoPoint returns for a missing point, so it must be caught before any
        // comparison.
        if (target == Vector2.Zero || relative == Vector2.Zero)
            return Fail("Line relationship failed on error - an end point is zero", force: false);
        // Here target is a range, lowest in X and highest in Y, so this must return before a gap
        // is computed. A segment from x 100 to 300 gives (100, 300): a relative point at x 180
        // passes, one at 90 fails, and its y is not looked at.
        if (targetPosition == LinePosition.BetweenLeftRight)
            return IsInRange(relative.X) || FailByRange("Line is not between left and righ");
        // Both numbers of target are heights here, although they lie in X and Y.
        if (targetPosition == LinePosition.BetweenTopBottom)
            return IsInRange(relative.Y) || FailByRange("Line is not between top and bottom ");

        float tolerance = GetMatchPositionDiff(identificationUsed, matchPositionDiff);
        Vector2 gap = target - relative;
        // Tested per axis, not as a distance: with a tolerance of 40 a gap of (40, 40) still
        // passes.
        if (Math.Abs(gap.X) > tolerance || Math.Abs(gap.Y) > tolerance)
            return Fail($"Line relationship points are too far apart {targetPosition} with {relativePosition} using {tolerance} with {GestureText.Of(gap)}");
        // An Upper end at y 190 against a point at 200 stops short and needs CloseEnough; at 210
        // it runs past and passes at once. The call after this one swaps the points to ask the
        // same of the relative stroke.
        if (!VerifyRepationShip(targetPosition, target, relative))
            return Fail($"Target line relationship {targetPosition} not close enough");
        return VerifyRepationShip(relativePosition, relative, target) || Fail($"Relative line relationship {relativePosition}  not close enough");

        bool IsInRange(float value) => target.X <= value && value <= target.Y;

        bool FailByRange(string reason) => Fail($"{reason} with {relativePosition} using range {GestureText.Of(target)} with {GestureText.Of(relative)}");
    }

    /// <summary>A range comes as (lowest, highest). Zero when there is no such point.</summary>
    Vector2 FindRelationShipPoint(SwipeSegmentList stroke, Spot spot)
    {
        if (stroke.Count != spot.Line.Count() || stroke.Count <= spot.SegmentNum)
            return NoPoint($"Line segment counts do not match, {stroke.Count} needing {spot.Line.Count()}");
        // Read backward, the pieces count from the end: of three, segment 0 is index 3 - 1 - 0 =
        // 2. The two ends below are asked for in the same reading direction.
        SwipeSegment piece = stroke[stroke.isForwardUsed ? spot.SegmentNum : stroke.Count - 1 - spot.SegmentNum];
        Vector2 start = piece.StartWhenRead(stroke.isForwardUsed);
        Vector2 end = piece.EndWhenRead(stroke.isForwardUsed);
        // Greater y is higher, as Upper takes the end with the larger y; on a level segment Upper
        // gives end and Lower gives start. PercentPosition is a fraction and is not clamped: .25
        // from (100, 100) to (300, 100) gives (150, 100).
        return spot.Position switch
        {
            LinePosition.Percent => start + (end - start) * spot.PercentPosition,
            LinePosition.Start => start,
            LinePosition.End => end,
            LinePosition.Upper => end.Y < start.Y ? start : end,
            LinePosition.Lower => end.Y < start.Y ? end : start,
            LinePosition.Left => end.X < start.X ? end : start,
            LinePosition.Right => end.X < start.X ? start : end,
            LinePosition.BetweenTopBottom => new(Math.Min(start.Y, end.Y), Math.Max(start.Y, end.Y)),
            LinePosition.BetweenLeftRight => new(Math.Min(start.X, end.X), Math.Max(start.X, end.X)),
            _ => NoPoint($"Unable to find relationship point, {spot.Position}"),
        };
    }

    Vector2 NoPoint(string reason)
    {
        SetError(reason, force: false);
        return Vector2.Zero;
    }

    /// <summary>An end that stops short of the other stroke must not stop far short.</summary>
    bool VerifyRepationShip(LinePosition position, Vector2 positionPoint, Vector2 otherPoint) => position switch
    {
        LinePosition.Upper when positionPoint.Y < otherPoint.Y => CloseEnough(positionPoint.Y, otherPoint.Y),
        LinePosition.Lower when positionPoint.Y > otherPoint.Y => CloseEnough(positionPoint.Y, otherPoint.Y),
        LinePosition.Left when positionPoint.X < otherPoint.X => CloseEnough(positionPoint.X, otherPoint.X),
        LinePosition.Right when positionPoint.X > otherPoint.X => CloseEnough(positionPoint.X, otherPoint.X),
        _ => true,
    };
}
