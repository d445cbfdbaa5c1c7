namespace Farlane.Game;

/// <summary>An island beside the road with all that stands on it. It is never bent, and stands whole or not at all.</summary>
public sealed class Islet : Component;
