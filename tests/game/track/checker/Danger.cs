namespace Farlane.Tests;

/// <summary>What a step of a lane asks of the runner. Each state of his body names what it survives.</summary>
[Flags]
enum Danger
{
    None = 0,
    Low = 1,
    Enemy = 2,
    Medium = 4,
    Tall = 8,
    Solid = 16,
    Gap = 32,

    /// <summary>A gap that is crossed by its enemies.</summary>
    Leap = 64,

    /// <summary>No hazard: where the body must be to take a low ring.</summary>
    NearFloor = 128,

    /// <summary>The same for a high ring.</summary>
    InTheAir = 256,
}
