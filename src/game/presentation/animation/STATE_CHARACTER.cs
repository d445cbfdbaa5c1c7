namespace Farlane.Game;

/// <summary>Whether the runner is shown on foot or in the vehicle of a head start or dash.</summary>
public enum STATE_CHARACTER
{
    CHARACTER,
    CAR,
}
