namespace Farlane.Game;

/// <summary>Stands in: a white flash over the picture.</summary>
public sealed class Fader : Component
{
    public void flash(float duration) { }
}
