namespace Farlane.Engine;

/// <summary>
/// A text as shaped words, and these broken into lines. All measures are in sizes of the text. Each digit is a word of its own, so a
/// counter is set from ten known words whatever it says.
/// </summary>
sealed class Paragraph
{
    const int DeepestColour = 8;

    /// <summary>Keeps a line that is exactly as wide as its box from breaking by a rounding.</summary>
    internal const float Slack = .001f;

    readonly List<Piece> m_pieces = new(16);
    readonly List<Line> m_lines = [];

    /// <summary>How many the last <see cref="Break"/> found that no line holds.</summary>
    int m_widePhrases;

    /// <summary>What stands before a piece.</summary>
    internal enum Joint
    {
        Firm,

        /// <summary>Breaks only where the whole phrase is wider than a line.</summary>
        InPhrase,
        MayBreak,
        NewLine,
    }

    /// <summary>The gap is the room of the spaces before it, which a break swallows. No colour for the text's own.</summary>
    internal readonly record struct Piece(Word Word, float Gap, Joint Joint, Colour? Colour);

    /// <summary>The pieces from First up to End, which is the first of the next line.</summary>
    internal readonly record struct Line(int First, int End, float Width);

    internal Listing<Piece> Pieces => new(m_pieces);

    /// <summary>As of the last <see cref="Break"/>.</summary>
    internal Listing<Line> Lines => new(m_lines);

    /// <summary>Of the widest line.</summary>
    internal float Width { get; private set; }

    internal void Set(ReadOnlySpan<char> text, Font? font, bool hasMarkup = true)
    {
        m_pieces.Clear();
        Span<Colour?> colours = stackalloc Colour?[DeepestColour];
        (int depth, float gap, Joint joint, char last, char beforeLast) = (0, 0, Joint.Firm, ' ', ' ');
        bool isJapanese = LineBreaks.IsJapanese(text);
        while (!text.IsEmpty)
        {
            int length = 1;
            if (hasMarkup && Markup.Read(text, out Colour? colour) is > 0 and int mark)
            {
                length = mark;
                depth = Math.Clamp(depth + (colour is null ? -1 : 1), 0, DeepestColour - 1);
                colours[depth] = colour ?? colours[depth];
            }
            else if (text[0] == '\n')
            {
                EndLine(gap, joint, font);
                (gap, joint) = (0, Joint.NewLine);
            }
            else if (IsBlank(text[0]))
            {
                gap += text[0] is ' ' or '\t' ? Words.Of(" ", font).Width : 0;
                joint = joint == Joint.Firm && !(text.Length > 1 && LineBreaks.ClingsAcrossSpace(last, text[1])) ? Joint.MayBreak : joint;
            }
            else
            {
                length = LengthOfWord(text);
                if (joint == Joint.Firm && LineBreaks.IsAllowed(last, text[0]))
                    joint = isJapanese && !LineBreaks.BeginsPhrase(beforeLast, last, text[0]) ? Joint.InPhrase : Joint.MayBreak;
                m_pieces.Add(new Piece(Words.Of(text[..length], font), gap, joint, colours[depth]));
                (gap, joint, beforeLast, last) = (0, Joint.Firm, length > 1 ? text[length - 2] : last, text[length - 1]);
            }
            text = text[length..];
        }
        EndLine(gap, joint, font);
    }

    /// <summary>Fills each line with as much as fits. What cannot be parted may stand out.</summary>
    internal void Break(float room)
    {
        m_lines.Clear();
        Width = 0;
        m_widePhrases = 0;
        (int first, float width, int endOfWidePhrase) = (0, 0, 0);
        for (int at = 0; at < m_pieces.Count;)
        {
            Piece piece = m_pieces[at];
            int end = EndOfChunk(at, Joint.InPhrase, out float chunk);
            if (chunk > room + Slack && at >= endOfWidePhrase)
            {
                endOfWidePhrase = end;
                m_widePhrases++;
            }
            if (at < endOfWidePhrase)
                end = EndOfChunk(at, Joint.Firm, out chunk);
            bool wraps = at > first && piece.Joint is Joint.MayBreak or Joint.InPhrase && width + piece.Gap + chunk > room + Slack;
            if (wraps || piece.Joint == Joint.NewLine)
            {
                AddLine(first, at, width);
                (first, width) = (at, 0);
            }
            width += (wraps ? 0 : piece.Gap) + chunk;
            at = end;
        }
        if (m_pieces.Count > 0)
            AddLine(first, m_pieces.Count, width);
    }

    /// <summary>Breaks into as few lines as the room allows, but of about one length: no single word is left over on the last.</summary>
    internal void BreakEvenly(float room)
    {
        const float Step = .94f;
        Break(room);
        (int lines, int widePhrases) = (m_lines.Count, m_widePhrases);
        if (lines < 2)
            return;
        float narrowest = room;
        while (m_lines.Count == lines && m_widePhrases == widePhrases && Width <= room + Slack && room > 1)
        {
            (narrowest, room) = (room, Width * Step);
            Break(room);
        }
        Break(narrowest);
    }

    static bool IsBlank(char character) => character is ' ' or LineBreaks.Invisible || char.IsControl(character);

    static int LengthOfWord(ReadOnlySpan<char> text)
    {
        if (char.IsAsciiDigit(text[0]))
            return 1;
        // The hyphens of an option such as "--profile" stay with it.
        int hyphens = Math.Max(text.IndexOfAnyExcept('-'), 0);
        int length = hyphens > 0 && char.IsLetter(text[hyphens]) ? hyphens + 1 : 1;
        while (length < text.Length && !BeginsWord(text[length - 1], text[length]))
            length++;
        return length;
    }

    static bool BeginsWord(char before, char character)
        => IsBlank(character) || char.IsAsciiDigit(character) || character is '<' or '[' || LineBreaks.IsAllowed(before, character);

    /// <summary>An empty line is a line, and spaces at an end have their width, as whoever types them expects.</summary>
    void EndLine(float gap, Joint joint, Font? font)
    {
        if (joint == Joint.NewLine || gap > 0)
            m_pieces.Add(new Piece(Words.Of("", font), gap, joint == Joint.NewLine ? joint : Joint.Firm, null));
    }

    /// <summary>The end of the pieces that hold to this one at least so loosely.</summary>
    int EndOfChunk(int first, Joint loosest, out float width)
    {
        width = m_pieces[first].Word.Width;
        int end = first + 1;
        for (; end < m_pieces.Count && m_pieces[end].Joint <= loosest; end++)
            width += m_pieces[end].Gap + m_pieces[end].Word.Width;
        return end;
    }

    void AddLine(int first, int end, float width)
    {
        m_lines.Add(new Line(first, end, width));
        Width = Math.Max(Width, width);
    }
}
