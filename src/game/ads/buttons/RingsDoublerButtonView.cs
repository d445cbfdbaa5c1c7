namespace Farlane.Game;

/// <summary>Shows the doubler's button only while it can be pressed.</summary>
public sealed class RingsDoublerButtonView : Component
{
    [Authored] SceneObject m_button = null!;

    RingsDoublerButtonContent m_content = null!;

    protected override void Wake() => m_content = Need<RingsDoublerButtonContent>();

    protected override void LateStep() => m_button.Active = m_content.ButtonActive;
}
