using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>A text is squeezed as a whole when one of its words is wider than the line, as addresses and ids in a log are.</summary>
public static partial class LongWords
{
    /// <summary>Puts invisible spaces into long words.</summary>
    public static string MakeBreakable(string text) => LongRun().Replace(text, "$0\u200B");

    [GeneratedRegex(@"\S{24}(?=\S)")]
    private static partial Regex LongRun();
}
