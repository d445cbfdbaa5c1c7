using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>The language and country that the player has told the system. .NET cannot say: the game runs in the invariant culture.</summary>
public sealed record SystemLocale(string Language, string Country)
{
    /// <summary>Both empty when the system has none.</summary>
    public static unsafe SystemLocale Ask()
    {
        int count;
        SDL_Locale** locales = SDL_GetPreferredLocales(&count);
        SystemLocale first = locales is null || count == 0 ? new("", "") : new(Text(locales[0]->language), Text(locales[0]->country));
        SDL_free(locales);
        return first;
    }

    static unsafe string Text(byte* text) => Marshal.PtrToStringUTF8((nint)text) ?? "";
}
