using System.Text;

namespace Farlane.Engine;

/// <summary>Every word is shaped once; asking for a known one allocates nothing.</summary>
static class Words
{
    /// <summary>Names of players and the like never end; beyond this many a font's words are shaped afresh.</summary>
    const int MostKept = 8192;

    static readonly Dictionary<string, Dictionary<string, Word>> s_byFont = [];
    static readonly List<Glyph> s_shaped = [];

    /// <summary>Grows whenever what was set before may read or look different now.</summary>
    internal static int Edition { get; private set; }

    internal static void Forget()
    {
        s_byFont.Clear();
        Edition++;
    }

    internal static Word Of(ReadOnlySpan<char> characters, Font? font)
    {
        if (!s_byFont.TryGetValue(font?.Name ?? "", out Dictionary<string, Word>? words))
            s_byFont[font?.Name ?? ""] = words = [];
        if (words.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(characters, out Word? known))
            return known;
        if (words.Count >= MostKept)
            words.Clear();
        return words[characters.ToString()] = Shape(characters, font);
    }

    /// <summary>Stretch by stretch, each with the face that has its characters. What no face has shows as a question mark.</summary>
    static Word Shape(ReadOnlySpan<char> characters, Font? own)
    {
        s_shaped.Clear();
        float pen = 0;
        while (!characters.IsEmpty)
        {
            Font? face = FaceOfFirst(characters, own, out int length);
            while (length < characters.Length && FaceOfFirst(characters[length..], own, out int more) == face)
                length += more;
            pen = Append(face is null ? "?" : characters[..length], face ?? Font.For('?')!, pen);
            characters = characters[length..];
        }
        return new Word([.. s_shaped], pen);
    }

    static Font? FaceOfFirst(ReadOnlySpan<char> characters, Font? own, out int length)
    {
        Rune.DecodeFromUtf16(characters, out Rune first, out length);
        return Font.For(first.Value, own);
    }

    static float Append(ReadOnlySpan<char> stretch, Font face, float start)
    {
        int first = s_shaped.Count;
        Loop.Doors.Typesetter.Shape(stretch, face, s_shaped);
        float pen = start;
        for (int i = first; i < s_shaped.Count; i++)
        {
            s_shaped[i] = s_shaped[i] with { Place = s_shaped[i].Place + new Vector2(start, 0) };
            pen += s_shaped[i].Advance;
        }
        return pen;
    }
}
