namespace Farlane.Game;

/// <summary>One skin of the world.</summary>
public sealed class SkinConfig
{
    [Authored] public SkinData DataConfig { get; set; } = new();
}
