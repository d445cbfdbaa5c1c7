namespace Farlane.Tests;

public class WheelTest
{
    static WheelOfFortuneRewards Rewards => WheelOfFortuneRewards.Instance;
    static WheelOfFortuneDisplay Wheel => Scenes.FindAll<WheelOfFortuneDisplay>().Single();

    [Fact]
    public void The_jackpot_comes_at_its_chance_and_the_others_equally_often()
    {
        const int Draws = 100_000;
        DailyPlayer.Begin();
        Rewards.FillWheel();
        int[] wins = new int[WheelOfFortuneRewards.Segments];
        for (int i = 0; i < Draws; i++)
            wins[Rewards.PickWinningPrize()]++;

        Assert.Equal(Rewards.JackpotWinChance, 100.0 * wins[0] / Draws, tolerance: .15);
        Assert.All(wins[1..], count => Assert.Equal((Draws - wins[0]) / 7.0, count, tolerance: 300));
    }

    [Theory]
    [InlineData("0,0,0,100,0,0,0,0", "2,8,8,50,8,8,8,8")]
    [InlineData("6,0,0,94,0,0,0,0", "4,8,8,48,8,8,8,8")]
    public void The_winner_shares_out_half_of_its_weighting(string before, string after)
    {
        DailyPlayer.Begin();
        do
            Rewards.LoadPrizeWeightings(before);
        while (Rewards.PickWinningPrize() != 3);

        Assert.Equal(after, Rewards.SavePrizeWeightingsAsString());
    }

    [Fact]
    public void The_wheel_stays_the_same_all_day_and_offers_only_couriers_who_are_missing()
    {
        DailyPlayer.Begin();
        Prize[] wheel = Rewards.FillWheel();
        Assert.Equal(wheel, Rewards.FillWheel());
        Assert.Distinct(wheel);

        for (Prize jackpot = wheel[0]; jackpot.IsCourier; jackpot = Rewards.ReplaceJackpot())
        {
            Assert.False(CharacterState.CharacterUnlocked(jackpot.Entry.m_character));
            CharacterState.UnlockCharacter(jackpot.Entry.m_character);
        }
        Assert.DoesNotContain(Rewards.GetAllOtherJackpotPrizes(), prize => prize.IsCourier);
    }

    [Fact]
    public void Each_spin_is_charged_once_and_pays_the_segment_under_the_pointer_within_five_seconds()
    {
        const int Spins = 40;
        BootedGame game = DailyPlayer.Begin();
        game.Clock.Step = .05;
        game.Open(MenuEnums.menu_wheel_of_fortune);
        for (int spin = 0; spin < Spins; spin++)
        {
            RingStorage.TotalStarRings = 10;
            Wheel.Trigger_PressPaidSpinButton();
            Wheel.Trigger_PressPaidSpinButton();
            Wheel.Trigger_PressFreeSpinButton();
            game.Press(Key.Escape);
            Assert.Equal(8, RingStorage.TotalStarRings);

            game.StepUntil(() => DialogStack.IsDialogShown, seconds: 4.9);
            Assert.Equal(Wheel.SegmentUnderPointer.Prize.Entry.m_identifier, PropertyStore.ActiveProperties.GetString("WOFLastPrizeWon"));
            game.CloseDialogs();
            game.StepUntil(() => Wheel.CanLeave);
        }
        Assert.Equal(Spins, game.Count("OnPlayerRewarded"));
    }

    [Fact]
    public void Whoever_presses_on_where_the_free_spin_stood_pays_for_no_other()
    {
        BootedGame game = DailyPlayer.Begin();
        game.Open(MenuEnums.menu_wheel_of_fortune);
        game.Pass(1);
        Area free = RunPages.Button("Free spin")!.Need<RectTransform>().OnScreen;
        game.Press("Free spin");
        game.StepUntil(() => DialogStack.IsDialogShown);
        game.CloseDialogs();
        game.StepUntil(() => Wheel.CanLeave);
        game.Pass(1);

        Assert.True(RunPages.Button("Paid spin")!.Need<RectTransform>().OnScreen.Low.Y > free.High.Y);
    }

    [Fact]
    public void A_spin_that_was_charged_is_paid_once_wherever_the_game_ends()
    {
        BootedGame game = DailyPlayer.Begin();
        RingStorage.TotalStarRings = 10;
        game.Open(MenuEnums.menu_wheel_of_fortune);
        var found = game.SettledAfterKills(Spin, Look);
        Assert.Equal([(0, 0), (1, 1)], found);

        void Spin()
        {
            Wheel.Trigger_PressPaidSpinButton();
            game.StepUntil(() => DialogStack.IsDialogShown);
        }

        static (int Spins, int Prizes) Look()
        {
            WheelofFortuneAnalytics counters = WheelofFortuneAnalytics.Instance;
            return (counters.TotalSpins,
                counters[WheelofFortuneAnalytics.Counter.NormalPrizesWonTotal] + counters[WheelofFortuneAnalytics.Counter.JackpotPrizesWonTotal]);
        }
    }

    [Fact]
    public void A_spin_earned_with_a_video_outlasts_a_restart_and_midnight()
    {
        BootedGame game = DailyPlayer.Begin();
        WheelOfFortuneSettings.Instance.UpdateLastFreeSpinTime();
        EventDispatch.GenerateEvent("OnEventAwarded", StoreContent.GetStoreEntry(WheelOfFortuneSettings.VideoEntry));
        game.Kill();
        game.SkipTime("24h");
        game.Open(MenuEnums.menu_wheel_of_fortune);
        for (int spin = 0; spin < 3; spin++)
        {
            Assert.Equal(spin < 2, Wheel.m_timeRemaining == "");
            Wheel.Trigger_PressFreeSpinButton();
            game.Pass(5);
            game.CloseDialogs();
            game.StepUntil(() => Wheel.CanLeave);
        }

        // The new day has its own spins for videos.
        Assert.Equal((2, 0), (game.Count("OnPlayerRewarded"), WheelOfFortuneSettings.Instance.countFreeSpin));
    }

    [Fact]
    public void A_spin_whose_payment_ends_after_the_player_has_left_waits_for_him()
    {
        BootedGame game = DailyPlayer.Begin().WhenIdle();
        WheelOfFortuneSettings.Instance.UpdateLastFreeSpinTime();
        game.Open(MenuEnums.menu_wheel_of_fortune);
        Wheel.Trigger_PressPaidSpinButton();
        game.Pass(1);
        game.Tap("Buttons", "Buy");
        game.Open(MenuEnums.menu_options);
        game.WhenIdle();
        Shopping.CloseDialogs();
        game.Kill();
        game.Open(MenuEnums.menu_wheel_of_fortune);
        Wheel.Trigger_PressFreeSpinButton();
        game.StepUntil(() => DialogStack.IsDialogShown);

        Assert.Equal("Daily Spin Dialog", DialogStack.ShowingDialog);
    }
}
