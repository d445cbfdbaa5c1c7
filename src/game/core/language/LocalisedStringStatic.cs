namespace Farlane.Game;

/// <summary>Puts its text on the label of the same object whenever it is enabled.</summary>
public sealed class LocalisedStringStatic : Component
{
    [Authored] string m_id = "";

    protected override void OnEnabled() => Need<Text>().Id = QVStrings.PrepareIdentifier(m_id);
}
