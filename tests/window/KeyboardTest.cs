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
}
