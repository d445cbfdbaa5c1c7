namespace Farlane.Tests;

/// <summary>The calendar and the puzzle.</summary>
public class DailyTest
{
    /// <summary>The default profile has taken today's reward; this uses up the day's puzzle and spin as well.</summary>
    [Fact]
    public void The_clock_of_the_device_begins_no_new_day()
    {
        BootedGame game = DailyPlayer.Begin();
        DailyPlayer.FindAllPieces();
        DCs.ChallengeRewarded = true;
        WheelOfFortuneSettings.Instance.UpdateLastFreeSpinTime();

        game.Service("network off");
        game.Clock.UtcNow += TimeSpan.FromHours(24);
        game.Restart();
        Assert.False(DCTimeValidation.TrustedTime);
        Assert.Equal((false, 0, false), Today());

        game.Service("network on");
        game.StepUntil(() => DCTimeValidation.TrustedTime, seconds: 120);
        Assert.Equal((true, 1, true), Today());
    }

    [Fact]
    public void A_day_that_was_used_up_by_a_clock_years_ahead_ends_at_the_next_midnight()
    {
        BootedGame game = DailyPlayer.Begin();
        game.SkipTime("169976h");
        DailyRewards.GiveReward();
        game.SkipTime("24h");
        Assert.Equal((true, 0, true), Today());
        DailyRewards.GiveReward();
        DailyPlayer.FindAllPieces();
        DCs.ChallengeRewarded = true;
        WheelOfFortuneSettings.Instance.UpdateLastFreeSpinTime();

        game.Service("clock.offset -170000h");
        game.Restart();
        game.StepUntil(() => DCTimeValidation.TrustedTime);
        game.Step();
        Assert.Equal((false, 0, false), Today());
        game.SkipTime("24h");
        Assert.Equal((true, 1, true), Today());
    }

    [Fact]
    public void A_clock_that_an_empty_battery_had_set_back_by_years_costs_no_day_in_a_row()
    {
        BootedGame game = DailyPlayer.Begin();
        DailyPlayer.FindAllPieces();
        DCs.ChallengeRewarded = true;
        WheelOfFortuneSettings.Instance.UpdateLastFreeSpinTime();
        game.Service("clock.offset -9000d");
        game.Restart();
        game.Pass(2);
        game.SkipTime("9001d");
        Assert.Equal((true, 1, true), Today());
    }

    /// <summary>Even with the game open, a clock that is put right shortly after midnight shows the evening once more.</summary>
    [Fact]
    public void A_clock_that_ran_ten_minutes_fast_over_midnight_costs_no_day_in_a_row_and_pays_none_twice()
    {
        BootedGame game = DailyPlayer.Begin();
        UseDayUp();
        game.SkipTime("725m");
        Assert.Equal((true, 1, true), Today());
        UseDayUp();
        foreach (string change in (string[])["-10m", "11m"])
        {
            game.SkipTime(change);
            game.Step();
            Assert.Equal((false, 1, false), Today());
        }
        game.SkipTime("24h");
        Assert.Equal((true, 2, true), Today());
    }

    [Theory]
    [InlineData("2d")]
    [InlineData("-2d")]
    public void A_change_of_the_devices_clock_during_the_game_costs_no_day_in_a_row(string change)
    {
        BootedGame game = DailyPlayer.Begin();
        UseDayUp();
        game.Service($"clock.device {change}");
        for (int frame = 0; frame < 60; frame++)
        {
            game.Step();
            Today();
        }
        game.SkipTime("24h");
        Assert.Equal((true, 1, true), Today());
    }

    [Theory]
    [InlineData("24h", true)]
    [InlineData("-48h", false)]
    public void A_first_reward_taken_without_the_server_counts_for_its_own_day_unless_that_lies_ahead(string change, bool isNextDay)
    {
        BootedGame game = DailyPlayer.Begin("network off");
        DailyRewards.ResetToFirstDay();
        DailyRewards.GiveReward();
        game.Service($"clock.offset {change}");
        game.Service("network on");
        game.StepUntil(() => DCTimeValidation.TrustedTime, seconds: 120);

        // The sign-in that follows would bring the old time back.
        game.StepUntil(() => Community.Instance.currentCloudSaveState == Community.CloudSaveState.Complete);
        Assert.Equal(isNextDay, DailyRewards.IsRewardDue());

        DailyRewards.GiveReward();
        Assert.False(DailyRewards.IsRewardDue());
        game.SkipTime("24h");
        Assert.True(DailyRewards.IsRewardDue());
    }

    [Fact]
    public void A_first_reward_that_was_not_claimed_on_the_first_day_stays_due()
    {
        BootedGame game = BootedGame.WithServices();
        DailyRewards.NextRewardIndex = 0;
        game.SkipTime("3d");
        Assert.True(DailyRewards.IsRewardDue());
    }

    /// <summary>Else who plays every other day would never get one again.</summary>
    [Fact]
    public void After_a_missed_day_the_week_begins_anew_with_a_reward()
    {
        BootedGame game = DailyPlayer.Begin();
        for (int visit = 0; visit < 2; visit++)
        {
            DailyRewards.NextRewardIndex = 4;
            game.SkipTime("48h");
            Assert.True(DailyRewards.IsRewardDue());
            game.Open(MenuEnums.menu_daily_rewards);
            game.Press("Claim");
            Assert.Equal((1, false), (DailyRewards.NextRewardIndex, DailyRewards.IsRewardDue()));
            game.Open(MenuEnums.menu_main);
        }
    }

    [Fact]
    public void On_the_way_home_a_finished_mission_waits_behind_the_reward_of_the_day()
    {
        BootedGame game = DailyPlayer.Begin();
        game.SkipTime("24h");
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        MissionTracker.CompleteMission(MissionTracker.CurrentActiveMission[0], purchased: false);
        GameState.RequestGameOver(bAllowRespawn: false);
        MenuTriggers.Instance.Trigger_TrackReset();
        game.StepUntil(() => game.Count("GameOverTrackReset") == 1 && TrackGenerator.Instance.IsGenerated);
        MenuTriggers.Instance.Trigger_GoHome();

        game.WaitFor(MenuEnums.menu_daily_rewards);
        game.Press("Claim");
        game.CloseDialogs();
        game.Press("Next");
        game.WaitFor(MenuEnums.menu_missions);
        game.Press("Back");
        game.WaitFor(MenuEnums.menu_main);
    }

    [Fact]
    public void A_reward_that_is_on_the_screen_outlasts_midnight()
    {
        BootedGame game = DailyPlayer.Begin();
        DailyRewards.NextRewardIndex = 4;
        game.SkipTime("24h");
        game.Open(MenuEnums.menu_daily_rewards);
        game.SkipTime("24h");
        game.Step(2);
        game.Press("Claim");
        Assert.Equal((5, false), (DailyRewards.NextRewardIndex, DailyRewards.IsRewardDue()));
    }

    [Fact]
    public void The_second_week_gives_star_rings_in_place_of_its_courier()
    {
        BootedGame game = DailyPlayer.Begin();
        for (int day = 2; day <= 14; day++)
        {
            game.SkipTime("24h");
            DailyRewards.GiveReward();
            DailyRewards.GiveReward();
        }

        Assert.True(CharacterState.CharacterUnlocked(Characters.Type.Frolla_NewYear));
        Assert.Equal((500 + 2 * 1500, 2 * (3 + 5) + 10), Shopping.Wallet);
        Assert.Equal((0, 2), (DailyRewards.NextRewardIndex, DailyRewards.HasCompletedOneCycle));
    }

    [Fact]
    public void A_kill_finds_the_days_reward_either_due_or_paid()
    {
        BootedGame game = DailyPlayer.Begin();
        DailyRewards.NextRewardIndex = 0;
        var found = game.SettledAfterKills(DailyRewards.GiveReward, () => (DailyRewards.IsRewardDue(), RingStorage.TotalBankedRings));
        Assert.Equal([(true, 0), (false, 500)], found);
    }

    [Fact]
    public void The_doubled_reward_is_saved_as_soon_as_its_video_is_rewarded_and_comes_once()
    {
        BootedGame game = DailyPlayer.Begin();
        DailyRewards.NextRewardIndex = 0;
        DailyRewards.GiveReward();
        StoreContent.StoreEntry video = Shopping.Entry(DialogContent_PlayerReward.DoublingVideo);
        EventDispatch.GenerateEvent("OnEventAwarded", video);
        EventDispatch.GenerateEvent("OnEventAwarded", video);
        game.Kill();

        Assert.Equal(2 * 500, RingStorage.TotalBankedRings);
    }

    [Theory]
    [InlineData(true, "24h", 1)]
    [InlineData(true, "48h", 0)]
    [InlineData(false, "24h", 0)]
    public void The_streak_goes_on_only_from_a_finished_puzzle_to_the_next_day(bool isFinished, string absence, int day)
    {
        BootedGame game = DailyPlayer.Begin();
        DCs.CollectPiece(0);
        if (isFinished)
            DailyPlayer.FindAllPieces();
        DCs.ChallengeRewarded = isFinished;
        game.SkipTime(absence);

        Assert.Equal((day, DCs.NumberOfPeices), (DCs.GetCurrentDayNumber(), DCs.GetNumPiecesRemaining()));
    }

    [Theory]
    [InlineData(3, 4, 0)]
    [InlineData(4, 0, 500)]
    public void A_run_that_is_given_up_loses_its_pieces_but_not_a_finished_puzzle(int pieces, int remaining, int rings)
    {
        var game = BootedGame.InRun();
        for (int piece = 0; piece < pieces; piece++)
            DCs.CollectPiece(piece);
        MenuTriggers.Instance.Trigger_QuitMidGame();
        game.WaitFor(MenuEnums.menu_main);
        game.Pass(3);
        game.Kill();

        Assert.Equal((remaining, rings), (DCs.GetNumPiecesRemaining(), RingStorage.TotalBankedRings));
    }

    [Fact]
    public void A_piece_that_was_found_outlasts_a_kill_in_mid_run()
    {
        var game = BootedGame.InRun();
        DCs.CollectPiece(2);
        game.Kill();

        Assert.Equal([false, false, true, false], DCs.GetPieces());
    }

    [Fact]
    public void A_finished_puzzle_is_paid_once_wherever_the_game_ends()
    {
        BootedGame game = DailyPlayer.Begin();
        DailyPlayer.FindAllPieces();
        var found = game.SettledAfterKills(LeaveAndComeBack, () => RingStorage.TotalBankedRings);
        Assert.Equal([500], found);

        void LeaveAndComeBack()
        {
            game.Open(MenuEnums.menu_daily_challenge);
            game.Open(MenuEnums.menu_options);
            game.Open(MenuEnums.menu_daily_challenge);
            game.Pass(3);
        }
    }

    [Fact]
    public void Taking_a_piece_and_showing_the_puzzle_allocates_nothing()
    {
        var game = BootedGame.InRun();
        new SceneObject("Range").Add<HazardRange>().LayRoad();
        game.Pass(7);

        // The first time, the bus looks its handlers up.
        for (int piece = 0; piece < DCs.NumberOfPeices - 1; piece++)
        {
            PutPieceAhead(piece);
            game.Pass(4);
        }
        PutPieceAhead(DCs.NumberOfPeices - 1);

        // The save that each piece asks for waits until this is over.
        PropertyStore.SaveAfter(() => Assert.Equal(0, game.BytesOf(frames: 240)));
        Assert.True(DCs.IsPrizeOwed);

        static void PutPieceAhead(int number)
        {
            Track road = TrackGenerator.Instance;
            float distance = Kestro.Tracker!.TrackPosition + 50;
            TrackSegment segment = road.GetSegmentAt(distance)!;
            Spline lane = segment.GetSpline(Track.Lane.Left);
            LightweightTransform point = lane.GetTransform(distance - segment.TrackPosition);
            DCs.SetSpawnedPiece(Scenes.Find<PowerupGenerator>()!.GenerateDCPiece(number, point, road, lane)!);
        }
    }

    [Fact]
    public void Every_prize_of_the_fifth_day_can_be_shown()
    {
        DailyPlayer.Begin();
        Prize[] prizes = [.. Enumerable.Range(0, 300).Select(_ => DCRewards.GetFinalDayReward()).Distinct()];

        Assert.Equal(5, prizes.Length);
        Assert.Equal(Characters.Type.Quennet_Cardboard, prizes.Single(prize => prize.IsCourier).Entry.m_character);
    }

    [Fact]
    public void A_cohort_gets_its_gift_once()
    {
        BootedGame game = DailyPlayer.Begin();
        game.Service($"flag rewardCohorts/rewardCohort_0 {ABTesting.Cohort}");
        game.Service("flag cohortRewardItemList/rewardItemCohort_0 no_such_entry");
        game.Service("flag cohortRewardItemList/rewardItemCohort_1 playerreward_vkr_10");
        foreach (string? dialog in (string?[])["Cohort Reward Dialog", null])
        {
            game.Restart();
            game.Pass(1);
            Assert.Equal((dialog, 10), (DialogStack.ShowingDialog, RingStorage.TotalStarRings));
        }
    }

    [Fact]
    public void The_first_place_pays_its_star_ring_once()
    {
        BootedGame game = DailyPlayer.Begin();
        StarRingsRewards.Reward(StarRingsRewards.Reason.FirstLeaderboard);
        StarRingsRewards.Reward(StarRingsRewards.Reason.FirstLeaderboard);
        game.Pass(.5);

        Assert.Equal(("Star Ring Reward", 1), (DialogStack.ShowingDialog, RingStorage.TotalStarRings));
    }

    static void UseDayUp()
    {
        DailyRewards.GiveReward();
        DailyPlayer.FindAllPieces();
        DCs.ChallengeRewarded = true;
        WheelOfFortuneSettings.Instance.UpdateLastFreeSpinTime();
    }

    static (bool IsRewardDue, int PuzzleDay, bool HasSpin) Today()
    {
        WheelOfFortuneSettings.Instance.GetSecondsRemaining();
        return (DailyRewards.IsRewardDue(), DCs.GetCurrentDayNumber(), WheelOfFortuneSettings.Instance.HasFreeSpin);
    }
}
