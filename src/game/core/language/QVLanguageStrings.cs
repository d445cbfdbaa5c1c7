namespace Farlane.Game;

/// <summary>The texts of the player's language, from the lines "ID = text" of content/strings.</summary>
public sealed class QVLanguageStrings
{
    const string Fallback = "us";

    readonly Dictionary<string, string> m_texts = [];

    /// <summary>A missing text is a mistake of ours, and says so on the screen. For ids that may well be missing, use <see cref="Find"/>.</summary>
    public string GetString(string? stringID)
    {
        if (string.IsNullOrEmpty(stringID))
            return "";
        if (Find(stringID) is { } text)
            return text;
        Log.Mistake($"there is no text {stringID}");
        return MissingText(stringID);
    }

    /// <summary>For an id that a server has sent: a missing one shows as such, but is no mistake of ours.</summary>
    public string GetForeignString(string? stringID) => string.IsNullOrEmpty(stringID) ? "" : Find(stringID) ?? MissingText(stringID);

    /// <summary>Null when the tables miss it.</summary>
    public string? Find(string stringID) => m_texts.GetValueOrDefault(stringID);

    /// <summary>The text with its {0}, {1} … filled in.</summary>
    public string Format(string stringID, params ReadOnlySpan<object?> values) => string.Format(GetString(stringID), values);

    /// <summary>The platform's table lies over the language's own. A language without texts gives way to English.</summary>
    internal void Load(string table)
    {
        m_texts.Clear();
        Read(table);
        if (m_texts.Count == 0 && table != Fallback)
            Read(table = Fallback);
        Read(table + Platform.PlatformPostFix());
    }

    static string MissingText(string stringID) => $"ID: {stringID} (CRC {CRC32.Generate(stringID, CRC32.Case.AsIs)}) UNKNOWN";

    void Read(string table)
    {
        string file = $"strings/strings_{table}.txt";
        if (!MPFile.Exists(file))
            return;
        var problems = new TextProblems(file);
        var ids = new HashSet<string>();
        foreach (TextLine line in TextLine.Statements(MPFile.ReadAllText(file), problems))
        {
            int equals = line.Text.IndexOf('=');
            if (equals <= 0)
            {
                problems.Add(line, "this is no \"ID = text\"");
                continue;
            }
            string id = line.Text[..equals].TrimEnd();
            if (!ids.Add(id))
                problems.Add(line, $"{id} has a text already");
            m_texts[id] = line.Text[(equals + 1)..].TrimStart(' ').Replace(@"\n", "\n");
        }
        problems.Finish();
    }
}
