/*
 * Lets a slider set the scale of RenderCameraTexture. Moving the slider only rewrites the number
 * in the field; OnApplyResolution stores the scale, applies it and refreshes the display.
 */
namespace Farlane.Game;

/// <summary>Chooses the share of the window's pixels at which the world is drawn.</summary>
public sealed class DebugResolution : Component
{
    [Authored] Text ResoulutionText = null!;
    [Authored] Slider ResoulutionSlider = null!;
    [Authored] TextField ResolutionInputField = null!;

    public void OnSliderChangeValue(float newValue) => ResolutionInputField.Content = $"{newValue:0.00}";

    public void OnApplyResolution()
    {
        RenderCameraTexture.Instance.CurrentScaleFactor = ResoulutionSlider.Value;
        RenderCameraTexture.Instance.ApplyTextureResolution();
        Refresh();
    }

    protected override void OnEnabled() => Refresh();

    /// <summary>
    /// Takes the scale from the camera texture, so a slider position that was never applied is
    /// discarded when the object is enabled again.
    /// </summary>
    void Refresh()
    {
        ResoulutionText.Content = $"Resolution: ({Screen.Width}x{Screen.Height}) - dpi:{DebugDeviceProfile.DotsPerInch}";
        ResoulutionSlider.Value = RenderCameraTexture.Instance.CurrentScaleFactor;
        OnSliderChangeValue(ResoulutionSlider.Value);
    }
}
