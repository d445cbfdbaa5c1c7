namespace Farlane.Game;

/// <summary>Writes into the text on its object what the runner was last told to do.</summary>
public sealed class LastMoveDisplay : Component
{
    Text m_text = null!;

    protected override void Wake() => m_text = Need<Text>();

    protected override void Step() => Kestro.Controller?.m_labelGestureOutputDebug = Object;

    void Strafe(SideDirection direction) => m_text.Content = $"{direction}";

    void Jump() => m_text.Content = "Jump";

    void Roll() => m_text.Content = "Roll";

    void Tap(Vector2 point) => m_text.Content = $"Tap {point.X:0} {point.Y:0}";
}
