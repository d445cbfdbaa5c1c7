using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

/// <summary>One straight piece of a finger's path. Distance, velocity and end time are known once it is completed.</summary>
public sealed class SwipeSegment
{
    public SwipeDirection direction = SwipeDirection.None;
    public float distance;
    public float velocity;
    public double startTime = Time.Now;
    public double endTime;
    public Finger? finger;
    public SwipeSegment? previous;
    public SwipeSegment? next;
    public Vector2 startPosition;
    public Vector2 endPosition;
    public bool initalized;

    public SwipeSegment(SwipeSegment? prev)
    {
        previous = prev;
        prev?.next = this;
    }

    /// <summary>From start to end as they are now.</summary>
    public float Length => Vector2.Distance(startPosition, endPosition);

    /// <summary>Takes everything but the place in the chain.</summary>
    public void Copy(SwipeSegment copy)
    {
        Initalize(copy.finger, copy.startPosition, copy.direction);
        endPosition = copy.endPosition;
        distance = copy.distance;
        velocity = copy.velocity;
        startTime = copy.startTime;
        endTime = copy.endTime;
    }

    public void AddFinger(Finger? fingerIn) => finger = fingerIn;

    public void Initalize(Finger? fingerIn, Vector2 startPos, SwipeDirection directionIn)
    {
        AddFinger(fingerIn);
        startPosition = startPos;
        direction = directionIn;
        initalized = true;
    }

    /// <summary>Completes it.</summary>
    public void Set(SwipeDirection directionIn, float distanceIn, float velocityIn)
    {
        endTime = Time.Now;
        direction = directionIn;
        distance = distanceIn;
        velocity = velocityIn;
    }

    public void Merge(SwipeSegment nextSegment)
    {
        endPosition = nextSegment.endPosition;
        next = nextSegment.next;
        distance += nextSegment.distance;
    }

    /// <summary>Stretches it over everything up to another piece, which was drawn later (forward) or earlier.</summary>
    public void CombineToSingleAfter(bool isForward, SwipeDirection directionIn, SwipeSegment endSegment)
    {
        direction = directionIn;
        previous = next = null;
        if (isForward)
        {
            endTime = endSegment.endTime;
            endPosition = endSegment.endPosition;
        }
        else
        {
            startTime = endSegment.startTime;
            startPosition = endSegment.startPosition;
        }
        initalized = true;
        distance = Length;
        velocity = distance / (float)(endTime - startTime);
    }

    internal Vector2 StartWhenRead(bool isForward) => isForward ? startPosition : endPosition;

    internal Vector2 EndWhenRead(bool isForward) => StartWhenRead(!isForward);
}
