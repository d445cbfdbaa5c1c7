using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>
/// How the player has the window. Size and place are those it goes back to from full screen or from being maximised, in the desktop's own units:
/// in pixels, a window would grow with each start where the desktop is scaled.
/// </summary>
public readonly unsafe record struct WindowState(int Width, int Height, bool IsMaximised = false, bool IsFullscreen = false)
{
    const int Grasp = 100, HeightOfGrasp = 10;

    /// <summary>Of the upper left corner below the title bar, on the desktop that all screens share. Null where that is not told.</summary>
    public (int X, int Y)? Place { get; init; }

    /// <summary>Wayland keeps the places of windows to itself.</summary>
    static bool IsPlaceTold => SDL_GetCurrentVideoDriver() != "wayland";

    /// <summary>What to remember of a window that looks like this: in full screen or maximised, it has the screen's size and place.</summary>
    public WindowState After(WindowState before)
    {
        if (IsFullscreen)
            return before with { IsFullscreen = true };
        return IsMaximised ? before with { IsMaximised = true, IsFullscreen = false } : this with { Place = Place ?? before.Place };
    }

    internal static WindowState? Of(SDL_Window* window)
    {
        int x, y, width, height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        SDL_WindowFlags now = SDL_GetWindowFlags(window);
        return (now & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0
            ? null
            : new(width, height, (now & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0, (now & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0)
            {
                Place = IsPlaceTold ? (x, y) : null,
            };
    }

    /// <summary>The screen, without the desktop's bars, on which the window was left. Null when its title bar would be out of reach.</summary>
    internal SDL_Rect? FindScreen()
    {
        using SDLArray<SDL_DisplayID>? displays = IsPlaceTold ? SDL_GetDisplays() : null;
        for (int i = 0; i < displays?.Count; i++)
        {
            SDL_Rect screen;
            if (SDL_GetDisplayUsableBounds(displays[i], &screen) && IsWithinReach(screen))
                return screen;
        }
        return null;
    }

    /// <summary>Enough of the title bar is on the screen to drag the window by it.</summary>
    internal bool IsWithinReach(SDL_Rect screen)
        => Place is var (x, y)
            && Math.Min((long)x + Width, screen.x + screen.w) - Math.Max(x, screen.x) >= Grasp
            && y >= screen.y + HeightOfGrasp && y <= screen.y + screen.h;

    /// <summary>The screen may have become smaller. Not every desktop tells how much room a title bar takes, so some is left then.</summary>
    internal (int Width, int Height) SizeOn(SDL_Rect screen)
    {
        return (Shrink(Width, screen.w, GameWindow.SmallestWidth), Shrink(Height, screen.h, GameWindow.SmallestHeight));

        static int Shrink(int length, int room, int smallest) => Math.Max(length > room ? (int)(room * GameWindow.ShareOfScreen) : length, smallest);
    }

    /// <summary>For a window that has opened in its size.</summary>
    internal void Restore(SDL_Window* window)
    {
        if (Place is var (x, y) && FindScreen() is not null)
        {
            SDL_SetWindowPosition(window, x, y);
            SDL_SyncWindow(window);
        }
        KeepOnScreen(window);
        // Asked for one after the other, each goes back to the one before.
        if (IsMaximised)
            SDL_MaximizeWindow(window);
        if (IsFullscreen)
            SDL_SetWindowFullscreen(window, true);
        SDL_SyncWindow(window);
    }

    /// <summary>
    /// Windows puts a title bar above the screen when there is too little room for it, and this screen may be smaller than the one before.
    /// </summary>
    static void KeepOnScreen(SDL_Window* window)
    {
        int x, y, width, height, top;
        SDL_Rect screen;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &screen) || !SDL_GetWindowBordersSize(window, &top, null, null, null))
            return;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        // The other borders are invisible on Windows, where a window in half a screen has them outside.
        (int Start, int Length) across = Fit(x, width, screen.x, screen.x + screen.w);
        (int Start, int Length) up = Fit(y, height, screen.y + top, screen.y + screen.h);
        if ((across.Length, up.Length) != (width, height))
            SDL_SetWindowSize(window, across.Length, up.Length);
        if ((across.Start, up.Start) != (x, y))
            SDL_SetWindowPosition(window, across.Start, up.Start);

        static (int Start, int Length) Fit(int start, int length, int low, int high)
        {
            int fitting = Math.Min(length, high - low);
            return (Math.Clamp(start, low, high - fitting), fitting);
        }
    }
}
