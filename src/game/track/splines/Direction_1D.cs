/*
 * Tells SplineTracker.Start which way to run, Backwards for a reversed tracker.
 */
namespace Farlane.Game;

public enum Direction_1D
{
    Forwards,
    Backwards,
}
