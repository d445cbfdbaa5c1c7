namespace Farlane.Game;

/// <summary>Stands in: the streaks around a runner in a head start.</summary>
public sealed class HeadstartFX : Component;
