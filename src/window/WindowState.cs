using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>
/// How the player has the window. The size is the one it goes back to from full screen or from being maximised, in the desktop's own units:
/// in pixels, a window would grow with each start where the desktop is scaled.
/// </summary>
public readonly unsafe record struct WindowState(int Width, int Height, bool IsMaximised = false, bool IsFullscreen = false)
{
    /// <summary>What to remember of a window that looks like this: in full screen or maximised, it has the screen's size and not its own.</summary>
    public WindowState After(WindowState before)
    {
        if (IsFullscreen)
            return before with { IsFullscreen = true };
        return IsMaximised ? before with { IsMaximised = true, IsFullscreen = false } : this;
    }

    internal static WindowState? Of(SDL_Window* window)
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        SDL_WindowFlags now = SDL_GetWindowFlags(window);
        return (now & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0
            ? null
            : new(width, height, (now & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0, (now & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0);
    }

    /// <summary>The screen may have become smaller. Not every desktop tells how much room a title bar takes, so some is left then.</summary>
    internal (int Width, int Height) SizeOn(SDL_Rect screen)
    {
        return (Shrink(Width, screen.w, GameWindow.SmallestWidth), Shrink(Height, screen.h, GameWindow.SmallestHeight));

        static int Shrink(int length, int room, int smallest) => Math.Max(length > room ? (int)(room * GameWindow.ShareOfScreen) : length, smallest);
    }

    /// <summary>For a window that has opened in its size.</summary>
    internal void Restore(SDL_Window* window)
    {
        KeepOnScreen(window);
        // Asked for one after the other, each goes back to the one before.
        if (IsMaximised)
            SDL_MaximizeWindow(window);
        if (IsFullscreen)
            SDL_SetWindowFullscreen(window, true);
        SDL_SyncWindow(window);
    }

    /// <summary>Windows puts a title bar above the screen when there is too little room for it.</summary>
    static void KeepOnScreen(SDL_Window* window)
    {
        int x, y, width, height, top, left, bottom, right;
        SDL_Rect screen;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &screen) || !SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right))
            return;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        (int Start, int Length) across = Fit(x, width, screen.x + left, screen.x + screen.w - right);
        (int Start, int Length) up = Fit(y, height, screen.y + top, screen.y + screen.h - bottom);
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
