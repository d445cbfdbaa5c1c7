namespace Farlane.Game;

/// <summary>Stands in: moves the runner along the track.</summary>
public sealed class KestroSplineTracker : Component
{
    public float Speed { get; set; }
    public float JumpHeight => 0;
    public SplineTracker? InternalTracker => null;

    public bool GetIsGhosted() => false;

    public bool GetIsOnSetPiece() => false;

    public void triggerRespawn(bool usedPowerUp, bool clearTrack) => EventDispatch.GenerateEvent("OnKestroRespawn");
}
