namespace Farlane.Playtest;

/// <summary>Reads every text that stands still on the screen, and tells once of each that is cut off, too small or under another.</summary>
sealed class Proofreader : IPassenger
{
    const double SecondsBetweenReadings = .25;

    /// <summary>In units of the page: 11 pixels in a window of 540 x 960.</summary>
    const float SmallestLetters = 22;

    /// <summary>So much of a line's height is air above and below its letters.</summary>
    const float Air = .22f;

    readonly HashSet<string> m_told = [];
    Dictionary<Text, Area> m_lastPlaces = [];
    double m_nextReading;

    public void BeforeFrame(Session session)
    {
        if (session.Seconds < m_nextReading)
            return;
        m_nextReading = session.Seconds + SecondsBetweenReadings;
        Dictionary<Text, Area> places = Uppermost().ToDictionary(text => text, LettersOnScreen);
        Text[] resting = [.. places.Keys.Where(text => m_lastPlaces.TryGetValue(text, out Area before) && before == places[text])];
        m_lastPlaces = places;
        foreach ((int index, Text text) in resting.Index())
        {
            Text? neighbour = resting.Take(index).FirstOrDefault(other => other.Content != text.Content && Collide(other, text));
            if ((FindFlaw(text) ?? (neighbour is null ? null : $"lies over \"{neighbour.Content}\"")) is { } flaw)
                Tell(session, text, flaw);
        }
    }

    /// <summary>The texts that are not behind a veil or another page's ground.</summary>
    static IEnumerable<Text> Uppermost()
    {
        int floor = Scenes.FindAll<Image>().Where(image => IsSeen(image) && FillsWindow(image.Rect.OnScreen)).Select(OrderOf).DefaultIfEmpty(int.MinValue).Max();
        return Scenes.FindAll<Text>().Where(text => IsSeen(text) && text.Fit.Lines.Width > 0 && OrderOf(text) >= floor);
    }

    static bool IsSeen(Graphic graphic)
        => graphic.IsRunning && graphic.Get<Canvas>(Reach.Parents) is { IsRunning: true } && graphic.Colour.A * CanvasGroup.OpacityOf(graphic.Object) > .5f;

    static bool FillsWindow(Area area) => area.Width >= Screen.Width - 1 && area.Height >= Screen.Height - 1;

    static int OrderOf(Graphic graphic) => graphic.Need<Canvas>(Reach.Parents).Order;

    static Area LettersOnScreen(Text text)
    {
        var air = new Vector2(0, Air * text.Fit.LetterSize.Y);
        Vector2 OnScreen(Vector2 corner) => text.Rect.ToWorld(new Vector3(corner, 0)).AsVector2();
        return Area.Between(OnScreen(text.Fit.Lines.Low + air), OnScreen(text.Fit.Lines.High - air));
    }

    static string? FindFlaw(Text text)
    {
        (Area lines, Vector2 letters) = text.Fit;
        if (letters.Y < SmallestLetters && letters.Y < text.Size)
            return $"has shrunk to {letters.Y:0}";
        if (lines.Height > text.Rect.Area.Height + letters.Y)
            return "has more lines than room";
        Area place = LettersOnScreen(text);
        Area inWindow = place.Within(new Area(0, 0, Screen.Width, Screen.Height));
        bool isCut = inWindow is { Width: > 0, Height: > 0 } && (inWindow.Width < place.Width - 1 || inWindow.Height < place.Height - 1);
        return isCut && text.Get<Mask>(Reach.Parents) is null ? "is cut off by the window" : null;
    }

    /// <summary>A text on a panel of its own, such as a tooltip, covers the other and does not mix with it.</summary>
    static bool Collide(Text one, Text other) => Unmasked(one).Within(Unmasked(other)) is { Width: > 2, Height: > 2 } && PanelOf(one) == PanelOf(other);

    static SceneObject? PanelOf(Text text)
    {
        SceneObject? panel = text.Object.Parent;
        while (panel is not null && !(panel.Get<Image>() is { } image && IsSeen(image) && image.Rect.Covers(LettersOnScreen(text).Centre)))
            panel = panel.Parent;
        return panel;
    }

    static Area Unmasked(Text text) => text.Get<Mask>(Reach.Parents) is { } mask ? LettersOnScreen(text).Within(mask.Rect.OnScreen) : LettersOnScreen(text);

    void Tell(Session session, Text text, string flaw)
    {
        string where = $"{text.Object.Source} {text.Object}, {QVLanguage.State.CurrentLanguage}";
        if (m_told.Add(where))
            session.Report.Flaw($"{where}, {Screen.Width}x{Screen.Height}: \"{text.Content}\" {flaw}");
    }
}
