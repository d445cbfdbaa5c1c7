namespace Farlane.Game;

/// <summary>Stands in: a hazard that stands still.</summary>
public class Obstacle : Hazard
{
    public int NumLanesOccupied => 1;
}
