namespace Farlane.Game;

/// <summary>A pick-up that the runner turns into a magnet, a shield, double score or a handful of rings.</summary>
public abstract class Powerup : Pickup
{
    /// <summary>The runner replaces a random one by what he has drawn.</summary>
    public TrackEntity.Kind PowerupType { get; set; } = TrackEntity.Kind.RandomPowerup;

    public override void Place(OnEvent onDestroy, Track onTrack, Spline onSpline)
    {
        base.Place(onDestroy, onTrack, onSpline);
        Place(onTrack, onSpline);
    }

    protected abstract void Place(Track track, Spline spline);
}
