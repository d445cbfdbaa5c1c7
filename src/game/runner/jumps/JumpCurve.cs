namespace Farlane.Game;

/// <summary>A parabola from the ground back to the ground.</summary>
public sealed record JumpCurve(float JumpHeight, float JumpDuration) : IJumpCurve
{
    public float CalculateHeight(float atTime)
    {
        if (JumpDuration <= 0)
            return 0;
        float fromApex = 2 * Math.Clamp(atTime / JumpDuration, 0, 1) - 1;
        return JumpHeight * (1 - fromApex * fromApex);
    }
}
