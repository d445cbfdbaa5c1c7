namespace Farlane.Playtest;

/// <summary>What a player sees and can press at one moment: nothing that is faded out, or behind a veil or another page's ground.</summary>
sealed class Screenful
{
    /// <summary>So much of a line's height is air above and below its letters.</summary>
    const float Air = .22f;

    /// <summary>In pixels: buttons that breathe count as still.</summary>
    const float LeastMotion = 3;

    readonly Graphic[] m_graphics;
    readonly Dictionary<PageComponent, Area> m_places = [];
    readonly Dictionary<PageComponent, Area> m_placesBefore;

    /// <param name="before">The last one, to tell what stands still.</param>
    public Screenful(Screenful? before)
    {
        m_placesBefore = before?.m_places ?? [];
        Graphic[] seen = [.. Scenes.FindAll<Graphic>().Where(IsSeen).OrderBy(OrderOf)];
        int floor = seen.Where(graphic => graphic is Image && FillsWindow(graphic.Rect.OnScreen)).Select(OrderOf).DefaultIfEmpty(int.MinValue).Max();
        // Its veil takes a moment to darken.
        if (DialogStack.IsDialogShown)
            floor = Math.Max(floor, DialogStack.Instance.backgroundCanvas.Order);
        m_graphics = [.. seen.Where(graphic => OrderOf(graphic) >= floor)];
        var window = new Area(0, 0, Screen.Width, Screen.Height);
        Text[] texts = [.. m_graphics.OfType<Text>().Where(text => text.Fit.Lines.Width > 0 && LettersOf(text).Within(window) is { Width: > 0, Height: > 0 })];
        PageComponent[] controls =
        [
            .. Scenes.FindAll<PageComponent>()
                .Where(component => component is IFocusable { CanTakeFocus: true } and not ScrollView && IsServed(component) && OrderOf(component) >= floor),
        ];
        foreach (PageComponent component in m_graphics.Concat(controls))
            m_places[component] = component is Text text ? LettersOf(text) : component.Rect.OnScreen;
        Texts = Array.FindAll(texts, Rests);
        Controls = Array.FindAll(controls, Rests);
    }

    /// <summary>That stand still.</summary>
    public Text[] Texts { get; }

    /// <summary>Those that stand still and are neither greyed out nor locked.</summary>
    public PageComponent[] Controls { get; }

    /// <summary>In pixels, without the air above and below.</summary>
    public static Area LettersOf(Text text)
    {
        var air = new Vector2(0, Air * text.Fit.LetterSize.Y);
        Vector2 OnScreen(Vector2 corner) => text.Rect.ToWorld(new Vector3(corner, 0)).AsVector2();
        return Area.Between(OnScreen(text.Fit.Lines.Low + air), OnScreen(text.Fit.Lines.High - air));
    }

    /// <summary>The part of a place that the lists and windows above a component leave of it.</summary>
    public static Area Unmasked(PageComponent component, Area place)
    {
        foreach (Mask mask in component.Object.GetAll<Mask>(Reach.Parents))
            place = place.Within(mask.Rect.OnScreen);
        return place;
    }

    /// <summary>The uppermost picture that is drawn over a place after that text. Toasts, tooltips and the like have texts of their own, and cover it on purpose.</summary>
    public Image? PictureOver(Text text, Area place)
        => m_graphics
            .SkipWhile(graphic => graphic != text)
            .OfType<Image>()
            .LastOrDefault(image => Rests(image) && IsSolid(image) && CoversMuchOf(place, image) && !HasText(image));

    /// <summary>The picture that the text stands on.</summary>
    public static Image? PanelOf(Text text)
    {
        Vector2 middle = LettersOf(text).Centre;
        SceneObject? panel = text.Object.Parent;
        while (panel is not null && !(panel.Get<Image>() is { } image && IsSeen(image) && image.Rect.Covers(middle)))
            panel = panel.Parent;
        return panel?.Get<Image>();
    }

    bool Rests(PageComponent component)
        => m_placesBefore.TryGetValue(component, out Area before)
            && Vector2.Distance(before.Low, m_places[component].Low) < LeastMotion
            && Vector2.Distance(before.High, m_places[component].High) < LeastMotion;

    static bool IsSeen(Graphic graphic)
        => graphic.IsRunning && graphic.Get<Canvas>(Reach.Parents) is { IsRunning: true } && graphic.Colour.A * CanvasGroup.OpacityOf(graphic.Object) > .5f;

    static bool IsServed(PageComponent control)
        => control.IsRunning && control.Get<Canvas>(Reach.Parents) is { IsRunning: true } && control.Get<Raycaster>(Reach.Parents) is { IsRunning: true };

    static bool FillsWindow(Area area) => area.Width >= Screen.Width - 1 && area.Height >= Screen.Height - 1;

    /// <summary>A canvas inside another one lies with it, unless it has an order of its own.</summary>
    static int OrderOf(PageComponent component)
    {
        foreach (Canvas canvas in component.Object.GetAll<Canvas>(Reach.Parents))
            if (canvas.Order != 0)
                return canvas.Order;
        return 0;
    }

    /// <summary>Neither light, nor a frame round something, nor a line that strikes a price out.</summary>
    static bool IsSolid(Image image)
    {
        const float Line = 12;
        return !FillsWindow(image.Rect.OnScreen)
            && image.Sprite?.Name != "ui/glow"
            && image.Get<FocusMark>(Reach.Parents) is null
            && Math.Min(image.Rect.Area.Width, image.Rect.Area.Height) > Line;
    }

    static bool HasText(Image image)
    {
        foreach (Image panel in image.Object.GetAll<Image>(Reach.Parents))
            if (panel.Get<Text>(Reach.Children) is not null)
                return true;
        return false;
    }

    /// <summary>Drawings have air around them, and round ones lack their corners.</summary>
    static bool CoversMuchOf(Area place, Image image)
    {
        Area box = image.Rect.OnScreen;
        Vector2 air = box.Size * .15f;
        Area overlap = Unmasked(image, place.Within(Area.Between(box.Low + air, box.High - air)));
        return overlap.Width > 2 && overlap.Height > place.Height * .3f;
    }
}
