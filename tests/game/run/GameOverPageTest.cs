using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

public class GameOverPageTest
{
    [Theory]
    [InlineData(1500, 0, 1000, .5f, 0, false)]
    [InlineData(1500, 0, 1000, .7f, 0, true)]
    [InlineData(1500, 0, 2000, 1, 0, false)]
    [InlineData(1500, 0, 1500, 1, 0, true)]
    [InlineData(1500, 0, 0, 1, 0, false)]
    [InlineData(1000, 400, 0, .75f, 150, false)]
    [InlineData(9_000_000_001, 4_500_000_001, 9_000_000_000, 1.2f, 4_500_000_001, true)]
    public void The_count_reaches_bonus_and_best_where_they_lie(long score, long bonus, long best, float share, long shownBonus, bool isBest)
    {
        var count = new ScoreCountUp(score, bonus, best);
        count.Advance(share);
        Assert.Equal((shownBonus, isBest), (count.ShownBonus, count.HasReachedBest));
    }

    [Fact]
    public void Only_a_run_that_beats_an_earlier_one_is_celebrated()
    {
        var game = BootedGame.InRun();
        foreach ((double seconds, int celebrations) in ((double, int)[])[(1, 0), (2, 1), (.5, 1)])
        {
            game.Pass(seconds);
            game.DieForGood();
            game.StepUntil(() => Button("Again") is not null);
            Assert.Equal(celebrations, game.Count("HighScoreAchieved"));
            Assert.Equal(LanguageUtils.FormatNumber(ScoreTracker.CurrentScore), Says("Result/Score"));
            game.Press("Again");
            game.WaitForRun();
        }
    }

    [Theory]
    [InlineData(.1)]
    [InlineData(.7)]
    [InlineData(3)]
    public void Results_that_are_left_for_the_options_come_back_whole_and_lead_on(double after)
    {
        var game = BootedGame.InRun();
        game.Pass(1);
        game.Die();
        game.Pass(after);
        game.Press("Options");
        game.Pass(1);
        game.Press(Key.Escape);
        game.Pass(.2);
        Assert.Equal(LanguageUtils.FormatNumber(ScoreTracker.CurrentScore), Says("Result/Score"));
        Assert.NotEqual("0", Says("Result/Score"));

        game.Press("Again");
        game.WaitForRun();
        Assert.Equal(1, game.Count("OnGameFinished"));
    }

    [Fact]
    public void Escape_closes_the_level_s_explanation_before_it_leaves_the_results()
    {
        var game = BootedGame.InRun();
        game.DieForGood();
        game.StepUntil(() => Button("Again") is not null);
        game.Pass(1);
        TopRingBarOverlay.Instance.Trigger_ShowTooltip();
        game.Press(Key.Escape);
        game.Pass(.5);
        Assert.Equal((false, true), (TopRingBarOverlay.IsTooltipOpen, Shows(MenuEnums.menu_game_over)));
        game.Press(Key.Escape);
        game.WaitFor(MenuEnums.menu_main);
    }

    [Fact]
    public void Results_speak_the_language_that_was_chosen_from_them()
    {
        var game = BootedGame.InRun();
        ScoreTracker.Instance.AddToScore(123_456, ScoreTracker.ScoreNotify.None, fromBoss: false);
        RingStorage.HeldRings = 1234;
        RingStorage.BankRingsAndIncreaseMult();
        game.DieForGood();
        game.Pass(1);
        game.Press("Options");
        game.Pass(1);
        QVLanguage.State.ForceCurrentLanguage(QVLanguageState.Language.German);
        game.Press(Key.Escape);
        game.Pass(.2);
        Assert.Equal((LanguageUtils.FormatNumber(ScoreTracker.CurrentScore), "+1.234"), (Says("Result/Score"), Says("Rings/Value")));
    }

    [Fact]
    public void Boosters_in_stock_stay_chosen_and_doubled_rings_count_up()
    {
        var game = BootedGame.InRun();
        CountedRun.Give(PowerUps.Type.Booster_SpringBonus, 1);
        Boosters.SetSelectedBoosterSlot(0, PowerUps.Type.Booster_GoldenEnemy);
        Boosters.SetSelectedBoosterSlot(1, PowerUps.Type.Booster_SpringBonus);
        RingStorage.HeldRings = 12;
        RingStorage.BankRingsAndIncreaseMult();
        game.DieForGood();
        game.StepUntil(() => Button("Again") is not null);
        Assert.Equal(("1/3", "+12", null), (Says("Badge/Count"), Says("Rings/Value"), Button("Double rings")));

        EventDispatch.GenerateEvent("UpdateAdDoubleRings");
        game.Pass(1);
        Assert.Equal("+24", Says("Rings/Value"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Doubled_rings_do_not_count_on_over_another_page(bool comeLate)
    {
        var game = BootedGame.InRun();
        RingStorage.HeldRings = 300;
        RingStorage.BankRingsAndIncreaseMult();
        game.DieForGood();
        game.StepUntil(() => Button("Again") is not null);
        if (comeLate)
            game.Press("Options");
        EventDispatch.GenerateEvent("UpdateAdDoubleRings");
        game.Pass(.5);
        if (!comeLate)
            game.Press("Options");
        game.Pass(1);
        game.Press(Key.Escape);
        game.Pass(.2);
        Assert.Equal("+600", Says("Rings/Value"));
    }

    [Fact]
    public void Ten_runs_in_a_row_pay_exactly_and_leave_nothing_behind()
    {
        var game = BootedGame.InRun();
        game.Service("flag starter_pack/enabled false");
        FeatureState.Restart();
        RingStorage.TotalStarRings = 100;
        var memory = new List<long>();
        int paid = 0;
        for (int run = 1; run <= 10; run++)
        {
            Assert.Equal((0, 0), (RingStorage.RunBankedRings, PlayerStats.GetStat(PlayerStats.StatNames.RevivesUsed_Run)));
            Assert.InRange(ScoreTracker.CurrentScore, 0, 20);
            game.Pass(.5);
            RingStorage.HeldRings = run;
            RingStorage.BankRingsAndIncreaseMult();
            paid += run;
            game.Die();
            game.Press("Revive");
            game.Die();
            game.Press("End run");
            game.WaitFor(MenuEnums.menu_game_over);
            Assert.Equal(($"+{run}", paid, 100 - run), (Says("Rings/Value"), RingStorage.TotalBankedRings, RingStorage.TotalStarRings));
            if (run % 3 == 0)
                game.GoHome();
            game.Press(run % 3 == 0 ? "Play" : "Again");
            game.WaitForRun();
            game.Events.Clear();
            memory.Add(GC.GetTotalMemory(forceFullCollection: true));
        }

        // The first runs still fill pools with kinds of things that no earlier track had.
        Assert.InRange(memory[^1] - memory[4], long.MinValue, 3_000_000);
    }
}
