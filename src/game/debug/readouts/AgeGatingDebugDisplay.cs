namespace Farlane.Game;

/// <summary>Writes into the text on its object whether the player's age restricts the game.</summary>
public sealed class AgeGatingDebugDisplay : Component
{
    protected override void Step() => Need<Text>().Content = $"Age Gating: {AgeRestriction.DEV_GetStatus}";
}
