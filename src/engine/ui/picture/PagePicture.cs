namespace Farlane.Engine;

/// <summary>Walks the canvases and hands their graphics to the draw list, faded by their groups and cut by their masks.</summary>
static class PagePicture
{
    /// <summary>What an object takes over from those above it.</summary>
    readonly record struct Setting(DrawList List, RenderTexture? Target, float Scale, float Opacity, Vector2 Shift, Vector2 FootShift, Area Clip, int Masks);

    internal static void AddAll(DrawList list)
    {
        Afterimage.AgeAll();
        (int Order, int Turn) last = (int.MinValue, 0);
        foreach (Canvas canvas in Canvas.Shown)
        {
            Afterimage.AddAll(list, last, canvas.Level);
            last = canvas.Level;
            SceneObject? above = canvas.Object.Parent;
            float opacity = above is null ? 1 : CanvasGroup.OpacityOf(above);
            var whole = new Area(0, 0, canvas.Pixels.X, canvas.Pixels.Y);
            AddBranch(canvas.Object,
                new Setting(list, canvas.Camera?.Target, canvas.Scale, opacity, Vector2.Zero, Vector2.Zero, ClipOf(above, whole), 0), isTop: true);
        }
        Afterimage.AddAll(list, last, (int.MaxValue, 0));
    }

    /// <summary>A canvas with an order of its own is still cut by the masks around it, though only by their rectangles.</summary>
    static Area ClipOf(SceneObject? target, Area clip)
    {
        for (; target is not null; target = target.Parent)
            if (target.Get<Mask>() is { IsRunning: true } mask)
                clip = clip.Within(mask.Rect.OnScreen);
        return clip;
    }

    static void AddBranch(SceneObject top, Setting setting, bool isTop = false)
    {
        Graphic? graphic = null;
        Mask? mask = null;
        foreach (Component component in top.Components)
            switch (component)
            {
                case Canvas when !isTop:
                    return;
                case Graphic { IsRunning: true } shown:
                    graphic = shown;
                    break;
                case Mask { IsRunning: true } cutting:
                    mask = cutting;
                    break;
                case CanvasGroup { IsRunning: true } group:
                    (Vector2 above, Vector2 foot) = group.StandsStill ? default : (setting.Shift, setting.FootShift);
                    setting = setting with
                    {
                        Opacity = group.Opacity * setting.Opacity,
                        Shift = above + Vector2.Round(group.Shift * setting.Scale),
                        FootShift = foot + group.FootShift * setting.Scale,
                    };
                    break;
            }
        if (graphic is not null && setting.FootShift != Vector2.Zero)
        {
            float depth = 1 - graphic.Rect.OnScreen.Centre.Y / Screen.Height;
            setting = setting with { Shift = setting.Shift + Vector2.Round(setting.FootShift * depth), FootShift = Vector2.Zero };
        }
        if (graphic is not null && mask is { ByShape: true })
        {
            AddInsideShape(graphic, setting);
            return;
        }
        if (graphic is not null && setting.Opacity > 0)
            Add(graphic, setting, DrawList.PageBatch.Use.Show);
        AddChildren(top, mask is null ? setting : setting with { Clip = setting.Clip.Within(Moved(mask.Rect.OnScreen, setting)) });
    }

    /// <summary>With room for whatever in it is still to be moved further.</summary>
    static Area Moved(Area area, in Setting by) => Area.Between(
        area.Low + by.Shift + Vector2.Min(by.FootShift, Vector2.Zero), area.High + by.Shift + Vector2.Max(by.FootShift, Vector2.Zero));

    static void AddInsideShape(Graphic shape, Setting setting)
    {
        Setting inside = setting with { Masks = setting.Masks + 1 };
        Add(shape, setting with { Opacity = 1 }, DrawList.PageBatch.Use.BeginMask);
        AddChildren(shape.Object, inside);
        Add(shape, inside with { Opacity = 1 }, DrawList.PageBatch.Use.EndMask);
    }

    static void AddChildren(SceneObject parent, Setting setting)
    {
        foreach (SceneObject child in parent.Children)
            if (child.ActiveInHierarchy)
                AddBranch(child, setting);
    }

    static void Add(Graphic graphic, Setting setting, DrawList.PageBatch.Use how)
    {
        ReadOnlySpan<PageVertex> corners = graphic.InWindow(setting.Scale, setting.Opacity, setting.Shift, out Area bounds);
        if (!corners.IsEmpty && bounds.Overlaps(setting.Clip))
            setting.List.Add(graphic, corners, setting.Clip, setting.Masks, how, setting.Target);
    }
}
