namespace Farlane.Game;

/// <summary>A rig: decides which camera type the main camera tracks, and how long the blend to it takes.</summary>
public abstract class GameCamera : Component
{
    /// <summary>The one camera that draws; every rig holds the same.</summary>
    public Camera Camera { get; set; } = null!;
    public CameraTypeMain MainCamera { get; set; } = null!;
    public CameraType? CurrentCameraType { get; set; }
    public float CurrentTransitionTime { get; set; }

    public void SetActiveCamera(CameraType? newCamera, float transitionTime)
    {
        if (newCamera is not null)
            (CurrentCameraType, CurrentTransitionTime) = (newCamera, transitionTime);
    }

    public void CacheMainCamera()
    {
        SceneObject main = Scenes.FindTagged(Tags.GameCamera) ?? throw new InvalidOperationException($"{Object} finds no object tagged {Tags.GameCamera}");
        MainCamera = main.Need<CameraTypeMain>();
        Camera = main.Need<Camera>(Reach.Children);
    }

    protected override void Wake() => CacheMainCamera();

    protected override void Step()
    {
        if (CurrentCameraType is not null)
            MainCamera.SetCamera(CurrentCameraType, CurrentTransitionTime);
    }
}
