using System.Globalization;
using Farlane.Builder;

namespace Farlane.Synth;

/// <summary>One line of a recipe: plain words, then settings written key=value. Complains with file and line.</summary>
public sealed class Line
{
    readonly Dictionary<string, string> m_settings = [];
    readonly HashSet<string> m_unread = [];

    public Line(string text, (string File, int Number) where)
    {
        Text = text;
        Where = where;
        Indented = char.IsWhiteSpace(text[0]);
        List<string> words = [];
        foreach (string word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            int equals = word.IndexOf('=');
            if (equals <= 0)
            {
                words.Add(word);
                continue;
            }
            m_settings[word[..equals]] = word[(equals + 1)..];
            m_unread.Add(word[..equals]);
        }
        Words = words;
    }

    public string Text { get; }
    public (string File, int Number) Where { get; }
    public bool Indented { get; }
    public IReadOnlyList<string> Words { get; }

    /// <summary>The lines of a file without comments (from "# " on) and empty ones.</summary>
    public static IEnumerable<Line> ReadFile(string path)
    {
        int number = 0;
        foreach (string raw in File.ReadLines(path))
        {
            number++;
            int comment = raw.StartsWith('#') ? 0 : raw.IndexOf(" # ", StringComparison.Ordinal);
            string text = (comment < 0 ? raw : raw[..comment]).TrimEnd();
            if (text.Length > 0)
                yield return new Line(text, (path, number));
        }
    }

    public Line With(string text) => new(text, Where);

    public RecipeError Error(string problem) => new(Where.File, Where.Number, problem);

    public string? Setting(string key)
    {
        m_unread.Remove(key);
        return m_settings.GetValueOrDefault(key);
    }

    public float Number(string key, float otherwise)
    {
        if (Setting(key) is not { } text)
            return otherwise;
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw Error($"{key}={text} is not a number");
    }

    public (float First, float Second) Pair(string key)
    {
        if (Setting(key) is not { } text)
            return (0, 0);
        string[] pieces = text.Split(',');
        return pieces.Length == 2
            && float.TryParse(pieces[0], NumberStyles.Float, CultureInfo.InvariantCulture, out float first)
            && float.TryParse(pieces[1], NumberStyles.Float, CultureInfo.InvariantCulture, out float second)
            ? (first, second)
            : throw Error($"{key}={text} should be two numbers with a comma");
    }

    public Curve? Curve(string key)
    {
        if (Setting(key) is not { } text)
            return null;
        return Synth.Curve.TryParse(text, out Curve curve) ? curve : throw Error($"{key}={text} is neither number nor note");
    }

    /// <summary>The second word: one pitch, or several with commas; the note itself when there is none.</summary>
    public Curve[] Pitches() =>
        [.. (Words.Count > 1 ? Words[1] : "1x").Split(',').Select(text =>
            Synth.Curve.TryParse(text, out Curve pitch) ? pitch : throw Error($"{text} is neither note nor frequency"))];

    public void ExpectAllRead()
    {
        if (m_unread.Count > 0)
            throw Error($"nothing here is called {string.Join(", ", m_unread)}");
    }
}
