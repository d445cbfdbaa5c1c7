using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>X11's libraries read what is being composed in the character set of the C library. .NET leaves that at ASCII, where the first accent hangs the game.</summary>
static class InputMethods
{
    const int CharacterTypes = 0, CharacterSet = 14;

    static string? s_ownLocale;

    /// <summary>Before SDL looks for them. On a system without a locale that is installed, the first accent would crash the game.</summary>
    internal static void NeedUtf8()
    {
        if (!OperatingSystem.IsLinux())
            return;
        s_ownLocale = SDL_getenv_unsafe("LC_ALL");
        setlocale(CharacterTypes, "");
        if (Marshal.PtrToStringUTF8(nl_langinfo(CharacterSet)) != "UTF-8")
            SDL_setenv_unsafe("LC_ALL", "C.UTF-8", 1);
        setlocale(CharacterTypes, "C");
    }

    /// <summary>Once the window is there: its title would not reach programs that read only the old kind.</summary>
    internal static void ReadUtf8()
    {
        if (!OperatingSystem.IsLinux())
            return;
        setlocale(CharacterTypes, "");
        // A browser that the game opens speaks the player's language.
        if (s_ownLocale is null)
            SDL_unsetenv_unsafe("LC_ALL");
        else
            SDL_setenv_unsafe("LC_ALL", s_ownLocale, 1);
    }

    [DllImport("libc")]
    static extern nint setlocale(int category, string locale);

    [DllImport("libc")]
    static extern nint nl_langinfo(int item);
}
