namespace Farlane.Game;

/// <summary>Any number of the three lanes.</summary>
[Flags]
public enum LaneSet
{
    None = 0,
    Left = 1,
    Middle = 2,
    Right = 4,
    All = Left | Middle | Right,
}
