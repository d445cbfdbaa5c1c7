using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

public class PausePagesTest
{
    [Fact]
    public void A_paused_run_goes_on_three_real_seconds_after_resume_whatever_the_back_key_says()
    {
        var game = BootedGame.InRun();
        game.Pass(.2);
        game.Press(Key.Escape);
        float distance = Kestro.Tracker!.DistanceTravelled;
        game.Press("Resume");
        game.Pass(1);
        game.Press(Key.Escape);
        game.Pass(1.9);
        Assert.True(Shows(MenuEnums.menu_count_down));
        Assert.Equal(distance, Kestro.Tracker.DistanceTravelled);

        game.Pass(.2);
        Assert.Equal((GameState.Mode.Game, 1), (GameState.GetMode(), game.Count("OnGameResume")));
    }

    [Theory]
    [InlineData(2.5, 4, Track.Lane.Left)]
    [InlineData(2.5, 2.8, Track.Lane.Middle)]
    [InlineData(-.5, 4, Track.Lane.Middle)]
    public void A_key_that_comes_down_in_the_count_down_and_is_still_held_at_its_end_makes_one_move(double down, double up, Track.Lane lane)
    {
        var game = BootedGame.InRun();
        game.StepUntil(() => game.Count("OnNewGameHudShown") > 0);
        game.Pass(.5);
        game.Press(Key.Escape);
        game.Pass(1);
        if (down < 0)
            game.Happen(new WindowEvent.KeyDown(Key.Left));
        game.Press("Resume");
        if (down > 0)
        {
            game.Pass(down);
            game.Happen(new WindowEvent.KeyDown(Key.Left));
        }
        game.Pass(up - Math.Max(down, 0));
        game.Happen(new WindowEvent.KeyUp(Key.Left));
        game.Pass(.5);
        Assert.Equal((GameState.Mode.Game, lane), (GameState.GetMode(), Kestro.Tracker!.getLane()));
    }

    [Fact]
    public void A_minimised_window_holds_the_run_and_every_return_counts_from_three()
    {
        var game = BootedGame.InRun();
        for (int time = 0; time < 2; time++)
        {
            game.Happen(new WindowEvent.Paused(true));
            game.Pass(4);
            game.Happen(new WindowEvent.Paused(false));
            game.Pass(2.5);
            Assert.True(Shows(MenuEnums.menu_count_down));
        }
        game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game, seconds: 1.5);
    }

    [Fact]
    public void No_run_goes_on_under_a_dialog_that_opens_during_the_count_down()
    {
        var game = BootedGame.InRun();
        game.Press(Key.Escape);
        game.Press("Resume");
        game.Pass(2.5);
        DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.UnableToProcessPayment);
        game.Pass(3);
        Assert.True(Shows(MenuEnums.menu_count_down));

        DialogStack.HideDialog();
        game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game, seconds: 1);
    }

    [Theory]
    [InlineData(0, 0, "PAUSE_HOME_INFO")]
    [InlineData(1, 0, "PAUSE_HOME_INFO_PIECES")]
    [InlineData(4, 4, "PAUSE_HOME_INFO")]
    public void Home_warns_of_the_puzzle_pieces_that_it_takes_back(int found, int kept, string warning)
    {
        var game = BootedGame.InRun();
        for (int piece = 0; piece < found; piece++)
            DCs.CollectPiece(piece);
        game.Press(Key.Escape);
        game.WaitFor(MenuEnums.menu_pause);
        Assert.Equal(warning, CostOfHome());

        game.Press("Home");
        game.WaitFor(MenuEnums.menu_main);
        Assert.Equal(kept, DCs.GetPieces().Count(isFound => isFound));
    }

    [Fact]
    public void Home_warns_of_a_new_record_that_it_takes_back()
    {
        var game = BootedGame.InRun();
        game.Pass(1);
        game.DieForGood();
        game.StepUntil(() => Button("Again") is not null);
        game.Press("Again");
        game.WaitForRun();
        long record = ScoreTracker.HighScore;
        ScoreTracker.Instance.AddToScore(5000, ScoreTracker.ScoreNotify.None, fromBoss: false);
        game.Press(Key.Escape);
        game.WaitFor(MenuEnums.menu_pause);
        Assert.Equal("PAUSE_HOME_INFO_RECORD", CostOfHome());

        game.Press("Home");
        game.WaitFor(MenuEnums.menu_main);
        Assert.Equal(record, ScoreTracker.HighScore);
    }

    [Fact]
    public void The_store_that_a_pause_closes_is_open_again_at_the_results()
    {
        var game = BootedGame.InRun();
        game.Press(Key.Escape);
        game.WaitFor(MenuEnums.menu_pause);
        Assert.False(TopRingBarOverlay.Instance.LeadsToStore);

        game.Press("Resume");
        game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game, seconds: 4);
        game.DieForGood();
        Assert.True(TopRingBarOverlay.Instance.LeadsToStore);
    }

    static string CostOfHome()
        => MissionUI_ProgressOverlay.GetInstance().Object.GetAll<Text>(Reach.AllChildren).ToArray()
            .Single(text => text.Object.Name == "What Home costs").Id;
}
