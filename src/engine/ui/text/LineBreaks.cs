namespace Farlane.Engine;

/// <summary>Where a line may end, besides at spaces. Korean has spaces; Thai has none, and its tables mark the places with U+200B.</summary>
static class LineBreaks
{
    internal const char Invisible = '\u200B';

    const char FirstHiragana = '\u3041', LastHiragana = '\u309F';
    const string NeverFirst = "!%),.:;?]}…‥’”、。〉》」』】〕・ー～！％），．：；？］｝々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ";
    const string NeverLast = "([{‘“〈《「『【〔（［｛";

    /// <summary>What stands between the two halves of a verb such as 引き寄せる.</summary>
    const string VerbStems = "いきぎしじちびみりえけげせぜべめれ";

    internal static bool IsAllowed(char before, char after)
    {
        if (before == '-')
            return char.IsLetter(after);
        if (char.IsAsciiDigit(before) || (IsKatakana(before) && IsKatakana(after)))
            return false;
        return (StandsAlone(before) || StandsAlone(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    /// <summary>
    /// Japanese may break anywhere, but reads best where a phrase begins: after a sign, and where the small words written in hiragana
    /// are over.
    /// </summary>
    internal static bool BeginsPhrase(char beforeLast, char last, char next)
    {
        if (!IsHiragana(last))
            return !char.IsLetterOrDigit(last) || NeverLast.Contains(next);
        bool isInVerb = IsHan(beforeLast) && VerbStems.Contains(last) && IsHan(next);
        bool isPolite = last is 'お' or 'ご' && !IsHiragana(beforeLast);
        return last == 'を' || !IsHiragana(next) && !isInVerb && !isPolite;
    }

    /// <summary>French sets a space before these signs, which must not leave them alone on a line, and some languages into 1 284 300.</summary>
    internal static bool ClingsAcrossSpace(char before, char after)
        => after is '!' or '?' or ':' or ';' or '%' or '»' || (char.IsAsciiDigit(before) && char.IsAsciiDigit(after));

    /// <summary>Chinese has the same signs, but no hiragana.</summary>
    internal static bool IsJapanese(ReadOnlySpan<char> text)
    {
        // ContainsAnyInRange allocates until .NET has optimised it, which takes longer on Windows.
        foreach (char character in text)
            if (IsHiragana(character))
                return true;
        return false;
    }

    static bool IsHiragana(char character) => character is >= FirstHiragana and <= LastHiragana;

    static bool IsHan(char character) => character is >= '\u4E00' and <= '\u9FFF';

    /// <summary>A run of these is one borrowed word.</summary>
    static bool IsKatakana(char character) => character is >= '\u30A1' and <= '\u30FC' and not '・';

    /// <summary>Han, kana and their signs.</summary>
    static bool StandsAlone(char character) => character is (>= '\u2E80' and <= '\u30FF') or (>= '\u3400' and <= '\u9FFF') or (>= '\uFF00' and <= '\uFFEF');
}
