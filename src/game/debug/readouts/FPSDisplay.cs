/*
 * Hands each step's real duration and its reciprocal to a FrameRateMean, which ignores steps
 * without duration and writes the label.
 */
namespace Farlane.Game;

/// <summary>The frame rate in real time.</summary>
public sealed class FPSDisplay : Component
{
    [Authored] Text fpsText = null!;
    [Authored] float updateInterval = .5f;

    readonly FrameRateMean m_mean = new();

    protected override void Step() => m_mean.Count(Time.RealDelta, 1 / Time.RealDelta, updateInterval, fpsText);
}
