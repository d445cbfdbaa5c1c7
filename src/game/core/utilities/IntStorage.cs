namespace Farlane.Game;

/// <summary>A number that content leaves on an object.</summary>
public sealed class IntStorage : Component
{
    [Authored] int m_value;

    public int Value => m_value;
}
