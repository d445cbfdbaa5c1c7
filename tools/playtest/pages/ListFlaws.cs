namespace Farlane.Playtest;

/// <summary>Lists in which a hidden row has left its room empty.</summary>
static class ListFlaws
{
    public static IEnumerable<Graphic> FindBehindHoles(IEnumerable<Graphic> seen)
    {
        foreach (IGrouping<SceneObject?, Graphic> list in seen.GroupBy(graphic => graphic.Object.Parent))
            foreach (SceneObject hidden in list.Key?.Children.Where(child => !child.Active) ?? [])
                if (hidden.Transform is RectTransform hole && FindBehind(hole.OnScreen, [.. list]) is { } row)
                    yield return row;
    }

    /// <summary>Rows of the same size stand on both sides of it, and none in its place.</summary>
    static Graphic? FindBehind(Area hole, Graphic[] rows)
    {
        const float Near = 2;
        Graphic[] alike = Array.FindAll(rows, row => Vector2.Distance(row.Rect.OnScreen.Size, hole.Size) < Near);
        if (Array.Exists(alike, row => row.Rect.OnScreen.Overlaps(hole)))
            return null;
        return Array.Find(alike, row => Array.Exists(alike, other => Vector2.Distance(row.Rect.OnScreen.Centre + other.Rect.OnScreen.Centre, 2 * hole.Centre) < Near));
    }
}
