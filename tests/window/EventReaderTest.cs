using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Farlane.Window;
using SDL;
using static SDL.SDL3;

namespace Farlane.Tests;

public sealed unsafe class EventReaderTest : IDisposable
{
    readonly EventReader m_reader = new((GameWindow)RuntimeHelpers.GetUninitializedObject(typeof(GameWindow)), handle: null);
    readonly List<nint> m_texts = [];

    public EventReaderTest() => SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);

    public void Dispose()
    {
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);
        m_texts.ForEach(Marshal.FreeCoTaskMem);
    }

    [Fact]
    public void What_is_being_composed_when_the_window_loses_the_focus_counts_as_typed_once()
    {
        Push(new SDL_Event { edit = { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, text = Text("수") } });
        Push(new SDL_Event { window = { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        Push(new SDL_Event { text = { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = Text("수") } });
        Assert.Equal(
            [
                new WindowEvent.TextComposed("수"),
                new WindowEvent.TextTyped("수"),
                new WindowEvent.TextComposed(""),
                new WindowEvent.Focused(false),
            ],
            Told());
    }

    [Theory]
    [InlineData("withdraw, Ctrl")]
    [InlineData("Ctrl, withdraw")]
    [InlineData("Ctrl, withdraw, type")]
    public void What_an_input_method_withdraws_at_Ctrl_counts_as_typed_once(string told)
    {
        Push(new SDL_Event { edit = { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, text = Text("tiếng") } });
        foreach (string step in told.Split(", "))
            Push(step switch
            {
                "withdraw" => new SDL_Event { edit = { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, text = Text("") } },
                "type" => new SDL_Event { text = { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = Text("tiếng") } },
                _ => new SDL_Event { key = { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_LCTRL, down = true } },
            });
        List<WindowEvent> happened = Told();
        Assert.Equal([new WindowEvent.TextTyped("tiếng")], happened.Where(one => one is WindowEvent.TextTyped));
        Assert.Contains(new WindowEvent.KeyDown(Key.Control), happened);
    }

    [Fact]
    public void A_held_Backspace_erases_on_but_is_no_new_stroke()
    {
        foreach (bool isRepeated in (bool[])[false, true, true])
            Push(new SDL_Event { key = { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_BACKSPACE, down = true, repeat = isRepeated } });
        Assert.Equal([new WindowEvent.KeyDown(Key.Backspace), new WindowEvent.TextTyped("\b"), new WindowEvent.TextTyped("\b")], Told());
    }

    [Fact]
    public void A_finger_on_the_glass_and_the_mouse_are_two_touches()
    {
        Push(new SDL_Event { tfinger = { type = SDL_EventType.SDL_EVENT_FINGER_DOWN, fingerID = (SDL_FingerID)7 } });
        Push(new SDL_Event { button = { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, down = true } });
        Assert.Equal(2, Told().OfType<WindowEvent.Touched>().DistinctBy(happened => happened.Touch.Finger).Count());
    }

    [Fact]
    public void A_key_hides_the_pointer_until_the_mouse_is_used_again()
    {
        SDL_Event[] uses =
        [
            new() { motion = { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION } },
            new() { button = { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, down = true } },
            new() { wheel = { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL } },
        ];
        foreach (SDL_Event use in uses)
        {
            Assert.False(IsPointerShownAfter(Stroke(SDL_Keycode.SDLK_LEFT, isDown: true)));
            Assert.True(IsPointerShownAfter(use));
            Assert.True(IsPointerShownAfter(Stroke(SDL_Keycode.SDLK_LEFT, isDown: false)));
            Assert.True(IsPointerShownAfter(Stroke(SDL_Keycode.SDLK_LALT, isDown: true)));
        }

        bool IsPointerShownAfter(SDL_Event happening)
        {
            Push(happening);
            Told();
            return SDL_CursorVisible();
        }

        static SDL_Event Stroke(SDL_Keycode key, bool isDown)
            => new() { key = { type = isDown ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP, key = key, down = isDown } };
    }

    static void Push(SDL_Event happening) => SDL_PushEvent(&happening);

    List<WindowEvent> Told()
    {
        List<WindowEvent> told = [];
        while (m_reader.Next() is { } happening)
            told.Add(happening);
        return told;
    }

    byte* Text(string text)
    {
        m_texts.Add(Marshal.StringToCoTaskMemUTF8(text));
        return (byte*)m_texts[^1];
    }
}
