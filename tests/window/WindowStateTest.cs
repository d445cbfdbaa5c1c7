using Farlane.Window;
using SDL;

namespace Farlane.Tests;

public class WindowStateTest
{
    const string File = "user/window.txt";

    static readonly WindowState s_first = new(608, 972);

    readonly MemoryFiles m_files = new();

    [Fact]
    public void Full_screen_goes_back_to_maximised_and_that_to_the_size_before_also_after_a_restart()
    {
        WindowState wide = new(1200, 700), maximised = new(1920, 1041, IsMaximised: true), full = new(1920, 1080, IsFullscreen: true);
        Assert.Null(Play(s_first, s_first));
        Assert.Equal(wide, Play(s_first, wide));
        Assert.Equal(wide with { IsMaximised = true }, Play(wide, maximised));
        Assert.Equal(wide with { IsMaximised = true, IsFullscreen = true }, Play(maximised, full));
        Assert.Equal(wide with { IsMaximised = true }, Play(full, maximised, null));
        Assert.Equal(wide, Play(maximised, wide));
    }

    [Fact]
    public void A_size_that_lasts_a_moment_on_the_way_to_a_maximised_window_is_not_its_own()
    {
        var memory = new WindowMemory(m_files);
        memory.Begin(s_first);
        memory.Look(new WindowState(1920, 1041), now: 0);
        memory.Look(new WindowState(1920, 1041, IsMaximised: true), now: .02);
        memory.End();
        Assert.Equal(s_first with { IsMaximised = true }, new WindowMemory(m_files).Last);
    }

    [Fact]
    public void A_window_that_had_to_shrink_to_its_screen_leaves_the_size_remembered()
    {
        m_files.WriteText(File, "2400x1300");
        Assert.Equal((1152, 648), new WindowMemory(m_files).Last!.Value.SizeOn(new SDL_Rect { w = 1280, h = 720 }));
        Assert.Equal(new WindowState(2400, 1300), Play(new(1152, 648), new WindowState(1152, 648)));
        Assert.Equal(new WindowState(2400, 1300) { Place = (90, 50) }, Play(new(1152, 648), new WindowState(1152, 648) { Place = (90, 50) }));
    }

    [Fact]
    public void The_place_outlasts_full_screen_and_a_desktop_that_tells_none()
    {
        WindowState aside = new(608, 972) { Place = (-1200, 60) };
        Assert.Equal(aside with { IsFullscreen = true }, Play(s_first, aside, new WindowState(1920, 1080, IsFullscreen: true) { Place = (-1920, 0) }));
        Assert.Equal(aside with { Width = 700 }, Play(s_first, new WindowState(700, 972)));
    }

    [Theory]
    [InlineData(600, 60, true)]
    [InlineData(-200, 60, true)] // Hangs over the left edge.
    [InlineData(600, 1040, true)] // Only its title bar shows.
    [InlineData(600, 5, false)] // Only its title bar does not.
    [InlineData(600, 1100, false)]
    [InlineData(-590, 60, false)]
    [InlineData(1900, 60, false)]
    [InlineData(int.MaxValue, int.MinValue, false)]
    public void A_window_opens_on_the_screen_where_its_title_bar_could_be_reached(int x, int y, bool isWithinReach)
        => Assert.Equal(isWithinReach, (s_first with { Place = (x, y) }).IsWithinReach(new SDL_Rect { w = 1920, h = 1040 }));

    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0\0\0\0\0")]
    [InlineData("maximised")]
    [InlineData("-5x700")]
    [InlineData("99999999999x700")]
    [InlineData("{ \"width\": 1200 }")]
    public void A_damaged_file_opens_the_window_as_at_first(string text)
    {
        m_files.WriteText(File, text);
        Assert.Null(new WindowMemory(m_files).Last);
    }

    /// <summary>Answers what the next start is told.</summary>
    WindowState? Play(WindowState opened, params WindowState?[] seen)
    {
        var memory = new WindowMemory(m_files);
        memory.Begin(opened);
        for (int look = 0; look < 2 * seen.Length; look++)
            memory.Look(seen[look / 2], now: look);
        memory.Save();
        return new WindowMemory(m_files).Last;
    }
}
