namespace Farlane.Game;

/// <summary>A jump's height over the distance from its take-off, at one speed.</summary>
public sealed class JumpDistanceCurve(JumpCurve curve, float speed)
{
    public JumpCurve JumpTimeCurve { get; } = curve;
    public float TotalDistance { get; } = curve.JumpDuration * speed;

    public float CalculateHeight(float distance) =>
        JumpTimeCurve.CalculateHeight(Utils.MapValue(distance, 0, TotalDistance, 0, JumpTimeCurve.JumpDuration));
}
