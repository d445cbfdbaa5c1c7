namespace Farlane.Game;

/// <summary>The picture below all pages that shows the world when that is drawn smaller than the window.</summary>
public sealed class RenderGameToHud : MonoSingleton<RenderGameToHud>
{
    [Authored] public RawImage OutputRenderTexture { get; set; } = null!;

    // Late, so that it goes dark in the same frame as the camera.
    protected override void LateStep()
    {
        Camera? world = RenderCameraTexture.Instance?.MainCamera;
        OutputRenderTexture.Texture = world is { Enabled: true } ? world.Target : null;
    }
}
