namespace Farlane.Playtest;

/// <summary>Reads whatever stands still on the screen, and tells once of each text that is hard to read and each control that is hard to press.</summary>
sealed class Proofreader : IPassenger
{
    const double SecondsBetweenReadings = .15;

    /// <summary>Upright, wide, very wide and nearly square.</summary>
    static readonly string[] s_shapes = ["540x960", "1280x720", "1680x720", "1000x900"];

    readonly HashSet<string> m_told = [];

    /// <summary>What only passes by is there at one reading and not at the next.</summary>
    HashSet<string> m_suspected = [];
    Screenful? m_screen;
    WindowSize m_lastSize;
    double m_nextReading;

    /// <summary>From now on, unless one does already.</summary>
    public static void ReadAlong(Session session)
    {
        if (!session.Passengers.Exists(passenger => passenger is Proofreader))
            session.Passengers.Add(new Proofreader());
    }

    /// <summary>Shows the present screen in windows of all shapes and then as it was, which goes onto the sheet.</summary>
    public static void Read(Session session, Photographer photographer)
    {
        ReadAlong(session);
        var size = new WindowSize(Screen.Width, Screen.Height);
        foreach (WindowSize shape in s_shapes.Select(WindowSize.Parse).Except([size]).Append(size))
        {
            session.Resize(shape);
            session.Pass(6 * SecondsBetweenReadings);
        }
        photographer.AddToSheet();
    }

    public void BeforeFrame(Session session)
    {
        if (session.Seconds < m_nextReading)
            return;
        m_nextReading = session.Seconds + SecondsBetweenReadings;
        var size = new WindowSize(Screen.Width, Screen.Height);
        if (size != m_lastSize)
        {
            // The layouts follow in the coming frame.
            m_lastSize = size;
            m_screen = null;
            return;
        }
        m_screen = new Screenful(m_screen);
        HashSet<string> suspectedBefore = m_suspected;
        m_suspected = [];
        Read(m_screen);
        foreach (string flaw in m_suspected)
            if (suspectedBefore.Contains(flaw) && m_told.Add(flaw))
                session.Report.Flaw(flaw);
    }

    void Read(Screenful screen)
    {
        foreach ((int index, Text text) in screen.Texts.Index())
            if ((TextFlaws.Find(text, screen) ?? TextFlaws.FindCollision(text, screen.Texts.AsSpan(0, index))) is { } flaw)
                Note(text, $"\"{text.Content}\" {flaw}");
        foreach (PageComponent control in screen.Controls)
            if (ControlFlaws.Find(control) is { } flaw)
                Note(control, flaw);
    }

    void Note(PageComponent component, string flaw)
        => m_suspected.Add($"{component.Object.Source} {component.Object}, {QVLanguage.State.CurrentLanguage}, {Screen.Width}x{Screen.Height}: {flaw}");
}
