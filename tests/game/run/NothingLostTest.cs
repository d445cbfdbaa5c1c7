using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

/// <summary>Where two flows meet, the player must not lose a life, a run or its rings.</summary>
public class NothingLostTest
{
    [Theory]
    [InlineData(-0.5f)]
    [InlineData(0f)]
    [InlineData(0.5f)]
    public void A_revive_at_a_wall_does_not_kill(float wallAhead)
    {
        var run = new HazardRun();
        RingStorage.TotalStarRings = 5;
        run.Game.Die();
        run.Range.Put("hazards/solid_wall", wallAhead);
        run.Game.Press("Revive");
        run.Pass(1);
        Assert.Equal((1, 0), (run.Game.Count("OnKestroResurrection"), run.Game.Count("OnKestroDeath")));
    }

    [Theory]
    [InlineData("Escape")]
    [InlineData("minimise")]
    public void A_death_that_is_playing_out_cannot_be_paused(string interruption)
    {
        BootedGame game = Dying();
        if (interruption == "Escape")
            game.Press(Key.Escape);
        else
            game.Happen(new WindowEvent.Paused(true));
        Assert.Equal(GameState.Mode.Game, GameState.GetMode());
        game.Happen(new WindowEvent.Paused(false));
        game.WaitFor(MenuEnums.menu_revive_continue);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Leaving_a_lost_run_keeps_its_rings_and_score(bool onRevivePage, bool byReset)
    {
        BootedGame game = Dying();
        if (onRevivePage)
            game.WaitFor(MenuEnums.menu_revive_continue);
        long score = ScoreTracker.CurrentScore;
        if (byReset)
            MenuTriggers.Instance.Trigger_QuitGame();
        game.Restart();
        Assert.Equal((7, 1), (RingStorage.TotalBankedRings, game.Count("OnGameFinished")));
        Assert.InRange(ScoreTracker.HighScore, Math.Max(score, 1), long.MaxValue);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_game_in_the_midst_of_a_run_keeps_its_rings_and_score_once(bool inPause)
    {
        var game = BootedGame.InRun();
        game.Pass(3);
        RingStorage.HeldRings = 7;
        RingStorage.BankRingsAndIncreaseMult();
        long score = ScoreTracker.CurrentScore;
        if (inPause)
        {
            game.Press(Key.Escape);
            game.WaitFor(MenuEnums.menu_pause);
        }
        game.Restart();
        Assert.Equal((7, 1), (RingStorage.TotalBankedRings, game.Count("OnGameFinished")));
        Assert.InRange(ScoreTracker.HighScore, Math.Max(score, 1), long.MaxValue);
    }

    [Fact]
    public void The_first_run_is_offered_again_in_the_menu_but_not_in_a_run()
    {
        var game = BootedGame.InRun();
        game.Press(Key.Escape);
        game.WaitFor(MenuEnums.menu_pause);
        Assert.False(OffersTutorial());
        MenuTriggers.Instance.Trigger_QuitMidGame();
        game.StepUntil(() => GameState.IsSettled);
        Assert.True(OffersTutorial());

        bool OffersTutorial()
        {
            MenuStack.MoveToPage(MenuEnums.menu_support, false);
            game.WaitFor(MenuEnums.menu_support);
            return Button("Tutorial") is not null;
        }
    }

    [Fact]
    public void Pauses_do_not_lengthen_the_opening()
    {
        var game = BootedGame.InRun();
        for (int pause = 0; pause < 2; pause++)
        {
            game.Pass(1.5);
            game.Press(Key.Escape);
            game.Press("Resume");
            game.WaitForRun();
        }
        game.StepUntil(() => game.Count("OnNewGameHudShown") == 1);
        Assert.Equal(5, GameState.TimeInGame, .1);
    }

    [Fact]
    public void A_run_waits_while_another_window_has_the_keyboard()
    {
        var game = BootedGame.InRun();
        for (int time = 0; time < 2; time++)
        {
            game.Happen(new WindowEvent.Focused(false));
            game.Pass(5);
            game.Happen(new WindowEvent.Focused(true));
            game.Pass(2.5);
            Assert.Equal((true, 0), (Shows(MenuEnums.menu_count_down), game.Count("OnGameResume")));
        }
        game.WaitForRun();
    }

    [Fact]
    public void Escape_after_Play_does_nothing_and_a_run_waits_for_an_open_dialog()
    {
        var game = BootedGame.InMenu();
        game.Pass(1);
        MenuTriggers.Instance.Trigger_StartGame();
        game.Press(Key.Escape);
        Assert.False(DialogStack.IsDialogShown);

        Dialog_QuitConfirmation.Display();
        game.Pass(5);
        Assert.Equal(GameState.Mode.Menu, GameState.GetMode());
        game.Press(Key.Escape);
        game.WaitForRun();
    }

    [Fact]
    public void The_screen_block_stops_keys_swipes_and_Escape()
    {
        var game = BootedGame.InMenu();
        game.Pass(1);
        Characters.Type courier = Carousel.FrontCharacter;
        ScreenBlockController.Instance.Block(true);
        game.Step();
        foreach (Key key in (Key[])[Key.D, Key.Right, Key.Enter, Key.Escape])
            game.Press(key);
        Swipe();
        Assert.Equal((courier, false, false), (Carousel.FrontCharacter, DialogStack.IsDialogShown, MenuTriggers.Instance.IsPreparing));

        ScreenBlockController.Instance.Block(false);
        Swipe();
        Assert.NotEqual(courier, Carousel.FrontCharacter);

        void Swipe()
        {
            foreach ((Touch.Phase phase, float x) in ((Touch.Phase, float)[])[(Touch.Phase.Began, 900), (Touch.Phase.Moved, 600), (Touch.Phase.Ended, 300)])
                game.Happen(new WindowEvent.Touched(new Touch { How = phase, Position = new Vector2(x, 1000) }));
            game.Step();
        }
    }

    /// <summary>In the death pose, with seven rings banked and a revive within reach.</summary>
    static BootedGame Dying()
    {
        var game = BootedGame.InRun();
        game.Pass(1);
        RingStorage.TotalStarRings = 5;
        RingStorage.HeldRings = 7;
        RingStorage.BankRingsAndIncreaseMult();
        EventDispatch.GenerateEvent("InstantDeath");
        game.StepUntil(() => game.Count("OnKestroDeath") == 1);
        return game;
    }
}
