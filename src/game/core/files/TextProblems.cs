namespace Farlane.Game;

/// <summary>Warns of the lines of a text that cannot be read, and only counts them when there is no end of them.</summary>
sealed class TextProblems(string source)
{
    const int MostWarnings = 5, LongestQuote = 100;

    int m_count;

    public void Add(TextLine line, string problem)
    {
        if (++m_count <= MostWarnings)
            Log.Warning($"{source}, line {line.Number}: {problem}: {line.Text[..Math.Min(line.Text.Length, LongestQuote)]}");
    }

    public void Refuse(string problem) => Log.Warning($"{source} is not read: {problem}");

    public void Finish()
    {
        if (m_count > MostWarnings)
            Log.Warning($"{source}: {m_count - MostWarnings} more lines cannot be read");
    }
}
