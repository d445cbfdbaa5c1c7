namespace Farlane.Game;

public enum SideDirection
{
    Left,
    Right,
}
