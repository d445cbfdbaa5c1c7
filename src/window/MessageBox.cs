using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>For what the player must be told when the game has no window: started from an icon, it has no console either.</summary>
public static unsafe class MessageBox
{
    /// <summary>Also writes it to stderr. Returns when the box is closed, and at once where there is no display.</summary>
    public static void Show(string message)
    {
        Console.Error.WriteLine(message);
        try
        {
            if (SDL_GetHint(SDL_HINT_VIDEO_DRIVER) is not ("offscreen" or "dummy"))
                SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, GameWindow.Title, message, null);
        }
        catch (Exception missing) when (missing is DllNotFoundException or BadImageFormatException)
        {
            // It is SDL itself that the game lacks.
            if (OperatingSystem.IsWindows())
                MessageBoxW(0, message, GameWindow.Title, 0);
        }
    }

    [DllImport("user32", CharSet = CharSet.Unicode)]
    static extern int MessageBoxW(nint owner, string text, string title, uint kind);
}
