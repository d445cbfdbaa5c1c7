using Farlane.Window;
using SDL;

namespace Farlane.Tests;

public class KeyboardTest
{
    [Theory]
    [InlineData(SDL_Keycode.SDLK_Z, SDL_Scancode.SDL_SCANCODE_W, Key.W)]
    [InlineData(SDL_Keycode.SDLK_W, SDL_Scancode.SDL_SCANCODE_Z, Key.None)]
    [InlineData(SDL_Keycode.SDLK_V, SDL_Scancode.SDL_SCANCODE_PERIOD, Key.V)]
    public void A_letter_steers_by_its_place_and_is_else_what_is_printed_on_it(SDL_Keycode printed, SDL_Scancode place, Key expected)
        => Assert.Equal(expected, Keyboard.KeyOf(printed, place));

    [Fact]
    public void The_two_Ctrl_keys_are_told_apart_since_only_the_right_one_strikes()
    {
        Assert.Equal(Key.Control, Keyboard.KeyOf(SDL_Keycode.SDLK_LCTRL, SDL_Scancode.SDL_SCANCODE_LCTRL));
        Assert.Equal(Key.RightControl, Keyboard.KeyOf(SDL_Keycode.SDLK_RCTRL, SDL_Scancode.SDL_SCANCODE_RCTRL));
    }
}
