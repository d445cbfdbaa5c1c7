namespace Farlane.Game;

/// <summary>In racing colours Zumbo climbs out like everybody else.</summary>
public sealed class ZumboRacingAnimationControl : KestroAnimationControl;
