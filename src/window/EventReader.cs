using Farlane.Engine;
using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>Turns what happens to a window into the engine's events.</summary>
sealed unsafe class EventReader(GameWindow window, SDL_Window* handle)
{
    const ulong MillisecondsOfEcho = 200;
    const long NanosecondsOfStroke = 30_000_000;

    static readonly WindowEvent s_erased = new WindowEvent.TextTyped(Input.Erasure.ToString());

    readonly Queue<WindowEvent> m_events = new(32);

    // From the engine's first finger on; null where one has lifted.
    readonly List<SDL_FingerID?> m_fingers = [];
    bool m_isMouseDown;
    Area m_typingPlace;
    string m_composed = "", m_withdrawn = "";
    ulong m_echoEnd, m_withdrawnAt, m_shortcutAt;

    internal bool IsMinimised { get; private set; }
    bool IsEchoDue => SDL_GetTicks() < m_echoEnd;

    internal WindowEvent? Next()
    {
        SDL_Event happened;
        while (m_events.Count == 0 && SDL_PollEvent(&happened))
            Take(happened);
        if (m_events.Count == 0)
            TakeWithdrawn();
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
        FinishComposing();
        if (!IsEchoDue)
            SDL_StopTextInput(handle);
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
                m_events.Enqueue(new WindowEvent.Resized());
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                SeeWhetherMinimised();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                FinishComposing();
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
                m_withdrawn = "";
                if (!IsEchoDue)
                    m_events.Enqueue(new WindowEvent.TextTyped(happened.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                string composed = happened.edit.GetText() ?? "";
                (m_withdrawn, m_withdrawnAt) = (composed == "" ? m_composed : "", happened.edit.timestamp);
                Compose(composed);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                SDL_ShowCursor();
                MoveMouse(InPixels(happened.motion.x, happened.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                SDL_ShowCursor();
                Take(happened.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                SDL_ShowCursor();
                m_events.Enqueue(new WindowEvent.WheelTurned(happened.wheel.y, happened.wheel.x));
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
        if (text != m_composed)
            m_events.Enqueue(new WindowEvent.TextComposed(m_composed = text));
    }

    /// <summary>
    /// A click or another window ends it, and what stands there counts as typed: in Korean the last syllable always does. Some input methods
    /// drop it then, others type it too, a little later. If X11 is not listening by then, the next stroke passes its input method by.
    /// </summary>
    void FinishComposing()
    {
        if (m_composed == "")
            return;
        m_events.Enqueue(new WindowEvent.TextTyped(m_composed));
        Compose("");
        SDL_StopTextInput(handle);
        SDL_StartTextInput(handle);
        m_echoEnd = SDL_GetTicks() + MillisecondsOfEcho;
    }

    /// <summary>
    /// Right before or after the stroke of Ctrl or Alt, some input methods of X11 type what they were composing. SDL drops that, as if it
    /// belonged to a shortcut.
    /// </summary>
    void TakeWithdrawn()
    {
        if (m_withdrawn == "" || Math.Abs((long)(m_shortcutAt - m_withdrawnAt)) >= NanosecondsOfStroke)
            return;
        m_events.Enqueue(new WindowEvent.TextTyped(m_withdrawn));
        m_withdrawn = "";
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
        Key key = Keyboard.KeyOf(press.key, press.scancode);
        bool beginsShortcut = press.down && key is Key.Control or Key.RightControl or Key.Alt;
        if (beginsShortcut)
            m_shortcutAt = press.timestamp;
        // Enter and Backspace are the input method's then; not every system keeps them from the program.
        if (m_composed != "" && press.down && !beginsShortcut)
            return;
        if (key == Key.F11 || (key == Key.Enter && (press.mod & SDL_Keymod.SDL_KMOD_ALT) != 0))
        {
            if (press.down && !press.repeat)
                window.IsFullscreen = !window.IsFullscreen;
            return;
        }
        // Held, it erases on. X11 also takes several strokes that a program sends at once for one that is held.
        if (press.repeat && key == Key.Backspace)
            m_events.Enqueue(s_erased);
        else if (!press.repeat && key != Key.None)
            Strike(key, press.down);
    }

    /// <summary>
    /// The pointer rests where the last click was, in a run on the runner, and whoever uses the keys does not need it. A modifier alone may be
    /// meant for another window.
    /// </summary>
    void Strike(Key key, bool isDown)
    {
        if (isDown && key is not (Key.Control or Key.RightControl or Key.Alt or Key.Shift))
            SDL_HideCursor();
        m_events.Enqueue(Keyboard.EventOf(key, isDown));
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
            m_events.Enqueue(new WindowEvent.Touched(new Touch(Touch.MouseFinger, Touch.Phase.Moved, place)));
    }

    void Take(in SDL_MouseButtonEvent click)
    {
        Key key = Keyboard.KeyOf(click.Button);
        if (key != Key.None)
            m_events.Enqueue(Keyboard.EventOf(key, click.down));
        if (key != Key.MouseLeft || m_isMouseDown == click.down)
            return;
        m_isMouseDown = click.down;
        FinishComposing();
        m_events.Enqueue(new WindowEvent.Touched(new Touch(Touch.MouseFinger, m_isMouseDown ? Touch.Phase.Began : Touch.Phase.Ended, InPixels(click.x, click.y))));
    }

    void Take(in SDL_TouchFingerEvent finger, Touch.Phase how, bool isCancelled = false)
    {
        int number = how == Touch.Phase.Began ? Enrol(finger.fingerID) : m_fingers.IndexOf(finger.fingerID);
        if (number < 0)
            return;
        if (how == Touch.Phase.Ended)
            m_fingers[number] = null;
        if (how == Touch.Phase.Began)
            FinishComposing();
        m_events.Enqueue(new WindowEvent.Touched(new Touch(Touch.FirstFinger + number, how, new(finger.x * window.Width, (1 - finger.y) * window.Height)) { IsCancelled = isCancelled }));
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
