/*
 * Keeps a drawn piece as a direction and two points in space. Only direction is set on
 * construction; the reversed directions and the size rule keep their defaults.
 */
using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

/// <summary>A piece of a <see cref="UserLine"/>.</summary>
public sealed class UserSegment : Segment
{
    public Vector3 startPoint;
    public Vector3 endPoint;

    public UserSegment(SwipeDirection directionIn, Vector3 startP, Vector3 endP)
    {
        Log.Info($"UserSegment:UserSegment {directionIn} {GestureText.Of(startP)} to {GestureText.Of(endP)}");
        direction = directionIn;
        startPoint = startP;
        endPoint = endP;
    }

    /// <summary>
    /// Moves the point alone; direction stays as it was given.
    /// </summary>
    public void UpdatePoint(Vector3 pos, bool isStart)
    {
        if (isStart)
            startPoint = pos;
        else
            endPoint = pos;
    }
}
