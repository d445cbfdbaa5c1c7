namespace Farlane.Services;

/// <summary>Finds a place in the window where a toast hides the least of what is shown. In a run the first ones are free, and clear of the road.</summary>
static class FreePlace
{
    /// <summary>Units of the canvas between the toast and the window's edge, or whatever else is shown.</summary>
    const float Margin = 16;

    /// <summary>Of the window. Larger things are grounds and panels, which may be hidden where nothing stands on them.</summary>
    const float LargestThing = .2f;

    /// <summary>A hidden text or button is as bad as a picture of so many times its size.</summary>
    const float WeightOfUse = 4;

    /// <summary>As shares of the way from the lower left to the upper right corner, the best first.</summary>
    static IEnumerable<Vector2> Places => Screen.Width > Screen.Height
        ? [.. Column(x: 1, from: 0, to: 1), .. Column(x: 0, from: 0, to: 1), new(.4f, 1), .. Column(x: .75f, from: 0, to: 1)]
        : [.. Column(x: 0, from: 1, to: .8f), new(.5f, 0), .. Column(x: .5f, from: 1, to: 0)];

    /// <param name="present">Where it stands already: it stays there while no other place is better.</param>
    public static Vector2 Take(RectTransform toast, Vector2? present)
    {
        float scale = toast.Need<Canvas>(Reach.Parents).Scale;
        Vector2 size = toast.Area.Size * scale, margin = new(Margin * scale);
        Vector2 way = new Vector2(Screen.Width, Screen.Height) - size - 2 * margin;
        Graphic[] all = Scenes.FindAll<Graphic>();
        int shade = all.Where(IsShade).Select(OrderOf).DefaultIfEmpty(int.MinValue).Max();
        Graphic[] things = Array.FindAll(all, graphic => IsThing(graphic, toast) && OrderOf(graphic) >= shade);
        Vector2 best = Places.Prepend(present ?? Places.First()).MinBy(HiddenAt);
        toast.AnchorMin = toast.AnchorMax = toast.Pivot = best;
        toast.AnchoredPosition = (Vector2.One - 2 * best) * Margin;
        return best;

        float HiddenAt(Vector2 share)
        {
            Vector2 low = margin + way * share;
            var place = Area.Between(low - margin, low + size + margin);
            return things.Sum(thing => SizeOf(PlaceOf(thing).Within(place)) * (IsOfUse(thing) ? WeightOfUse : 1));
        }
    }

    static IEnumerable<Vector2> Column(float x, float from, float to)
    {
        const int Steps = 48;
        for (int i = 0; i <= Steps; i++)
            yield return new Vector2(x, float.Lerp(from, to, (float)i / Steps));
    }

    static bool IsThing(Graphic graphic, RectTransform toast)
    {
        if (!graphic.IsRunning || graphic.Get<Canvas>(Reach.Parents) is not { IsRunning: true } canvas || canvas == toast.Get<Canvas>(Reach.Parents))
            return false;
        return graphic.Colour.A * CanvasGroup.OpacityOf(graphic.Object) > 0 && SizeOf(graphic.Rect.OnScreen) < Screen.Width * Screen.Height * LargestThing;
    }

    /// <summary>It keeps pointers from all below it, as under a dialog, where nothing is of use until that closes.</summary>
    static bool IsShade(Graphic graphic)
        => graphic is { IsRunning: true, IsTarget: true } && SizeOf(graphic.Rect.OnScreen) >= Screen.Width * Screen.Height;

    static int OrderOf(Graphic graphic)
    {
        Canvas? canvas = graphic.Get<Canvas>(Reach.Parents);
        while (canvas?.Object.Parent?.Get<Canvas>(Reach.Parents) is { } outer)
            canvas = outer;
        return canvas?.Order ?? 0;
    }

    static bool IsOfUse(Graphic graphic) => graphic is Text || graphic.Get<IFocusable>(Reach.Parents) is not null;

    static float SizeOf(Area area) => area.Width * area.Height;

    static Area PlaceOf(Graphic graphic)
    {
        if (graphic is not Text text)
            return graphic.Rect.OnScreen;
        Vector2 OnScreen(Vector2 corner) => text.Rect.ToWorld(new Vector3(corner, 0)).AsVector2();
        return Area.Between(OnScreen(text.Fit.Lines.Low), OnScreen(text.Fit.Lines.High));
    }
}
