namespace Farlane.Game;

/// <summary>Gives the canvas of a root the camera of its layer. Where the scene has none, the canvas lies over the whole window.</summary>
public sealed class TEMP_CameraShim : Component
{
    static Camera? sm_MenuCam;
    static Camera? sm_DialogCam;

    [Authored] SceneObject? m_oldContentRoot;
    [Authored] string m_menuCameraName = "[Level 1] Menu and HUD";
    [Authored] string m_dialogCameraName = "[Level 3] Dialogs";

    protected override void OnEnabled()
    {
        if (!sm_MenuCam.Exists)
            sm_MenuCam = Scenes.Find(m_menuCameraName)?.Get<Camera>();
        if (!sm_DialogCam.Exists)
            sm_DialogCam = Scenes.Find(m_dialogCameraName)?.Get<Camera>();
        Need<Canvas>().Camera = Get<DialogRoot>() is null ? sm_MenuCam : sm_DialogCam;
        m_oldContentRoot?.Active = false;
    }
}
