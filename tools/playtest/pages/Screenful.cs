namespace Farlane.Playtest;

/// <summary>What a player sees and can press at one moment: nothing that is faded out, or behind a veil or another page's ground.</summary>
sealed class Screenful
{
    /// <summary>So much of a line's height is air above and below its letters.</summary>
    const float Air = .22f;

    /// <summary>In pixels: buttons that breathe count as still.</summary>
    const float LeastMotion = 3;

    readonly Dictionary<PageComponent, Area> m_places = [];
    readonly Dictionary<PageComponent, Area> m_placesBefore;

    /// <param name="before">The last one, to tell what stands still.</param>
    public Screenful(DrawList list, Screenful? before)
    {
        m_placesBefore = before?.m_places ?? [];
        Ink = InkOf(list);
        Graphic[] graphics = [.. Ink.Select(ink => ink.Graphic)];
        PageComponent[] controls = [.. graphics.Select(graphic => graphic.Get<IFocusable>(Reach.Parents)).OfType<PageComponent>().Distinct().Where(IsOpen)];
        foreach (PageComponent component in graphics.Concat(controls))
            m_places[component] = component is Text text ? LettersOf(text) : component.Rect.OnScreen;
        Texts = [.. Ink.Where(ink => ink.IsStrong && Rests(ink.Graphic)).Select(ink => ink.Graphic).OfType<Text>()];
        Controls = Array.FindAll(controls, Rests);
    }

    /// <summary>In drawing order.</summary>
    public List<Ink> Ink { get; }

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

    /// <summary>The size of its letters on the screen.</summary>
    public static float LetterPixelsOf(Text text) => text.Fit.LetterSize.Y * Vector3.TransformNormal(Vector3.UnitY, text.Rect.World).Length();

    /// <summary>The part of a place that the lists and windows above a component leave of it.</summary>
    public static Area Unmasked(PageComponent component, Area place)
    {
        foreach (Mask mask in component.Object.GetAll<Mask>(Reach.Parents))
            place = place.Within(mask.Rect.OnScreen);
        return place;
    }

    public bool Rests(PageComponent component)
        => m_placesBefore.TryGetValue(component, out Area before)
            && Vector2.Distance(before.Low, m_places[component].Low) < LeastMotion
            && Vector2.Distance(before.High, m_places[component].High) < LeastMotion;

    static List<Ink> InkOf(DrawList list)
    {
        var seen = new List<Ink>();
        Ink? mask = null;
        foreach (DrawList.PageBatch batch in list.Pages)
        {
            if (batch.Target is not null)
                continue;
            var ink = new Ink(list, batch, mask);
            if (batch.How == DrawList.PageBatch.Use.BeginMask)
                mask = ink;
            else if (batch.How == DrawList.PageBatch.Use.EndMask)
                mask = mask?.Mask;
            else
            {
                if (ink.IsVeil)
                    seen.Clear();
                seen.Add(ink);
            }
        }
        return seen;
    }

    /// <summary>It answers pointers, unless another control lies over it for all to see, which <see cref="OverlapFlaws"/> judges.</summary>
    bool IsOpen(PageComponent control)
    {
        if (control is not IFocusable { CanTakeFocus: true } || control is ScrollView || control.Get<Raycaster>(Reach.Parents) is not { IsRunning: true })
            return false;
        Ink? uppermost = Ink.FindLast(ink => ink.IsAt(control.Rect.OnScreen.Centre));
        IFocusable? hit = uppermost?.Graphic.Get<IFocusable>(Reach.Parents);
        return hit is null or ScrollView || hit == control;
    }
}
