namespace Farlane.Game;

/// <summary>Stands in: a row of hazards as the tutorial knows it.</summary>
public sealed class TutorialObstacle;
