namespace Farlane.Game;

/// <summary>Stands in: a mine.</summary>
public sealed class ObstacleMine : Obstacle;
