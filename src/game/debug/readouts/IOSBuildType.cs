namespace Farlane.Game;

/// <summary>What the program was built for and draws with, on any platform.</summary>
public sealed class IOSBuildType : Component
{
    [Authored] Text GraphicText = null!;

    protected override void Start() => GraphicText.Content = $"({IntPtr.Size * 8}-bit {Machine.Graphics} GPU Instance:{Machine.HasInstancing})";
}
