namespace Farlane.Game;

/// <summary>Names the skin that the world below its object wears.</summary>
public sealed class EnvironmentSetting : Component
{
    [Authored] public SkinConfig? CurrentSkin { get; set; }
}
