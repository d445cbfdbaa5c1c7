/*
 * Holds one segment's directions and size rule, and answers whether a drawn direction fits it. A
 * backward reading leaves the drawn piece as it is and compares it with the reversed directions,
 * which the full constructor works out in advance. Lengths are not judged here: the shape's length
 * check reads sizeSpec, relativeSize and the tolerance.
 */
using static Farlane.Game.LineGesture;
using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

/// <summary>One straight piece of a shape's pattern: which way it runs and how long it is beside the others.</summary>
public class Segment
{
    public SwipeDirection direction;

    /// <summary>A second way that it may run; the same as the first when there is none.</summary>
    public SwipeDirection optionalDirection;
    /// <summary>
    /// Derived from direction in the constructor only. Code that changes direction later must set
    /// this too, or backward readings still compare with the old one.
    /// </summary>
    public SwipeDirection directionReverse;
    public SwipeDirection optionalDirectionReverse;
    /// <summary>
    /// A multiple of the shape's unit length. Any positive size takes part in finding that unit,
    /// whatever the size rule; with 0 or less the Ratio rule is not checked.
    /// </summary>
    public int relativeSize;
    public SizeSpec sizeSpec;

    float _matchLengthDiffPercent;

    public Segment()
    {
    }

    /// <summary>
    /// Passing the direction twice makes both comparisons ask the same, so there is no real second
    /// choice.
    /// </summary>
    public Segment(SwipeDirection directionIn, int relativeSizeIn, SizeSpec sizeSpecIn) : this(directionIn, relativeSizeIn, directionIn, sizeSpecIn)
    {
    }

    public Segment(SwipeDirection directionIn, int relativeSizeIn, SwipeDirection optionalDrectionIn, SizeSpec sizeSpecIn)
    {
        direction = directionIn;
        optionalDirection = optionalDrectionIn;
        directionReverse = GetReverseDirection(directionIn);
        optionalDirectionReverse = GetReverseDirection(optionalDrectionIn);
        relativeSize = relativeSizeIn;
        sizeSpec = sizeSpecIn;
    }

    /// <summary>
    /// Ratio wants a length near unit times size, while Bigger and Smaller take that product as a
    /// bound that may be met exactly. Biggest and Smallest compare with the other pieces instead,
    /// and Ignore accepts any length.
    /// </summary>
    public enum SizeSpec
    {
        Ratio,
        Bigger,
        Biggest,
        Smaller,
        Smallest,
        Ignore,
    }

    /// <summary>A length tolerance of its own.</summary>
    public float matchLengthDiffPercent { set => _matchLengthDiffPercent = value; }

    /// <summary>Without a tolerance of its own it keeps the first one that it is given.</summary>
    public float getMatchLengthDiffPercent(LineIdentification identification, float defaultValue)
    {
        // The value is stored before the multiplier is applied, so a Sloppy call does not widen
        // later ones. A tolerance of 0.2 gives 0.6 for Sloppy and still 0.2 for the rest.
        if (_matchLengthDiffPercent <= 0)
            _matchLengthDiffPercent = defaultValue;
        return _matchLengthDiffPercent * (identification == LineIdentification.Sloppy ? LineSwipeBase.matchLengthDiffPercentSloppyMultiplier : 1);
    }

    public bool CompareDirection(LineIdentification identification, SwipeDirection swipeDirection, bool isForward)
        => isForward ? CompareDirectionForward(identification, swipeDirection) : CompareDirectionReverse(identification, swipeDirection);

    /// <summary>
    /// Also serves directions that were already turned into the reading direction, which must not
    /// be reversed again.
    /// </summary>
    public bool CompareDirectionForward(LineIdentification identification, SwipeDirection swipeDirection)
        => Fits(identification, swipeDirection, direction) || Fits(identification, swipeDirection, optionalDirection);

    public bool CompareDirectionReverse(LineIdentification identification, SwipeDirection swipeDirection)
        => Fits(identification, swipeDirection, directionReverse) || Fits(identification, swipeDirection, optionalDirectionReverse);

    public string DebugStringDirections(bool isForward)
    {
        string first = $"{(isForward ? direction : directionReverse)}";
        return direction == optionalDirection ? first : $"{first} or {(isForward ? optionalDirection : optionalDirectionReverse)}";
    }

    static bool Fits(LineIdentification identification, SwipeDirection drawn, SwipeDirection wanted)
        => drawn == wanted || identification == LineIdentification.Sloppy && FingerControl.FriendlySwipeDirections(drawn, wanted);
}
