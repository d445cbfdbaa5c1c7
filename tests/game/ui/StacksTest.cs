using static Farlane.Tests.GuiBench;

namespace Farlane.Tests;

public class StacksTest
{
    const string Quit = "Quit Confirmation Dialog";

    readonly GuiBench m_gui = new(Page("main", """overlaysEnabled="a, b" """) + Page("options", """overlaysEnabled="b, c" backgroundEnabled="true" """)
        + Page("store_free_rings") + Page("credits") + Page("pause") + Page("count_down") + Page("game_over") + Overlay("a") + Overlay("b") + Overlay("c")
        + """<object name="Button"><ShowHideOverlay identifier="c"/></object>""" + Dialog(Quit) + Dialog("first") + Dialog("second"));

    public StacksTest() => m_gui.Enter(GameState.Mode.Menu);

    static bool HasBackground => Scenes.Find("Stacks/Background") is not null;

    [Fact]
    public void Each_page_has_the_checksum_of_its_name()
        => Assert.All(Enum.GetValues<MenuEnums>().Where(page => page != MenuEnums.none), page => Assert.Equal((int)page, (int)CRC32.Generate(page.ToString(), CRC32.Case.AsIs)));

    [Fact]
    public void A_move_hides_at_once_shows_in_the_next_frame_and_is_announced_five_later()
    {
        m_gui.Events.Clear();
        MenuStack.MoveToPage(MenuEnums.menu_options, false);
        Assert.Equal("b", Open);
        m_gui.Step();
        Assert.Equal("options b c", Open);
        m_gui.Step(4);
        Assert.Equal(["MenuLeavingPage menu_main"], m_gui.Events);
        m_gui.Step();
        Assert.Equal("MenuEnteringPage menu_options", m_gui.Events[^1]);
    }

    [Fact]
    public void Escape_walks_back_to_the_first_page_and_its_view_of_the_world_and_then_asks()
    {
        m_gui.Go(MenuEnums.menu_options);
        m_gui.Go(MenuEnums.menu_credits);
        m_gui.Escape();
        Assert.Equal(("options b c", true), (Open, HasBackground));
        m_gui.Escape();
        Assert.Equal(("main a b", false), (Open, HasBackground));
        m_gui.Escape();
        Assert.Equal($"main a b {Quit}", Open);
        m_gui.Escape();
        Assert.Equal("main a b", Open);
    }

    [Fact]
    public void Escape_leaves_the_free_rings_for_the_options()
    {
        m_gui.Go(MenuEnums.menu_store_free_rings);
        m_gui.Escape();
        Assert.Equal(("options b c", 2), (Open, MenuStack.GetMenuStackCount()));
    }

    [Fact]
    public void A_button_opens_and_closes_an_overlay_over_any_page()
    {
        ShowHideOverlay button = Scenes.Find<ShowHideOverlay>()!;
        button.Show();
        m_gui.Step(10);
        Assert.Equal("main a b c", Open);
        button.Hide();
        m_gui.Step(10);
        Assert.Equal("main a b", Open);
    }

    [Theory]
    [InlineData(MenuEnums.menu_credits, false, 3, "credits")]
    [InlineData(MenuEnums.menu_credits, true, 2, "credits")]
    [InlineData(MenuEnums.menu_main, false, 1, "main a b")]
    [InlineData(MenuEnums.menu_debug, false, 1, "main a b")]
    public void A_page_is_stacked_once_and_a_missing_one_leads_back(MenuEnums target, bool replace, int stacked, string open)
    {
        m_gui.Go(MenuEnums.menu_options);
        m_gui.Go(target, replace);
        Assert.Equal((stacked, open), (MenuStack.GetMenuStackCount(), Open));
    }

    [Fact]
    public void The_last_page_cannot_be_closed_away()
    {
        m_gui.Go(MenuEnums.none);
        Assert.Equal("main a b", Open);
    }

    [Fact]
    public void A_run_that_starts_during_a_move_has_no_page_over_it()
    {
        MenuStack.MoveToPage(MenuEnums.menu_options, false);
        m_gui.Enter(GameState.Mode.Game);
        Assert.Equal(("", false), (Open, HasBackground));
    }

    [Fact]
    public void A_requested_page_is_opened_once_and_what_lay_above_it_goes()
    {
        m_gui.Enter(GameState.Mode.Game);
        RequestGameOver();
        m_gui.Go(MenuEnums.menu_credits);
        RequestGameOver();
        Assert.Equal("game_over", Open);
        m_gui.Enter(GameState.Mode.Game);
        m_gui.Enter(GameState.Mode.PauseMenu);
        Assert.Equal("pause", Open);

        void RequestGameOver()
        {
            MenuStack.RequestPageEnum = MenuEnums.menu_game_over;
            m_gui.Enter(GameState.Mode.PauseMenu);
        }
    }

    [Fact]
    public void The_count_down_waits_until_the_window_is_back()
    {
        m_gui.Enter(GameState.Mode.Game);
        MenuStack.RequestPageEnum = MenuEnums.menu_count_down;
        m_gui.Window.Happen(new WindowEvent.Paused(true));
        m_gui.Enter(GameState.Mode.PauseMenu);
        Assert.Equal("", Open);
        m_gui.Window.Happen(new WindowEvent.Paused(false));
        m_gui.Step(3);
        Assert.Equal("count_down", Open);
    }

    [Fact]
    public void One_Escape_closes_the_top_dialog_alone_and_the_dimmer_sinks_below_the_next()
    {
        Canvas first = DialogStack.ShowDialog("first")!.Need<Canvas>(), second = DialogStack.ShowDialog("second")!.Need<Canvas>();
        Canvas dimmer = DialogStack.Instance.backgroundCanvas;
        Assert.Equal((20, 21, 22), (first.Order, dimmer.Order, second.Order));
        m_gui.Events.Clear();
        m_gui.Escape();
        Assert.Equal(("main a b first", 19), (Open, dimmer.Order));
        m_gui.Escape();
        Assert.Equal(["CloseDialog second", "CloseDialog first", "OnDialogHidden"], m_gui.Events);
        Assert.False(dimmer.IsRunning);
    }
}
