namespace Farlane.Game;

/// <summary>The runner's height over the time since he left the ground.</summary>
public interface IJumpCurve
{
    float JumpDuration { get; }

    float CalculateHeight(float atTime);
}
