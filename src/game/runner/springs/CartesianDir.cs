namespace Farlane.Game;

/// <summary>The way of a swipe. A jump is up, a roll is down.</summary>
public enum CartesianDir
{
    Up,
    Right,
    Down,
    Left,
    None,
}
