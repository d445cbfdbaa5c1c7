namespace Farlane.Game;

/// <summary>Writes on the picture of a key what is printed on it.</summary>
public sealed class KeyName : Component
{
    [Authored] Key m_key;

    /// <summary>Each time anew: the player may have switched to another keyboard.</summary>
    protected override void OnEnabled() => Need<Text>().Content = Input.NameOf(m_key);
}
