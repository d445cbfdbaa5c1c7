namespace Farlane.Game;

/// <summary>Lets a developer fix the number of enemies over each gap.</summary>
public sealed class GameplayTemplateDebugParameters : Component
{
    [Authored] public bool m_debugSkorrins;
    [Authored] public int m_debugSkorrinCount = 1;
}
