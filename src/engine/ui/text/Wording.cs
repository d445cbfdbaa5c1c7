namespace Farlane.Engine;

/// <summary>What a text says: a string, or characters that become one only when somebody asks. Setting answers whether it says something else now.</summary>
sealed class Wording
{
    const int LeastRoom = 32;

    string? m_whole = "";
    char[] m_written = [];
    int m_length;

    internal ReadOnlySpan<char> Span => m_whole is null ? m_written.AsSpan(0, m_length) : m_whole;

    /// <summary>It has been written to: a counter or a clock, most likely.</summary>
    internal bool IsCounter => m_written.Length > 0;

    internal bool Set(string? text)
    {
        bool isNew = !Span.SequenceEqual(text);
        m_whole = text ?? "";
        return isNew;
    }

    internal bool Write(ReadOnlySpan<char> text)
    {
        if (Span.SequenceEqual(text))
            return false;
        MakeRoom(text.Length);
        text.CopyTo(m_written);
        (m_whole, m_length) = (null, text.Length);
        return true;
    }

    internal void MakeRoom(int length)
    {
        if (m_written.Length < length)
            m_written = new char[Math.Max(2 * length, LeastRoom)];
    }

    public override string ToString() => m_whole ??= new string(Span);
}
