namespace Farlane.Game;

/// <summary>Holds the furniture of the road: springs with their signs, dash pads and distance signs.</summary>
public sealed class MiscGenerator : HazardGenerator;
