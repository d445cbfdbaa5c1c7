namespace Farlane.Game;

static class BossLanes
{
    /// <summary>One of the two other lanes, by chance.</summary>
    internal static Track.Lane AnyOther(this Track.Lane lane) => (Track.Lane)(((int)lane + 1 + Chance.Below(Track.LaneCount - 1)) % Track.LaneCount);
}
