using System.Text.RegularExpressions;

namespace Farlane.Playtest;

/// <summary>Reads whatever stands still on the screen, and tells once of each text that is hard to read and each control that is hard to press.</summary>
sealed partial class Proofreader : IPassenger
{
    const double SecondsBetweenReadings = .15;

    /// <summary>Upright, nearly square, wide and very wide.</summary>
    static readonly string[] s_shapes = ["540x960", "1024x768", "1280x720", "1920x1080", "2560x1080"];

    readonly HashSet<string> m_told = [];

    /// <summary>What only passes by is there at one reading and not at the next.</summary>
    Dictionary<string, Flaw> m_suspected = [];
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
        if (session.Drawn is not { } list)
            return;
        m_screen = new Screenful(list, m_screen);
        Dictionary<string, Flaw> suspectedBefore = m_suspected;
        m_suspected = [];
        Read(m_screen);
        foreach ((string kind, Flaw flaw) in m_suspected)
            if (suspectedBefore.ContainsKey(kind) && m_told.Add(kind))
            {
                session.Report.Flaw(flaw.Words);
                new Photographer(session).Mark($"flaws/{m_told.Count:000}", flaw.Places);
            }
    }

    void Read(Screenful screen)
    {
        foreach (Text text in screen.Texts)
            if (TextFlaws.Find(text) is { } flaw)
                Note(text, flaw);
        foreach (PageComponent control in screen.Controls)
            if (ControlFlaws.Find(control) is { } flaw)
                Note(control, flaw);
        List<Ink> resting = screen.Ink.FindAll(ink => screen.Rests(ink.Graphic));
        foreach ((Ink below, Ink above, string flaw) in OverlapFlaws.Find(resting))
            Note(below.Graphic, flaw, above.Box);
        foreach ((Ink text, string flaw) in ContrastFlaws.Find(screen))
            Note(text.Graphic, flaw);
        foreach ((Ink text, Ink panel) in OverlapFlaws.FindTight(resting))
            Note(text.Graphic, $"touches {panel.Graphic.Object}", panel.Box);
        foreach (Graphic row in ListFlaws.FindBehindHoles(resting.Select(ink => ink.Graphic)))
            Note(row, "stands behind a hole in its list");
    }

    /// <summary>A running counter is another text at each reading, but the same flaw.</summary>
    void Note(PageComponent component, string flaw, params Area[] others)
    {
        string place = $"{component.Object.Source} {component.Object}, {QVLanguage.State.CurrentLanguage}, {Screen.Width}x{Screen.Height}:";
        string words = component is Text text ? $"\"{text.Content}\" {flaw}" : flaw;
        m_suspected[place + Digits().Replace(words, "#")] = new Flaw($"{place} {words}", [component.Rect.OnScreen, .. others]);
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    readonly record struct Flaw(string Words, Area[] Places);
}
