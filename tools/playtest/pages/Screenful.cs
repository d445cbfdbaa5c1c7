namespace Farlane.Playtest;

/// <summary>What a player sees and can press at one moment: nothing that is faded out, or behind a veil or another page's ground.</summary>
sealed class Screenful
{
    /// <summary>So much of a line's height is air above and below its letters.</summary>
    const float Air = .22f;

    readonly Graphic[] m_graphics;

    public Screenful()
    {
        Graphic[] seen = [.. Scenes.FindAll<Graphic>().Where(IsSeen).OrderBy(OrderOf)];
        int floor = seen.Where(graphic => graphic is Image && FillsWindow(graphic.Rect.OnScreen)).Select(OrderOf).DefaultIfEmpty(int.MinValue).Max();
        // Its veil takes a moment to darken.
        if (DialogStack.IsDialogShown)
            floor = Math.Max(floor, DialogStack.Instance.backgroundCanvas.Order);
        m_graphics = [.. seen.Where(graphic => OrderOf(graphic) >= floor)];
        var window = new Area(0, 0, Screen.Width, Screen.Height);
        Texts = [.. m_graphics.OfType<Text>().Where(text => text.Fit.Lines.Width > 0 && LettersOf(text).Within(window) is { Width: > 0, Height: > 0 })];
        Controls = [.. Scenes.FindAll<PageComponent>().Where(component => component is IFocusable { CanTakeFocus: true } and not ScrollView && IsServed(component) && OrderOf(component) >= floor)];
    }

    public Text[] Texts { get; }

    /// <summary>Those that are neither greyed out nor locked.</summary>
    public PageComponent[] Controls { get; }

    /// <summary>In pixels, without the air above and below.</summary>
    public static Area LettersOf(Text text)
    {
        var air = new Vector2(0, Air * text.Fit.LetterSize.Y);
        Vector2 OnScreen(Vector2 corner) => text.Rect.ToWorld(new Vector3(corner, 0)).AsVector2();
        return Area.Between(OnScreen(text.Fit.Lines.Low + air), OnScreen(text.Fit.Lines.High - air));
    }

    /// <summary>The uppermost picture that is drawn over a place after that text.</summary>
    public Image? PictureOver(Text text, Area place)
        => m_graphics.SkipWhile(graphic => graphic != text).OfType<Image>().LastOrDefault(image => !FillsWindow(image.Rect.OnScreen) && image.Get<FocusMark>(Reach.Parents) is null && CoversMuchOf(place, image));

    /// <summary>The picture that the text stands on.</summary>
    public static Image? PanelOf(Text text)
    {
        Vector2 middle = LettersOf(text).Centre;
        SceneObject? panel = text.Object.Parent;
        while (panel is not null && !(panel.Get<Image>() is { } image && IsSeen(image) && image.Rect.Covers(middle)))
            panel = panel.Parent;
        return panel?.Get<Image>();
    }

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

    /// <summary>Drawings have air around them, and round ones lack their corners. A line that strikes a price out covers little.</summary>
    static bool CoversMuchOf(Area place, Image image)
    {
        const float Line = 12;
        if (Math.Min(image.Rect.Area.Width, image.Rect.Area.Height) < Line)
            return false;
        Area box = image.Rect.OnScreen;
        Vector2 air = box.Size * .15f;
        Area overlap = place.Within(Area.Between(box.Low + air, box.High - air));
        return overlap.Width > 2 && overlap.Height > place.Height * .3f;
    }
}
