namespace Farlane.Game;

/// <summary>A line of a text that people edit, without the blanks around it.</summary>
readonly record struct TextLine(int Number, string Text)
{
    const int LargestText = 8 << 20;

    /// <summary>All lines but empty ones and comments. None, with one warning, of what is no UTF-8 text at all.</summary>
    public static IEnumerable<TextLine> Statements(string text, TextProblems problems)
    {
        if (text.Length > LargestText || text.Contains('\0'))
        {
            problems.Refuse(text.Length > LargestText ? "it is far too large" : "it is not UTF-8 text");
            yield break;
        }
        int number = 0;
        foreach (string written in text.TrimStart('\uFEFF').Split('\n'))
        {
            var line = new TextLine(++number, written.Trim(' ', '\t', '\r'));
            if (line.Text.Length == 0 || line.Text.StartsWith('#') || line.Text.StartsWith("//", StringComparison.Ordinal))
                continue;
            if (line.Text.Contains('\uFFFD'))
                problems.Add(line, "it is not UTF-8");
            else
                yield return line;
        }
    }
}
