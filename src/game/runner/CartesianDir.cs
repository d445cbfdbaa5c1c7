/*
 * Names four directions, clockwise from Up, with None after them.
 */
namespace Farlane.Game;

public enum CartesianDir
{
    Up,
    Right,
    Down,
    Left,
    None,
}
