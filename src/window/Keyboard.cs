using Farlane.Engine;
using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>The engine's names of keys and mouse buttons, and their events, made once so that steering allocates nothing.</summary>
static class Keyboard
{
    /// <summary>The keys that steer lie like the arrows, whatever a country prints on them.</summary>
    static readonly (SDL_Scancode Place, Key Key)[] s_placed =
    [
        (SDL_Scancode.SDL_SCANCODE_W, Key.W),
        (SDL_Scancode.SDL_SCANCODE_A, Key.A),
        (SDL_Scancode.SDL_SCANCODE_S, Key.S),
        (SDL_Scancode.SDL_SCANCODE_D, Key.D),
    ];

    static readonly Dictionary<SDL_Keycode, Key> s_named = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = Key.Escape,
        [SDL_Keycode.SDLK_AC_BACK] = Key.Escape,
        [SDL_Keycode.SDLK_RETURN] = Key.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_SPACE] = Key.Space,
        [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_LSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_RSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_LCTRL] = Key.Control,
        [SDL_Keycode.SDLK_RCTRL] = Key.RightControl,
        // On a Mac, Cmd is what Ctrl is elsewhere.
        [SDL_Keycode.SDLK_LGUI] = OperatingSystem.IsMacOS() ? Key.Control : Key.None,
        [SDL_Keycode.SDLK_RGUI] = OperatingSystem.IsMacOS() ? Key.Control : Key.None,
        [SDL_Keycode.SDLK_LALT] = Key.Alt,
        [SDL_Keycode.SDLK_RALT] = Key.Alt,
        [SDL_Keycode.SDLK_KP_PLUS] = Key.KeypadPlus,
        [SDL_Keycode.SDLK_KP_MINUS] = Key.KeypadMinus,
        [SDL_Keycode.SDLK_KP_0] = Key.D0,
    };

    static readonly Dictionary<Key, (WindowEvent Down, WindowEvent Up)> s_events =
        Enum.GetValues<Key>().ToDictionary(key => key, key => ((WindowEvent)new WindowEvent.KeyDown(key), (WindowEvent)new WindowEvent.KeyUp(key)));

    internal static Key KeyOf(SDL_Keycode code, SDL_Scancode place)
    {
        foreach ((SDL_Scancode placed, Key key) in s_placed)
            if (placed == place)
                return key;
        Key named = KeyOf(code);
        return named is Key.W or Key.A or Key.S or Key.D ? Key.None : named;
    }

    internal static string NameOf(Key key)
    {
        foreach ((SDL_Scancode place, Key placed) in s_placed)
            if (placed == key)
                return SDL_GetKeyName(SDL_GetKeyFromScancode(place, SDL_Keymod.SDL_KMOD_NONE, true)) ?? "";
        // On a Mac F11 shows the desktop. This is in the menu that SDL gives the game, and switches to full screen too.
        return key == Key.F11 && OperatingSystem.IsMacOS() ? "Ctrl+Cmd+F" : key.ToString();
    }

    static Key KeyOf(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(code - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_KP_1 and <= SDL_Keycode.SDLK_KP_9 => Key.D1 + (int)(code - SDL_Keycode.SDLK_KP_1),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
        _ => s_named.GetValueOrDefault(code),
    };

    internal static Key KeyOf(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => Key.MouseLeft,
        SDLButton.SDL_BUTTON_RIGHT => Key.MouseRight,
        SDLButton.SDL_BUTTON_MIDDLE => Key.MouseMiddle,
        SDLButton.SDL_BUTTON_X1 => Key.MouseBack,
        SDLButton.SDL_BUTTON_X2 => Key.MouseForward,
        _ => Key.None,
    };

    internal static WindowEvent EventOf(Key key, bool isDown) => isDown ? s_events[key].Down : s_events[key].Up;
}
