namespace Farlane.Game;

/// <summary>Loaded over a run, it films the runner with the cameras that no moment of the game asks for.</summary>
public sealed class CameraGallery : Component
{
    const float Blend = .5f;

    [Authored] List<CameraType> m_cameras = [];

    public void Show(int camera) => BehindCamera.Instance.SetActiveCamera(m_cameras[camera], Blend);
}
