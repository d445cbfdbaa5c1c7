namespace Farlane.Playtest;

/// <summary>Finds on the screen what a script wants to press.</summary>
static class Buttons
{
    /// <summary>The middle of the uppermost thing of that name, or at the end of that path, in pixels; null while it is greyed out.</summary>
    public static Vector2? Find(string path)
        => FindObject(path)?.Transform is RectTransform found ? CentreOf(found) : null;

    /// <summary>The same as an object.</summary>
    public static SceneObject? FindObject(string path)
        => Shown().LastOrDefault(rect => PathOf(rect.Object).EndsWith($"/{path}")) is { } found && Answers(found) != false ? found.Object : null;

    /// <summary>The controls that a pointer would hit in their middle: not greyed out, on the screen, under nothing.</summary>
    public static List<Pressable> WithinReach()
        => [.. Shown().Where(rect => Answers(rect) == true && IsHit(rect)).Select(rect => new Pressable(rect.Object.Name, CentreOf(rect)))];

    public static string Names() => string.Join(", ", Shown().Where(rect => Answers(rect) == true).Select(rect => rect.Object.Name).Distinct());

    /// <summary>Null for what is no control.</summary>
    static bool? Answers(RectTransform rect) => rect.Get<QVSelectable>()?.IsInteractable() ?? rect.Get<Control>()?.CanTakeFocus;

    static bool IsHit(RectTransform rect)
    {
        Vector2 middle = CentreOf(rect);
        if (middle.X < 0 || middle.Y < 0 || middle.X > Screen.Width || middle.Y > Screen.Height)
            return false;
        SceneObject? hit = Raycaster.Cast(middle);
        while (hit is not null && hit != rect.Object)
            hit = hit.Parent;
        return hit is not null;
    }

    static IEnumerable<RectTransform> Shown() => Scenes.FindAll<RectTransform>().OrderBy(rect => rect.Get<Canvas>(Reach.Parents)?.Order);

    static Vector2 CentreOf(RectTransform rect) => rect.ToWorld(new Vector3(rect.Area.Centre, 0)).AsVector2();

    static string PathOf(SceneObject? at) => at is null ? "" : $"{PathOf(at.Parent)}/{at.Name}";
}
