namespace Farlane.Game;

public sealed class SkinData
{
    [Authored] public string Name { get; set; } = "";
}
