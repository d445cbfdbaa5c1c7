namespace Farlane.Game;

/// <summary>A marker without behaviour. Large pictures are taken with playtest.</summary>
public sealed class HiResScreenShots : Component;
