namespace Farlane.Game;

/// <summary>Stands in: how hard the road has become.</summary>
public sealed class Difficulty : Component
{
    public static float GetDifficultyAtKestroDistance() => 0;
}
