namespace Farlane.Game;

/// <summary>A flight whose heights a designer has drawn.</summary>
public sealed class JumpAnimationCurve(float groundHeight, Curve heights) : IJumpCurve
{
    public float JumpDuration => heights.Length;

    public float CalculateHeight(float atTime) => groundHeight + heights.At(atTime);
}
