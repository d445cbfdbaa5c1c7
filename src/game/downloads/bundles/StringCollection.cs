namespace Farlane.Game;

/// <summary>A list of texts. A bundle may name what it holds with one, on its template "bundlecontent".</summary>
public sealed class StringCollection : Component
{
    [Authored] public List<string> m_strings = [];
}
