namespace Farlane.Game;

/// <summary>A part of the flight from a spring through the clouds onto the next track.</summary>
public abstract class MotionSpringState : MotionState
{
    const float CloudHeight = 70;

    public Vector3 FlatForward { get; private set; }

    protected static SceneObject? Cloud => Characters.Instance?.CloudObject;

    public override bool IsSpringing() => true;

    public override void Enter()
    {
        FlatForward = Vector3.Normalize(Runner.Transform.Forward with { Y = 0 });
        Cloud?.Active = true;
        Tint(Cloud);
        Tint(Kestro.ParticleController?.AirborneParticles?.Object);
    }

    /// <summary>The next part of the flight brings the cloud back at once; a reset does not.</summary>
    public override void Exit()
    {
        if (Runner.InternalMotionState.PendingState is not MotionSpringState)
            Cloud?.Active = false;
    }

    public override MotionState? OnSetPiece() => null;

    protected static void KeepCloudAround(Vector3 runner) => Cloud?.Transform.Position = runner with { Y = CloudHeight };

    /// <summary>At the end of the frame. The empty air before the new track is as long as the rest of his flight.</summary>
    protected static void RequestTrack(SpringTV.Type springType, int destination, SpringTV.CreateFlags createFlags)
    {
        float emptyAir = Physics.JumpTimeRemaining * Handling.CalculateVelocityAt(GameState.TimeInGame);
        Handling.StartRoutine(Request(new(emptyAir, springType, destination, createFlags)));
    }

    static IEnumerator Request(TrackGenerator.MidGameNewTrackRequest request)
    {
        yield return Wait.EndOfFrame;
        Log.Info($"request zone index {request.Destination}");
        EventDispatch.GenerateEvent("RequestNewTrackMidGame", request);
    }

    static void Tint(SceneObject? clouds) => clouds?.Get<ParticleSystem>(Reach.AllChildren)?.Tint = Atmosphere.FogColour;
}
