namespace Farlane.Playtest;

/// <summary>A button on the screen, and its middle in pixels.</summary>
sealed record Pressable(string Name, Vector2 Place);
