using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

public class EscapeInARowTest
{
    [Theory]
    [InlineData(MenuEnums.menu_pause)]
    [InlineData(MenuEnums.menu_revive_continue)]
    [InlineData(MenuEnums.menu_daily_challenge)]
    [InlineData(MenuEnums.menu_post_run_missions)]
    [InlineData(MenuEnums.menu_game_over)]
    public void Escape_in_a_row_decides_nothing_about_a_run_but_one_stroke_after_a_rest_does(MenuEnums page)
    {
        BootedGame game = OnTheWayTo(page);
        for (int stroke = 0; stroke < 9; stroke++)
        {
            game.Pass(.3);
            game.Press(Key.Escape);
        }
        Assert.True(Shows(page));

        game.Pass(.6);
        game.Press(Key.Escape);
        game.StepUntil(() => !Shows(page), seconds: 1);
    }

    [Theory]
    [InlineData(.05)]
    [InlineData(.25)]
    public void Escape_struck_twice_a_second_is_heard_however_long_the_key_is_down(double held)
    {
        BootedGame game = OnTheWayTo(MenuEnums.menu_pause);
        game.StepUntil(() => Shows(MenuEnums.menu_pause));
        for (int stroke = 0; stroke < 3; stroke++)
        {
            game.Happen(new WindowEvent.KeyDown(Key.Escape));
            game.Pass(held);
            game.Happen(new WindowEvent.KeyUp(Key.Escape));
            game.Pass(.48 - held);
        }
        Assert.False(Shows(MenuEnums.menu_pause));
    }

    [Fact]
    public void Whoever_strikes_Escape_on_and_on_is_heard_in_the_end()
    {
        BootedGame game = OnTheWayTo(MenuEnums.menu_pause);
        for (int stroke = 0; stroke < 15 && Shows(MenuEnums.menu_pause); stroke++)
        {
            game.Pass(.3);
            game.Press(Key.Escape);
        }
        game.StepUntil(() => !Shows(MenuEnums.menu_pause), seconds: 1);
    }

    /// <summary>In a run that has just been paused or lost.</summary>
    static BootedGame OnTheWayTo(MenuEnums page)
    {
        BootedGame game = DailyPlayer.Begin();
        if (page == MenuEnums.menu_post_run_missions)
            MissionTracker.CompleteMission(MissionTracker.GetActiveMission(0)!, purchased: false);
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        if (page == MenuEnums.menu_pause)
        {
            game.Press(Key.Escape);
            return game;
        }
        if (page == MenuEnums.menu_daily_challenge)
            DailyPlayer.FindAllPieces();
        GameState.RequestGameOver(bAllowRespawn: page is MenuEnums.menu_revive_continue or MenuEnums.menu_daily_challenge);
        if (page == MenuEnums.menu_daily_challenge)
            game.Press("End run");
        return game;
    }
}
