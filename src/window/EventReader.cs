using Farlane.Engine;
using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>Turns what happens to a window into the engine's events.</summary>
sealed unsafe class EventReader(GameWindow window, SDL_Window* handle)
{
    const int MouseFinger = 0;

    // In SDL's nanoseconds.
    const ulong LongestClickAtOnce = 8_000_000, LatestEcho = 40_000_000;

    readonly Queue<WindowEvent> m_events = new(32);

    // By the engine's number of each finger; null where it has lifted.
    readonly List<SDL_FingerID?> m_fingers = [];
    bool m_isMouseDown, m_isComposing;
    ulong m_mouseDownAt, m_echoEnd;
    Area m_typingPlace;

    internal bool IsMinimised { get; private set; }

    internal WindowEvent? Next()
    {
        SDL_Event happened;
        while (m_events.Count == 0 && SDL_PollEvent(&happened))
            Take(happened);
        return m_events.TryDequeue(out WindowEvent? next) ? next : null;
    }

    /// <summary>Only while somebody wants it: else an input method would swallow the keys that steer.</summary>
    /// <param name="place">Of the text, in pixels.</param>
    internal void ListenForText(bool isWanted, Area place)
    {
        if (isWanted && place != m_typingPlace)
            TellTypingPlace(m_typingPlace = place);
        if (isWanted == SDL_TextInputActive(handle))
            return;
        if (isWanted)
        {
            SDL_StartTextInput(handle);
            return;
        }
        SDL_StopTextInput(handle);
        Compose("");
    }

    void Take(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                m_events.Enqueue(new WindowEvent.Closed());
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                window.Measure();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                SeeWhetherMinimised();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // Not every input method tells that it has given up what it was composing.
                Compose("");
                bool hasFocus = happened.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED;
                if (!hasFocus)
                    ForgetTouches();
                m_events.Enqueue(new WindowEvent.Focused(hasFocus));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                Take(happened.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Compose("");
                m_events.Enqueue(new WindowEvent.TextTyped(happened.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Compose(happened.edit.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                MoveMouse(InPixels(happened.motion.x, happened.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                Take(happened.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                m_events.Enqueue(new WindowEvent.WheelTurned(happened.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Take(happened.tfinger, Touch.Phase.Began);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Take(happened.tfinger, Touch.Phase.Moved);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Take(happened.tfinger, Touch.Phase.Ended, happened.Type == SDL_EventType.SDL_EVENT_FINGER_CANCELED);
                break;
        }
    }

    /// <summary>Wayland tells no program that it was minimised, only that nobody sees it.</summary>
    void SeeWhetherMinimised()
    {
        const SDL_WindowFlags Unseen = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;
        bool isMinimised = (SDL_GetWindowFlags(handle) & Unseen) != 0;
        if (isMinimised != IsMinimised)
            m_events.Enqueue(new WindowEvent.Paused(IsMinimised = isMinimised));
    }

    void Compose(string text)
    {
        if (text == "" && !m_isComposing)
            return;
        m_isComposing = text != "";
        m_events.Enqueue(new WindowEvent.TextComposed(text));
    }

    void TellTypingPlace(Area place)
    {
        float density = SDL_GetWindowPixelDensity(handle);
        var inWindow = new SDL_Rect
        {
            x = (int)(place.X / density),
            y = (int)((window.Height - place.High.Y) / density),
            w = (int)MathF.Ceiling(place.Width / density),
            h = (int)MathF.Ceiling(place.Height / density),
        };
        SDL_SetTextInputArea(handle, &inWindow, 0);
    }

    void Take(in SDL_KeyboardEvent press)
    {
        // Enter and Backspace are the input method's then; not every system keeps them from the program.
        if (m_isComposing && press.down)
            return;
        Key key = Keyboard.KeyOf(press.key, press.scancode);
        if (key == Key.F11 || (key == Key.Enter && (press.mod & SDL_Keymod.SDL_KMOD_ALT) != 0))
        {
            if (press.down && !press.repeat)
                window.IsFullscreen = !window.IsFullscreen;
            return;
        }
        // X11 takes strokes that a program sends at once for one that is held.
        if (key != Key.None && (!press.repeat || key == Key.Backspace))
            m_events.Enqueue(Keyboard.EventOf(key, press.down));
    }

    /// <summary>Without the focus the engine counts them as over, and their real end may never be told.</summary>
    void ForgetTouches()
    {
        m_isMouseDown = false;
        m_fingers.Clear();
    }

    void MoveMouse(Vector2 place)
    {
        m_events.Enqueue(new WindowEvent.MouseMoved(place));
        if (m_isMouseDown)
            m_events.Enqueue(new WindowEvent.Touched(new Touch(MouseFinger, Touch.Phase.Moved, place)));
    }

    void Take(in SDL_MouseButtonEvent click)
    {
        if (IsEcho(click))
            return;
        Key key = Keyboard.KeyOf(click.Button);
        if (key != Key.None)
            m_events.Enqueue(Keyboard.EventOf(key, click.down));
        if (key != Key.MouseLeft || m_isMouseDown == click.down)
            return;
        m_isMouseDown = click.down;
        m_events.Enqueue(new WindowEvent.Touched(new Touch(MouseFinger, m_isMouseDown ? Touch.Phase.Began : Touch.Phase.Ended, InPixels(click.x, click.y))));
    }

    /// <summary>X11 tells a click that a program sends at once a second time when the window manager listens too.</summary>
    bool IsEcho(in SDL_MouseButtonEvent click)
    {
        if (click.down && click.timestamp < m_echoEnd)
            return true;
        if (click.down)
            m_mouseDownAt = click.timestamp;
        else if (click.timestamp - m_mouseDownAt < LongestClickAtOnce)
            m_echoEnd = click.timestamp + LatestEcho;
        return false;
    }

    void Take(in SDL_TouchFingerEvent finger, Touch.Phase how, bool isCancelled = false)
    {
        int number = how == Touch.Phase.Began ? Enrol(finger.fingerID) : m_fingers.IndexOf(finger.fingerID);
        if (number < 0)
            return;
        if (how == Touch.Phase.Ended)
            m_fingers[number] = null;
        m_events.Enqueue(new WindowEvent.Touched(new Touch(number, how, new(finger.x * window.Width, (1 - finger.y) * window.Height)) { IsCancelled = isCancelled }));
    }

    int Enrol(SDL_FingerID finger)
    {
        if (!m_fingers.Contains(null))
            m_fingers.Add(null);
        int number = m_fingers.IndexOf(null);
        m_fingers[number] = finger;
        return number;
    }

    /// <summary>The mouse is told in the desktop's units from the top, which are not pixels on a dense screen.</summary>
    Vector2 InPixels(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(handle);
        return new Vector2(x * density, window.Height - y * density);
    }
}
