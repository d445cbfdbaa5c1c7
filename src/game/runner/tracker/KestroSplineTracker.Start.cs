/*
 * Resets the runner for a run and carries him from one track to the next. A reset swaps in a new
 * motion state and new physics, drops the lane tracker and brings the world back to the origin.
 * When a track has been generated, a routine checks once a frame until it is ready, then hangs a
 * new tracker on its start spline. Between tracks there is no tracker, and the frame step then
 * skips the track's progress and the end-of-spline death.
 */
namespace Farlane.Game;

// How a run is prepared, and how the runner gets onto each new track.
public sealed partial class KestroSplineTracker
{
    const float CleanTrackAhead = 50;

    int m_latestWait;

    public void OnTrackDestroyed() => LeaveTrack();

    /// <summary>Puts him over the start of the track as soon as that is ready. A later call takes over from one that still waits.</summary>
    public IEnumerator WaitForCleanTrack()
    {
        // If wait 1 is still pending when a second call makes the field 2, the first sees 1 != 2,
        // leaves its loop and enters nothing.
        int wait = ++m_latestWait;
        do
            yield return null;
        while (wait == m_latestWait && (!IsTrackClean() || GameState.GetMode() == GameState.Mode.PauseMenu));

        // The loop also ends for a wait that has been overtaken, so the number is tested again.
        if (wait == m_latestWait)
            EnterTrack(Track.StartSpline!);
    }

    public void OnGameReset(GameState.Mode mode)
    {
        ResetTracker();
        if (mode == GameState.Mode.Game)
            PlaceAtOrigin();
    }

    protected override void Wake()
    {
        BuildWorld();
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnTrackGenerationComplete", this);
        EventDispatch.RegisterInterest("MainMenuActive", this);
        EventDispatch.RegisterInterest("OnKestroDeath", this);
        EventDispatch.RegisterInterest("InstantDeath", this);
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        RetirePhysics();
        Kestro.Clear();
    }

    void Event_OnNewGameStarted()
    {
        PlaceAtOrigin();
        m_snapRotationFor = 0;
        m_kestroDiedWithActiveSkorrins = false;
        AllowRunning = true;
    }

    void Event_OnTrackGenerationComplete()
    {
        ForgetGap();
        BuildYOnlyWorld();
        StartRoutine(WaitForCleanTrack());
    }

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request)
    {
        PrepareWorldFor(request.Destination);
        LeaveTrack();
        m_physics?.HaltKestro();
    }

    void ResetTracker()
    {
        InternalMotionState.ShutDown();
        InternalMotionState = new MotionStateMachine(new MotionSprintState());
        // The old physics must be unregistered before the field is overwritten, as its reference
        // is lost here afterwards.
        RetirePhysics();
        m_physics = new KestroPhysics(Handling);

        LeaveTrack();
        ForgetGap();
        TrackPosition = MaxTrackPositionReached = DistanceTravelled = 0;
        GhostedTime = 0;
        m_onSetPiece = false;
        Get<DashFX>(Reach.AllChildren)?.ForceIsDashFXActive(false);
        Physics.IgnoreLayers(GameLayers.Runner, GameLayers.GapCollision);

        // Puts the world root back at zero, which also undoes the zone height set for a track
        // requested in mid-game.
        BuildWorld();
        Track.Transform.Rotation = Quaternion.Identity;
        ForgetSweep();
    }

    void RetirePhysics()
    {
        if (m_physics is not null)
            EventDispatch.UnregisterAllInterest(m_physics);
    }

    void PlaceAtOrigin()
    {
        Transform.Place(Vector3.Zero, Quaternion.Identity);
        ForgetSweep();
    }

    bool IsTrackClean() => TrackGenerator.Instance.IsGenerated && Track.StartSpline is { } start && start.getTrackSegment()!.IsTrackReady(CleanTrackAhead);

    void EnterTrack(Spline start)
    {
        InternalTracker = new SplineTracker { TrackerType = SplineTracker.Type.OneShot, Target = start, IsVIP = true };
        start.OnTrackStart?.Invoke(start);
        InternalTracker.Start(0);
        InternalTracker.OnStop += Track.OnSplineStop;

        // Height is left out, so he keeps his own. At (3, 10, 40) over a start at (0, 0, 45) the
        // delta is (3, 0, -5), which moves him to (0, 10, 45).
        Vector3 frameDelta = (Transform.Position - InternalTracker.CurrentSplineTransform.Location) with { Y = 0 };
        UpdateWorldWithDelta(frameDelta);
        ForgetSweep();
        CameraTypeMain.Instance?.SetOneTimeOffset(-frameDelta);
    }

    void LeaveTrack()
    {
        InternalTracker = null;
        StrafeHelper = null;
    }
}
