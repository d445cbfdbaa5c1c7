/*
 * Shows a mean frame rate and applies a target from a list. MoveTarget serves the start and both
 * keys.
 */
namespace Farlane.Game;

/// <summary>Shows the frame rate and its target. Plus and minus on the keypad choose another target.</summary>
public sealed class FrameRateDetect : Component
{
    [Authored] Text HudFpsText = null!;
    [Authored] Text TargetFrameText = null!;
    [Authored] float updateInterval = .5f;
    [Authored] List<int> listFrameTarget = [30, 60, 90, 120, 240];

    readonly FrameRateMean m_mean = new();
    int currentTargetFrameIndex;

    /// <summary>
    /// Moves on from index 0, so the default list starts at 60 and not at 30.
    /// </summary>
    protected override void Start() => MoveTarget(1);

    protected override void Step()
    {
        // Multiplying by the scale undoes slow motion: at half speed a delta of 1/120 still counts
        // as 60. The interval itself runs in scaled time.
        m_mean.Count(Time.Delta, Time.Scale / Time.Delta, updateInterval, HudFpsText);
        if (Input.IsPressed(Key.KeypadPlus))
            MoveTarget(1);
        if (Input.IsPressed(Key.KeypadMinus))
            MoveTarget(-1);
    }

    void MoveTarget(int by)
    {
        // Adding the count keeps the index from going negative: from 0, minus one gives (0 - 1 +
        // 5) % 5 = 4. The list must not be empty.
        currentTargetFrameIndex = (currentTargetFrameIndex + by + listFrameTarget.Count) % listFrameTarget.Count;
        App.HasVerticalSync = false;
        App.FrameRate = listFrameTarget[currentTargetFrameIndex];
        TargetFrameText.Content = $"{App.FrameRate}";
    }
}
