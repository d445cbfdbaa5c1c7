namespace Farlane.Playtest;

/// <summary>What a player can do to the runner. Each is named for its key.</summary>
enum Move
{
    None = Key.None,
    Left = Key.Left,
    Right = Key.Right,
    Jump = Key.Up,
    Roll = Key.Down,
    Strike = Key.Space,
}
