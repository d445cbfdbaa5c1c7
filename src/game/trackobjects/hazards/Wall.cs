namespace Farlane.Game;

/// <summary>Stands in: a wall.</summary>
public sealed class Wall : Obstacle;
