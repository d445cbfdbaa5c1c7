/*
 * Reports its number to DCs when collected, and has DCs forget it both then and when it is
 * disabled.
 */
namespace Farlane.Game;

/// <summary>One of the four pieces of the daily challenge.</summary>
public sealed class DCPiece : Pickup
{
    [Authored] public int PieceNumber { get; private set; }

    public Spline? CurrentSpline { get; private set; }
    public Track? Track { get; private set; }

    public override void Place(OnEvent onDestroy, Track onTrack, Spline onSpline)
    {
        base.Place(onDestroy, onTrack, onSpline);
        Track = onTrack;
        CurrentSpline = onSpline;
    }

    protected override void OnCollected()
    {
        DCs.ForgetPiece(this);
        DCs.CollectPiece(PieceNumber);
    }

    /// <summary>
    /// A collected piece comes through here as well, so ForgetPiece has to bear a second call for
    /// the same piece.
    /// </summary>
    protected override void OnDisabled() => DCs.ForgetPiece(this);
}
