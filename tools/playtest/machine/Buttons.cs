namespace Farlane.Playtest;

/// <summary>Finds on the screen what a script wants to press.</summary>
static class Buttons
{
    /// <summary>The middle of the uppermost thing of that name, or at the end of that path, in pixels.</summary>
    public static Vector2? Find(string path)
        => Shown().LastOrDefault(rect => PathOf(rect.Object).EndsWith($"/{path}")) is { } found ? CentreOf(found) : null;

    public static string Names() => string.Join(", ", Shown().Where(rect => rect.Get<Control>() is not null).Select(rect => rect.Object.Name).Distinct());

    static IEnumerable<RectTransform> Shown() => Scenes.FindAll<RectTransform>().OrderBy(rect => rect.Get<Canvas>(Reach.Parents)?.Order);

    static Vector2 CentreOf(RectTransform rect) => rect.ToWorld(new Vector3(rect.Area.Centre, 0)).AsVector2();

    static string PathOf(SceneObject? at) => at is null ? "" : $"{PathOf(at.Parent)}/{at.Name}";
}
