namespace Farlane.Game;

/// <summary>Tidies the scene of the interface.</summary>
public sealed class GuiLoader : MonoSingleton<GuiLoader>
{
    /// <summary>Files every root under the holder of its kind.</summary>
    public static void ReparentGuiPages()
    {
        File<MenuRoot>(Tags.MenuRoot);
        File<DialogRoot>(Tags.DialogRoot);
        File<OverlayRoot>(Tags.OverlayRoot);
    }

    static void File<T>(string holderTag) where T : UGUIRoot
    {
        SceneObject? holder = Scenes.FindTagged(holderTag);
        foreach (T root in Scenes.FindAll<T>())
        {
            root.Object.MoveTo(holder, keepPose: false);
            root.Transform.LocalPosition = Vector3.Zero;
            root.Transform.LocalScale = Vector3.One;
        }
    }
}
