namespace Farlane.Game;

/// <summary>Pages and dialogs that are asked for but not built yet. Asking for any other that is not registered is a mistake.</summary>
public static class ScreensToCome
{
    static readonly HashSet<string> s_names =
    [
        // Only a development build has it.
        nameof(MenuEnums.menu_debug),
    ];

    /// <summary>Reports a screen that is not registered, unless it is still to come.</summary>
    public static void ReportMissing(string name, string? where = null)
    {
        if (!s_names.Contains(name))
            Log.Mistake($"the screen \"{name}\" is not registered: check the name, and its line in screens.xml", where);
    }
}
