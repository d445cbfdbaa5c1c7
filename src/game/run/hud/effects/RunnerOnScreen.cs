namespace Farlane.Game;

/// <summary>Where the runner is in the window. Effects of the HUD begin at him.</summary>
static class RunnerOnScreen
{
    /// <summary>A bone of the runner in pixels of the window; the window's middle while there is none to be seen.</summary>
    internal static Vector2 Of(string boneName)
    {
        if (Camera.Main is { } camera && Kestro.Bones?.GetValueOrDefault(boneName) is { } bone && camera.ToScreen(bone.Position) is { Z: > 0 } seen)
            return seen.AsVector2();
        return new Vector2(Screen.Width, Screen.Height) / 2;
    }
}
