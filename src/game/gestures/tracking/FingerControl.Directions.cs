using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

// The eight directions of a stroke.
public abstract partial class FingerControl
{
    const int Directions = 8;

    // Degrees counter-clockwise from the right. A sector begins at its Min and ends before its Max; Right wraps around 0.
    static float swpDirRightMin, swpDirRightMax;
    static float swpDirUpMin, swpDirUpMax;
    static float swpDirLeftMin, swpDirLeftMax;
    static float swpDirDownMin, swpDirDownMax;

    /// <summary>Half the width of the four sectors around the axes; the diagonals have the rest.</summary>
    [Authored] public float vertHorizHalfDegreeThreshold = 15;

    public static SwipeDirection GetSwipeDirection(Vector2 fromPosition, Vector2 toPosition)
    {
        float angle = SignedDegrees(Vector2.UnitX, toPosition - fromPosition);
        return (angle < 0 ? angle + 360 : angle) switch
        {
            var a when a < swpDirRightMin => SwipeDirection.Right,
            var a when a < swpDirUpMin => SwipeDirection.Plus45,
            var a when a < swpDirUpMax => SwipeDirection.Up,
            var a when a < swpDirLeftMin => SwipeDirection.Minus45,
            var a when a < swpDirLeftMax => SwipeDirection.Left,
            var a when a < swpDirDownMin => SwipeDirection.Minus135,
            var a when a < swpDirDownMax => SwipeDirection.Down,
            var a when a < swpDirRightMax => SwipeDirection.Plus135,
            _ => SwipeDirection.Right,
        };
    }

    /// <summary>They are equal or neighbours, or one is Any.</summary>
    public static bool FriendlySwipeDirections(SwipeDirection direction1, SwipeDirection direction2)
    {
        if (direction1 == direction2)
            return true;
        if (direction1 == SwipeDirection.None || direction2 == SwipeDirection.None)
            return false;
        if (direction1 == SwipeDirection.Any || direction2 == SwipeDirection.Any)
            return true;
        return direction2 == Turned(direction1, -1) || direction2 == Turned(direction1, 1);
    }

    /// <summary>Its two neighbours, the counter-clockwise one first.</summary>
    public static SwipeDirection[] GetFriendlyDirections(SwipeDirection direction)
        => direction == SwipeDirection.None ? [direction, direction] : [Turned(direction, -1), Turned(direction, 1)];

    /// <summary>Turned clockwise by eighths of a circle; Any for what is not one of the eight.</summary>
    internal static SwipeDirection Turned(SwipeDirection direction, int eighths)
    {
        int place = direction - SwipeDirection.Up;
        return place is >= 0 and < Directions ? SwipeDirection.Up + (place + eighths + Directions) % Directions : SwipeDirection.Any;
    }

    static void SetSectors(float half)
    {
        swpDirRightMin = half;
        swpDirUpMin = 90 - half;
        swpDirUpMax = 90 + half;
        swpDirLeftMin = 180 - half;
        swpDirLeftMax = 180 + half;
        swpDirDownMin = 270 - half;
        swpDirDownMax = 270 + half;
        swpDirRightMax = 360 - half;
    }
}
