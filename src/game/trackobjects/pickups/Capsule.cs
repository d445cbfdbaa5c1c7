namespace Farlane.Game;

/// <summary>A message tube with a power-up inside.</summary>
public sealed class Capsule : Powerup
{
    public Spline? CurrentSpline { get; private set; }
    public Track? Track { get; private set; }

    protected override void Place(Track track, Spline spline)
    {
        Track = track;
        CurrentSpline = spline;
    }
}
