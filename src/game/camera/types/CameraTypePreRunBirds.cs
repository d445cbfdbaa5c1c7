namespace Farlane.Game;

/// <summary>Flies round the runner while he jogs down the first piece of road. All curves go from 0 to 1 over that piece.</summary>
public sealed class CameraTypePreRunBirds : CameraType
{
    [Authored] Curve zEvolutionCurve = Curve.Flat(-5);
    [Authored] Curve xEvolutionCurve = Curve.Flat(0);
    [Authored] Curve lookAtEvolutionCurve = Curve.Flat(0);
    [Authored("fovEvolutionCurve")] Curve FOVEvolutionCurve = Curve.Flat(60);
    [Authored] Curve heightLookAtCurve = Curve.Flat(1);

    // Factors on the height and the near plane that the camera had in the first menu.
    [Authored] Curve heightEvolutionCurve = Curve.Flat(1);
    [Authored] Curve nearPlaneEvolutionCurve = Curve.Flat(1);

    Vector3 originalPosition;
    float originalNearPlane;

    public override string Name => "PreRunBirdsCam";

    public void ResetCamera()
    {
        Camera main = CameraTypeMain.Instance.GetCamera();
        if (originalNearPlane == 0)
            (originalNearPlane, originalPosition) = (main.NearPlane, main.Transform.Position);
        Aim(originalPosition, main.Transform.Position + main.Transform.Forward * 5);
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("StartGameState", this);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this);
        Object.Active = false;
    }

    protected override void LateStep()
    {
        if (Kestro.Tracker?.CurrentSpline is not { } spline || Kestro.MeshTransform is not { } mesh)
            return;
        float progress = Math.Clamp(Kestro.Tracker.DistanceTravelled / spline.Length, 0, 1);
        float aside = xEvolutionCurve.At(progress) * (Kestro.AnimationControl?.ShouldPrerunCameraFlipSide() == true ? -1 : 1);
        var position = new Vector3(mesh.Position.X + aside, heightEvolutionCurve.At(progress) * originalPosition.Y, mesh.Position.Z + zEvolutionCurve.At(progress));
        Aim(position, mesh.Position + mesh.Forward * lookAtEvolutionCurve.At(progress) + mesh.Up * heightLookAtCurve.At(progress));
        Properties.FOV = FOVEvolutionCurve.At(progress);
        Properties.NearPlane = nearPlaneEvolutionCurve.At(progress) * originalNearPlane;
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode != GameState.Mode.PauseMenu)
            ResetCamera();
    }

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request) => ResetCamera();
}
