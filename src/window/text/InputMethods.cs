using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>X11's libraries read what is being composed in the character set of the C library. .NET leaves that at ASCII, where the first accent hangs the game.</summary>
static class InputMethods
{
    const int CharacterTypes = 0, All = 6, CharacterSet = 14;
    const string Locale = "LC_ALL", Method = "XMODIFIERS";

    static string? s_ownLocale, s_ownMethod;

    /// <summary>Before SDL looks for them. On a system without a locale that is installed, the first accent would crash the game.</summary>
    internal static void NeedUtf8()
    {
        if (!OperatingSystem.IsLinux())
            return;
        (s_ownLocale, s_ownMethod) = (SDL_getenv_unsafe(Locale), SDL_getenv_unsafe(Method));
        // SDL asks for all of it at once, and gets none if only the one for dates is missing.
        bool isInstalled = setlocale(All, "") != 0;
        if (!isInstalled || Marshal.PtrToStringUTF8(nl_langinfo(CharacterSet)) != "UTF-8")
            SDL_setenv_unsafe(Locale, "C.UTF-8", 1);
        setlocale(All, "C");
    }

    /// <summary>
    /// Where the input method that the system names does not run, SDL takes none: "ü" becomes rubbish, and accents are lost. X11 has one of its
    /// own, which some locales lack.
    /// </summary>
    /// <returns>Whether SDL has to start again to take it.</returns>
    internal static bool FallBack()
    {
        if (SDL_GetCurrentVideoDriver() != "x11" || IsFound())
            return false;
        SDL_setenv_unsafe(Method, "@im=none", 1);
        if (!IsFound())
            SDL_setenv_unsafe(Locale, "C.UTF-8", 1);
        return true;
    }

    /// <summary>Once the window is there: its title would not reach programs that read only the old kind.</summary>
    internal static void ReadUtf8()
    {
        if (!OperatingSystem.IsLinux())
            return;
        setlocale(CharacterTypes, "");
        // A browser that the game opens speaks the player's language.
        Restore(Locale, s_ownLocale);
        Restore(Method, s_ownMethod);
    }

    static bool IsFound()
    {
        nint display = XOpenDisplay(0);
        // A server that has no room for one more program: SDL keeps what it has.
        if (display == 0)
            return true;
        setlocale(CharacterTypes, "");
        XSetLocaleModifiers("");
        nint method = XOpenIM(display, 0, 0, 0);
        if (method != 0)
            XCloseIM(method);
        setlocale(CharacterTypes, "C");
        XCloseDisplay(display);
        return method != 0;
    }

    static void Restore(string variable, string? own)
    {
        if (own is null)
            SDL_unsetenv_unsafe(variable);
        else
            SDL_setenv_unsafe(variable, own, 1);
    }

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    static extern int XCloseDisplay(nint display);

    [DllImport("libX11.so.6")]
    static extern nint XSetLocaleModifiers(string modifiers);

    [DllImport("libX11.so.6")]
    static extern nint XOpenIM(nint display, nint resources, nint name, nint kind);

    [DllImport("libX11.so.6")]
    static extern int XCloseIM(nint method);

    [DllImport("libc")]
    static extern nint setlocale(int category, string locale);

    [DllImport("libc")]
    static extern nint nl_langinfo(int item);
}
