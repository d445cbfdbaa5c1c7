using System.Text.RegularExpressions;

namespace Farlane.Playtest;

/// <summary>Reads whatever stands still on the screen, and tells once of each text that is hard to read and each control that is hard to press.</summary>
sealed partial class Proofreader : IPassenger
{
    const double SecondsBetweenReadings = .25;

    /// <summary>In pixels: buttons that breathe count as still.</summary>
    const float LeastMotion = 3;

    readonly HashSet<string> m_told = [];
    Dictionary<PageComponent, Area> m_lastPlaces = [];
    WindowSize m_lastSize;
    double m_nextReading;

    /// <summary>Upright, wide, very wide and nearly square.</summary>
    static readonly string[] s_shapes = ["540x960", "1280x720", "1680x720", "1000x900"];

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
            session.Pass(3 * SecondsBetweenReadings);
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
            m_lastPlaces.Clear();
            return;
        }
        var screen = new Screenful();
        Dictionary<PageComponent, Area> places = screen.Texts.ToDictionary(text => (PageComponent)text, Screenful.LettersOf);
        foreach (PageComponent control in screen.Controls)
            places[control] = control.Rect.OnScreen;
        bool Rests(PageComponent component) => m_lastPlaces.TryGetValue(component, out Area before) && IsNear(before, places[component]);
        Text[] texts = [.. screen.Texts.Where(Rests)];
        PageComponent[] controls = [.. screen.Controls.Where(Rests)];
        m_lastPlaces = places;

        foreach ((int index, Text text) in texts.Index())
            if ((TextFlaws.Find(text, screen) ?? TextFlaws.FindCollision(text, texts.AsSpan(0, index))) is { } flaw)
                Tell(session, text, $"\"{text.Content}\" {flaw}");
        foreach (PageComponent control in controls)
            if (ControlFlaws.Find(control) is { } flaw)
                Tell(session, control, flaw);
    }

    static bool IsNear(Area one, Area other) => Vector2.Distance(one.Low, other.Low) < LeastMotion && Vector2.Distance(one.High, other.High) < LeastMotion;

    void Tell(Session session, PageComponent component, string flaw)
    {
        string where = $"{component.Object.Source} {component.Object}, {QVLanguage.State.CurrentLanguage}";
        // A counter is one text, whatever it says.
        if (m_told.Add($"{where} {Digits().Replace(flaw, "0")}"))
            session.Report.Flaw($"{where}, {Screen.Width}x{Screen.Height}: {flaw}");
    }

    [GeneratedRegex(@"[\d.,\s]+")]
    private static partial Regex Digits();
}
