using System.Globalization;

namespace Farlane.Game;

/// <summary>On a screen denser than the eye the world is drawn into a smaller picture; pages stay sharp. Else it goes straight to the window.</summary>
public sealed class RenderCameraTexture : MonoSingleton<RenderCameraTexture>
{
    public const string currentScaleFactorKey = "Key_TextureScaleFactor";

    const float DensestDotsPerInch = 326, MillimetresPerInch = 25.4f, SmallestScale = 1 / 64f;

    /// <summary>How far the camera sees from the ground, and how much further for each unit of the runner's height.</summary>
    [Authored] float baseFar = 140;
    [Authored] float mulFarByMaincharPosY = 1;

    (int Width, int Height) m_window;

    [Authored] public Camera MainCamera { get; set; } = null!;

    public float CurrentScaleFactor { get; set; } = 1;

    public static float NormalizeScaleFactor(float scaleFactor) => Math.Clamp(scaleFactor, SmallestScale, 1);

    public void ApplyRecommendScaleFactor()
    {
        CurrentScaleFactor = Math.Min(DensestDotsPerInch / (Screen.PixelsPerMillimetre * MillimetresPerInch), 1);
        Preferences.Set(currentScaleFactorKey, CurrentScaleFactor.ToString(CultureInfo.InvariantCulture));
    }

    public void ApplyTextureResolution()
    {
        m_window = (Screen.Width, Screen.Height);
        float scale = NormalizeScaleFactor(CurrentScaleFactor);
        MainCamera.Target = scale < 1 ? new RenderTexture(Scaled(Screen.Width), Scaled(Screen.Height)) : null;

        int Scaled(int pixels) => Math.Max(1, (int)MathF.Round(pixels * scale));
    }

    protected override void Start() => ApplyRecommendScaleFactor();

    protected override void LateStep()
    {
        if (m_window != (Screen.Width, Screen.Height))
            ApplyTextureResolution();
        if (Kestro.Tracker is { Enabled: true } runner)
            MainCamera.FarPlane = baseFar + runner.Transform.Position.Y * mulFarByMaincharPosY;
    }
}
