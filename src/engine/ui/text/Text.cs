using System.Globalization;

namespace Farlane.Engine;

/// <summary>
/// Text on a page. Knows <c>&lt;color=#FF0000&gt;…&lt;/color&gt;</c> and <c>[FF0000]…[-]</c>. Takes as many lines as its rectangle has room
/// for and becomes smaller until it fits, down to SmallestSize. Then its letters become a little narrower, and only then it breaks
/// into more lines than there is room for.
/// </summary>
public sealed class Text : Graphic, INamesThings
{
    /// <summary>How narrow letters may become.</summary>
    const float Narrowest = .75f;

    /// <summary>A line still has room when this share of it is missing: its top and foot are air.</summary>
    const float LineSlack = .25f;

    /// <summary>Sixteen characters with rims.</summary>
    const int CornersOfACounter = 16 * 3 * 4;

    readonly Paragraph m_paragraph = new();
    readonly Wording m_content = new();
    int m_edition = -1;
    Vector2 m_unbroken;
    float m_preparedPixels;

    /// <summary>Gives the words of an id in the player's language; set by the game. Setting it renews all texts with an id.</summary>
    public static Func<string, string>? Translation
    {
        get;
        set
        {
            field = value;
            Words.Forget();
        }
    }

    /// <summary>The name of the player's language table, as in strings_fr.txt; set by the game.</summary>
    public static string Language { get; set; } = "";

    /// <summary>Tells whether the language tables hold an id; set by the game.</summary>
    public static Func<string, bool>? IsKnownId { get; set; }

    [Authored]
    public string Content
    {
        get => IsTranslated ? Translation!(Id) : m_content.ToString();
        set => RewordIf(m_content.Set(value));
    }

    /// <summary>Id in the language tables; wins over Content.</summary>
    [Authored]
    public string Id
    {
        get;
        set
        {
            Reword(ref field, value);
            if (Object is { IsAlive: true } && FindWrongName() is { } problem)
                Log.Mistake(problem);
        }
    } = "";

    /// <summary>Only for a text that is in another language than the player's.</summary>
    [Authored] public Font? Font { get; set => Reword(ref field, value); }

    /// <summary>Off for what players have typed.</summary>
    [Authored] public bool HasMarkup { get; set => Reword(ref field, value); } = true;
    [Authored] public float Size { get; set => Change(ref field, value); } = 40;
    [Authored] public float SmallestSize { get; set => Change(ref field, value); } = 28;
    [Authored] public Align Across { get; set => Change(ref field, value); } = Align.Middle;
    [Authored] public Align Upright { get; set => Change(ref field, value); } = Align.Middle;

    /// <summary>A line round the letters, thicker below them, that grows with their size. Clear for none.</summary>
    [Authored] public Colour Rim { get; set => Change(ref field, value); } = Colour.Clear;

    /// <summary>The letters shade into this colour towards their base line. Clear for none.</summary>
    [Authored] public Colour Foot { get; set => Change(ref field, value); } = Colour.Clear;

    public enum Align
    {
        Low,
        Middle,
        High,
    }

    /// <summary>As of its last build.</summary>
    public TextFit Fit { get; private set; }

    private protected override bool IsOutdated => m_edition != Words.Edition;

    bool IsTranslated => Id != "" && Translation is not null;

    public string? FindWrongName() => Id != "" && IsKnownId?.Invoke(Id) == false ? $"there is no text {Id}" : null;

    /// <summary>Sets the content without making a string, for what changes in each frame.</summary>
    public void Write(ReadOnlySpan<char> content) => RewordIf(m_content.Write(content));

    /// <summary>The same for a number, in a format of .NET such as "N0" or "'x'0".</summary>
    public void Write(long number, ReadOnlySpan<char> format = default, IFormatProvider? culture = null)
    {
        Span<char> digits = stackalloc char[64];
        number.TryFormat(digits, out int length, format, culture ?? CultureInfo.InvariantCulture);
        Write(digits[..length]);
    }

    /// <summary>Size in canvas units if it did not have to fit.</summary>
    public Vector2 Measure()
    {
        Shape();
        return m_unbroken * Size;
    }

    /// <summary>The width of its first characters alone, likewise.</summary>
    public float MeasureFirst(int characters)
    {
        var first = new Paragraph();
        first.Set(Content.AsSpan(0, characters), Font, HasMarkup);
        first.Break(float.PositiveInfinity);
        return first.Width * Size;
    }

    /// <summary>How high it would be at its full size, broken to a width.</summary>
    public float HeightAt(float width)
    {
        Shape();
        m_paragraph.Break(width / Size);
        return m_paragraph.Lines.Count * Font.LineHeight * Size;
    }

    /// <summary>False when its words are too many for its rectangle even in its smallest and narrowest letters.</summary>
    public bool HasRoom()
    {
        Shape();
        Rebuild();
        float smallest = Math.Min(SmallestSize, Size);
        return Rect.Area.Width <= 0 || Fits(Rect.Area.Size, smallest * Narrowest, smallest);
    }

    /// <summary>One that shows a digit is taken for a counter before it has been written to, and gets all digits with its next build.</summary>
    internal void ExpectCounting()
    {
        if (m_content.IsCounter || !m_content.Span.ContainsAnyInRange('0', '9'))
            return;
        m_content.MakeRoom(1);
        Rebuild();
    }

    protected override void Build(List<PageVertex> corners)
    {
        Shape();
        Fit = default;
        if (m_paragraph.Pieces.Count == 0 || !(Size > 0))
            return;
        Vector2 size = FitInto(Rect.Area.Size);
        Vector2 alignment = new Vector2((int)Across, (int)Upright) / 2;
        Vector2 extent = size * new Vector2(m_paragraph.Width, m_paragraph.Lines.Count * Font.LineHeight);
        Vector2 low = Rect.Area.Low + (Rect.Area.Size - extent) * alignment;
        Fit = new TextFit(Area.Between(low, low + extent), size);
        var lettering = new Lettering
        {
            Paragraph = m_paragraph,
            Box = Rect.Area,
            Size = size,
            Pixels = size.Y * Scale,
            Alignment = alignment,
            Colour = Colour,
            Foot = Foot,
            Rim = Rim,
        };
        if (m_content.IsCounter && lettering.Pixels != m_preparedPixels)
        {
            m_preparedPixels = lettering.Pixels;
            lettering.PrepareDigits(Font);
            corners.EnsureCapacity(CornersOfACounter);
        }
        Picture = lettering.AddTo(corners);
    }

    void Reword<T>(ref T held, T value) => RewordIf(Change(ref held, value));

    void RewordIf(bool hasChanged)
    {
        if (hasChanged)
            m_edition = -1;
    }

    void Shape()
    {
        if (!IsOutdated)
            return;
        m_edition = Words.Edition;
        // A layout may ask before the picture does, which must hear of the change too.
        Rebuild();
        m_paragraph.Set(IsTranslated ? Translation!(Id) : m_content.Span, Font, HasMarkup);
        m_paragraph.Break(float.PositiveInfinity);
        m_unbroken = new Vector2(m_paragraph.Width, Math.Max(m_paragraph.Lines.Count, 1) * Font.LineHeight);
    }

    /// <summary>Breaks the lines and answers the size of the letters, across and upright.</summary>
    Vector2 FitInto(Vector2 room)
    {
        const float Step = .96f;
        if (room.X <= 0)
        {
            m_paragraph.Break(float.PositiveInfinity);
            return new Vector2(Size);
        }
        float smallest = Math.Min(Math.Max(SmallestSize, 1), Size);
        for (float size = Size; size > smallest; size *= Step)
            if (Fits(room, size, size))
                return new Vector2(size);
        if (Fits(room, smallest, smallest))
            return new Vector2(smallest);
        Fits(room, smallest * Narrowest, smallest);
        float across = Math.Min(smallest, room.X / m_paragraph.Width);
        return new Vector2(across, Math.Min(smallest, across / Narrowest));
    }

    bool Fits(Vector2 room, float across, float upright)
    {
        m_paragraph.BreakEvenly(room.X / across);
        float lines = Math.Max(room.Y / (upright * Font.LineHeight) + LineSlack, 1);
        return m_paragraph.Width <= room.X / across + Paragraph.Slack && m_paragraph.Lines.Count <= lines;
    }
}
