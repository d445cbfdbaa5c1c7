namespace Farlane.Game;

/// <summary>A part of a page that other components find by name.</summary>
public sealed class NamedReference
{
    [Authored] public string m_referenceName = "";
    [Authored] public SceneObject? m_referenceValue;
}
