using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>X11's libraries read what is being composed in the character set of the C library. .NET leaves that at ASCII, where the first accent hangs the game.</summary>
static unsafe class InputMethods
{
    const int CharacterTypes = 0, All = 6, CharacterSet = 14;

    static string? s_ownLocale;

    /// <summary>Before SDL looks for them. On a system without a locale that is installed, the first accent would crash the game.</summary>
    internal static void NeedUtf8()
    {
        if (!OperatingSystem.IsLinux())
            return;
        s_ownLocale = SDL_getenv_unsafe("LC_ALL");
        // SDL asks for all of it at once, and gets none if only the one for dates is missing.
        bool isInstalled = setlocale(All, "") != 0;
        if (!isInstalled || Marshal.PtrToStringUTF8(nl_langinfo(CharacterSet)) != "UTF-8")
            SDL_setenv_unsafe("LC_ALL", "C.UTF-8", 1);
        setlocale(All, "C");
    }

    /// <summary>Once the window is there: its title would not reach programs that read only the old kind.</summary>
    /// <param name="display">X11's, or 0.</param>
    internal static void ReadUtf8(nint display)
    {
        if (!OperatingSystem.IsLinux())
            return;
        if (display != 0)
            KeepLetters(display);
        setlocale(CharacterTypes, "");
        // A browser that the game opens speaks the player's language.
        if (s_ownLocale is null)
            SDL_unsetenv_unsafe("LC_ALL");
        else
            SDL_setenv_unsafe("LC_ALL", s_ownLocale, 1);
    }

    /// <summary>
    /// Where the input method that the system names does not run, SDL takes what a key writes for Latin-1. X11 chooses the character set of
    /// that at the first letter that it is asked for.
    /// </summary>
    static void KeepLetters(nint display)
    {
        const nint Letter = 'a';
        nint letter = Letter;
        byte* written = stackalloc byte[8];
        int more;
        XkbTranslateKeySym(display, &letter, 0, written, 8, &more);
    }

    [DllImport("libX11.so.6")]
    static extern int XkbTranslateKeySym(nint display, nint* key, uint modifiers, byte* written, int size, int* more);

    [DllImport("libc")]
    static extern nint setlocale(int category, string locale);

    [DllImport("libc")]
    static extern nint nl_langinfo(int item);
}
