namespace Farlane.Game;

/// <summary>Marks what is laid out differently in a wide window; does nothing itself.</summary>
public sealed class LandscapeModeModifier : Component;
