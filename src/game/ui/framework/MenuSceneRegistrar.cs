namespace Farlane.Game;

/// <summary>The pages there are. Each enters itself when it starts.</summary>
public static class MenuSceneRegistrar
{
    static readonly Dictionary<MenuEnums, MenuRoot> s_pages = [];

    public static void RegisterAvailableMenu(MenuEnums id, MenuRoot root)
    {
        if (!s_pages.TryAdd(id, root))
            root.ReportTwinOf(s_pages[id], id.ToString());
    }

    public static void UnregisterAvailableMenu(MenuEnums id) => s_pages.Remove(id);

    public static MenuRoot? GetMenuRootFromEnum(MenuEnums id) => s_pages.GetValueOrDefault(id);

    public static List<string> GetAllRegisteredKeys() => [.. s_pages.Keys.Select(id => id.ToString())];
}
