namespace Farlane.Game;

/// <summary>The racer's vehicle drops back whole.</summary>
public sealed class ZumboRacingCarAnimationControl : CarAnimationControl;
