namespace Farlane.Game;

/// <summary>Asking for a page or a dialog that is not registered is a mistake. The debug page alone may lack: only a development build has it.</summary>
public static class UnknownScreen
{
    public static void Report(string name, string? where = null)
    {
        if (name != nameof(MenuEnums.menu_debug))
            Log.Mistake($"the screen \"{name}\" is not registered: check the name, and its line in screens.xml", where);
    }
}
