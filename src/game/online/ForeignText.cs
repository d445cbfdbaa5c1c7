using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>Makes what a server or another player wrote fit for a label. The label itself must not read markup.</summary>
public static partial class ForeignText
{
    const char Ellipsis = '…';

    public static string Line(string? text, int longest) => Paragraphs(text?.ReplaceLineEndings(" "), longest);

    public static string Paragraphs(string? text, int longest)
    {
        string plain = string.Concat((text ?? "").Select(letter => char.IsControl(letter) && letter != '\n' ? ' ' : letter)).Trim();
        plain = OverlongWord().Replace(plain, "$0 ");
        if (plain.Length <= longest)
            return plain;
        int end = char.IsHighSurrogate(plain[longest - 2]) ? longest - 2 : longest - 1;
        return plain[..end] + Ellipsis;
    }

    /// <summary>A label shrinks until its longest word fits. From Thai upwards, scripts break their lines without spaces.</summary>
    [GeneratedRegex(@"[\u0021-\u0DFF]{30}(?=\S)")]
    private static partial Regex OverlongWord();
}
