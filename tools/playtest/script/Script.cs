using System.Text.RegularExpressions;

namespace Farlane.Playtest;

/// <summary>The lines of a script in the order in which they are played: comments gone, loops unrolled.</summary>
sealed partial class Script(IReadOnlyList<Line> lines)
{
    public IReadOnlyList<Line> Lines => lines;

    public static Script Read(string file)
    {
        IEnumerable<Line> written = File.ReadLines(file).Select((text, index) => new Line(file, index + 1, WordsOf(text)));
        return new Script(Unroll(new Queue<Line>(written.Where(line => line.Words.Length > 0)), opening: null));
    }

    public static string[] WordsOf(string text)
        => [.. Word().Matches(text).Select(match => match.Value).TakeWhile(word => word[0] != '#').Select(word => word.Trim('"'))];

    /// <summary>Up to the "end" that closes the opening line; without one, up to the end of the file.</summary>
    static List<Line> Unroll(Queue<Line> written, Line? opening)
    {
        var lines = new List<Line>();
        while (written.TryDequeue(out Line? line))
        {
            switch (line.Words)
            {
                case ["end"]:
                    return opening is not null ? lines : throw new FormatException($"{line}: nothing is open");
                case ["for", var name, "in", .. var values]:
                    List<Line> body = Unroll(written, line);
                    lines.AddRange(values.SelectMany(Counted).SelectMany(value => body.Select(inner => Filled(inner, name, value))));
                    break;
                default:
                    lines.Add(line);
                    break;
            }
        }
        return opening is null ? lines : throw new FormatException($"{opening}: its end is missing");
    }

    /// <summary>1..3 is 1, 2 and 3; any other word is itself.</summary>
    static IEnumerable<string> Counted(string word)
        => word.Split("..") is [var low, var high] && int.TryParse(low, out int first) && int.TryParse(high, out int last)
            ? Enumerable.Range(first, last - first + 1).Select(number => $"{number}")
            : [word];

    static Line Filled(Line line, string name, string value) => line with { Words = [.. line.Words.Select(word => word.Replace($"${name}", value))] };

    [GeneratedRegex("\"[^\"]*\"|\\S+")]
    private static partial Regex Word();
}
