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

    /// <summary>What stands before a piece.</summary>
    internal enum Joint
    {
        Firm,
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
        (int depth, float gap, Joint joint, char last) = (0, 0, Joint.Firm, ' ');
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
                joint = joint == Joint.Firm && !(text.Length > 1 && LineBreaks.ClingsAcrossSpace(text[1])) ? Joint.MayBreak : joint;
            }
            else
            {
                length = LengthOfWord(text);
                joint = joint == Joint.Firm && LineBreaks.IsAllowed(last, text[0]) ? Joint.MayBreak : joint;
                m_pieces.Add(new Piece(Words.Of(text[..length], font), gap, joint, colours[depth]));
                (gap, joint, last) = (0, Joint.Firm, text[length - 1]);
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
        (int first, float width) = (0, 0);
        for (int at = 0; at < m_pieces.Count;)
        {
            Piece piece = m_pieces[at];
            int end = EndOfChunk(at, out float chunk);
            bool wraps = at > first && piece.Joint == Joint.MayBreak && width + piece.Gap + chunk > room + Slack;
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
        int lines = m_lines.Count;
        if (lines < 2)
            return;
        float narrowest = room;
        while (m_lines.Count == lines && Width <= room + Slack && room > 1)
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

    /// <summary>The end of the pieces that hold firmly to this one.</summary>
    int EndOfChunk(int first, out float width)
    {
        width = m_pieces[first].Word.Width;
        int end = first + 1;
        for (; end < m_pieces.Count && m_pieces[end].Joint == Joint.Firm; end++)
            width += m_pieces[end].Gap + m_pieces[end].Word.Width;
        return end;
    }

    void AddLine(int first, int end, float width)
    {
        m_lines.Add(new Line(first, end, width));
        Width = Math.Max(Width, width);
    }
}
