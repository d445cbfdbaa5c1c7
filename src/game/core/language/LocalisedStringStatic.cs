namespace Farlane.Game;

/// <summary>Its text stands on the label of the same object while it is enabled; otherwise the label shows what code writes there.</summary>
public sealed class LocalisedStringStatic : Component
{
    [Authored] string m_id = "";

    protected override void OnEnabled() => Need<Text>().Id = QVStrings.PrepareIdentifier(m_id);

    protected override void OnDisabled() => Need<Text>().Id = "";
}
