using System.Text;

namespace Farlane.Game;

/// <summary>The form of "save.txt": version, count, a line for each name and each value, and a salted check of all that.</summary>
static class PropertyFile
{
    const int HeadLines = 2;

    public static string Write(IReadOnlyList<ActiveProperties.Property> properties)
    {
        var text = new StringBuilder($"{VersionIdentifiers.Current}\n{properties.Count}\n");
        foreach (ActiveProperties.Property property in properties)
            text.Append($"{Escape(property.m_name)}\n{Escape(property.m_value)}\n");
        return text.Append($"{PropertyStore.CalculateSaltAndHashedString(text.ToString())}\n").ToString();
    }

    /// <summary>A <see cref="FormatException"/> when the text is not what <see cref="Write"/> made. Any version may have made it.</summary>
    public static List<ActiveProperties.Property> Read(string text)
    {
        int checkStart = text.TrimEnd('\n').LastIndexOf('\n') + 1;
        string body = text[..checkStart];
        if (!text.EndsWith('\n') || !SaltedCheck.Fits(body, text[checkStart..^1]))
            throw new FormatException("its check value is wrong");

        string[] lines = body.Split('\n')[..^1];
        if (lines.Length < HeadLines || !int.TryParse(lines[1], out int count) || lines.Length != HeadLines + 2L * count)
            throw new FormatException("its count is wrong");
        return [.. lines[HeadLines..].Chunk(2).Select(pair => new ActiveProperties.Property(Unescape(pair[0]), Unescape(pair[1])))];
    }

    static string Escape(string text) => text.Replace(@"\", @"\\").Replace("\r", @"\r").Replace("\n", @"\n");

    static string Unescape(string line)
        => string.Join('\\', line.Split(@"\\").Select(piece => piece.Replace(@"\r", "\r").Replace(@"\n", "\n")));
}
