namespace Farlane.Game;

/// <summary>The arcs round a runner in a head start.</summary>
public sealed class HeadstartFX : BoostFX
{
    protected override bool IsOn => SpeedBoost.IsHeadstart;
    protected override bool IsEnding => HeadstartMonitor.Instance.isHeadstartNearlyFinished();
}
