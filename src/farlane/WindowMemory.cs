using Farlane.Engine;
using Farlane.Window;

namespace Farlane;

/// <summary>Remembers for the next start how the player has left the window.</summary>
public sealed class WindowMemory(IFiles files)
{
    const string File = "user/window.txt", Maximised = "maximised", Fullscreen = "fullscreen";

    /// <summary>Some desktops tell the new size before they tell that the window is maximised.</summary>
    const double SecondsUntilSettled = .25;

    WindowState m_opened, m_state, m_saved;
    WindowState? m_seen;
    double m_seenSince;

    /// <summary>Null before the player has changed anything, and when the file is of no use.</summary>
    public WindowState? Last { get; } = Read(files);

    /// <summary>What the player leaves as it has opened is not written.</summary>
    public void Begin(WindowState? opened)
    {
        m_opened = opened ?? default;
        m_saved = m_state = WithSizeOfItsOwn(m_opened).After(Last ?? m_opened);
    }

    /// <summary>To be called in each frame.</summary>
    /// <param name="seen">Null while nothing can be told.</param>
    public void Look(WindowState? seen, double now)
    {
        if (seen != m_seen)
            (m_seen, m_seenSince) = (seen, now);
        else if (now - m_seenSince > SecondsUntilSettled)
            Settle();
    }

    /// <summary>Nobody closes a window that is still changing, but a slow machine may tell both in one frame.</summary>
    public void End()
    {
        Settle();
        Save();
    }

    public void Save()
    {
        if (m_state == m_saved)
            return;
        m_saved = m_state;
        string text = $"{m_state.Width}x{m_state.Height}";
        if (m_state.Place is var (x, y))
            text += $" {x},{y}";
        if (m_state.IsMaximised)
            text += $" {Maximised}";
        if (m_state.IsFullscreen)
            text += $" {Fullscreen}";
        files.WriteSoon(disk => disk.WriteText(File, text));
    }

    void Settle()
    {
        if (m_seen is { } seen)
            m_state = WithSizeOfItsOwn(seen).After(m_state);
    }

    /// <summary>A window that had to shrink to this screen is large again on the next one, also when it was moved here.</summary>
    WindowState WithSizeOfItsOwn(WindowState seen)
        => Last is { } last && (seen.Width, seen.Height) == (m_opened.Width, m_opened.Height)
            ? seen with { Width = last.Width, Height = last.Height }
            : seen;

    static WindowState? Read(IFiles files)
    {
        try
        {
            if (!files.Exists(File))
                return null;
            string[] words = files.ReadText(File).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            (int width, int height) = WindowSize.Parse(words.FirstOrDefault(""));
            return new WindowState(width, height, words.Contains(Maximised), words.Contains(Fullscreen))
            {
                Place = ParsePlace(words.ElementAtOrDefault(1)),
            };
        }
        catch (Exception fault) when (fault is FormatException || fault.IsFileFault())
        {
            return null;
        }
    }

    static (int X, int Y)? ParsePlace(string? word)
        => word?.Split(',') is [var across, var down] && int.TryParse(across, out int x) && int.TryParse(down, out int y) ? (x, y) : null;
}
