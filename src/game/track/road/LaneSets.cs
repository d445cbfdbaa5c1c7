/*
 * Converts between a lane's number n and the bit 1 << n, on which the values of LaneSet depend.
 */
namespace Farlane.Game;

public static class LaneSets
{
    public static LaneSet AsSet(this Track.Lane lane) => (LaneSet)(1 << (int)lane);

    public static bool Has(this LaneSet lanes, Track.Lane lane) => (lanes & lane.AsSet()) != 0;

    /// <summary>
    /// Needs a set that is not empty: for None the count is 32, which is no lane.
    /// </summary>
    public static Track.Lane Leftmost(this LaneSet lanes) => (Track.Lane)BitOperations.TrailingZeroCount((uint)lanes);

    public static Track.Lane Rightmost(this LaneSet lanes) => (Track.Lane)BitOperations.Log2((uint)lanes);
}
