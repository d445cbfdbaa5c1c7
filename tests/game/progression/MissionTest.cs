using static Farlane.Game.MissionTracker;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Tests;

public class MissionTest
{
    static ActiveMission First => GetActiveMission(0)!;

    [Fact]
    public void Nothing_counts_before_the_third_run()
    {
        var game = BootedGame.InRun();
        RunOn(game, metres: 900);
        MenuTriggers.Instance.Trigger_QuitMidGame();
        game.WaitFor(MenuEnums.menu_main);

        PlayerStats.SetStat(NumberOfRuns_Total, 2);
        StartRun(game);
        Assert.InRange(MissionUtils.GetMissionProgress(First), 0, .05f);
    }

    [Fact]
    public void The_pause_shows_the_way_on_from_a_level_that_is_not_celebrated_yet()
    {
        var game = BootedGame.InMenu();
        XpSystem.AwardXp(17, skipLevelUpSequence: false);
        StartRun(game);
        game.Press(Key.Escape);
        game.WaitFor(MenuEnums.menu_pause);
        var page = MissionUI_ProgressOverlay.GetInstance();
        Assert.Equal(("2", "3", "2/20"), (page.m_currentLevel, page.m_nextLevel, page.m_progressText));
    }

    [Fact]
    public void The_pause_shows_at_once_what_the_run_has_done()
    {
        BootedGame game = DailyPlayer.Begin();
        StartRun(game);
        RunOn(game, metres: 250);
        game.Press(Key.Escape);
        game.WaitFor(MenuEnums.menu_pause);
        Assert.InRange(Banner(0).m_progressionSliderValue, .5f, .55f);
    }

    [Theory]
    [InlineData(false, .5f)]
    [InlineData(true, .7f)]
    public void Lessons_that_are_asked_for_again_take_no_progress_and_give_none(bool areFinished, float progress)
    {
        BootedGame game = DailyPlayer.Begin();
        StartRun(game);
        RunOn(game, metres: 250);
        MenuTriggers.Instance.Trigger_QuitMidGame();
        game.StepUntil(() => GameState.IsSettled);
        Scenes.Find<MenuSupport>()!.Trigger_ResetTutorial();
        game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        RunOn(game, metres: 200);
        if (areFinished)
        {
            TutorialSystem.instance()!.deActivateTutorial(resetTrack: false);
            RunOn(game, metres: 100);
        }
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        game.Kill();
        StartRun(game);
        Assert.InRange(MissionUtils.GetMissionProgress(First), progress, progress + .05f);
    }

    [Fact]
    public void Only_rings_that_are_banked_on_the_road_count_as_banked()
    {
        BootedGame game = DailyPlayer.Begin();
        Deal(MissionType.Bank_Rings);
        RingStorage.TotalBankedRings = 5000;
        StartRun(game);
        RingStorage.HeldRings = 50;
        EventDispatch.GenerateEvent("OnRingBankRequest");
        GameState.RequestGameOver(bAllowRespawn: false);
        game.WaitFor(MenuEnums.menu_game_over);

        Assert.Equal(50, First.m_runTimeData.m_amountCurrent - First.m_runTimeData.m_amountStart);
    }

    [Theory]
    [InlineData(MissionType.ScoreWithoutJumping_Points)]
    [InlineData(MissionType.ScoreWithoutDroppingRings_Points)]
    [InlineData(MissionType.AvoidRings_Distance)]
    [InlineData(MissionType.RemainInSameLineInOneRun_Distance)]
    public void A_streak_from_before_the_mission_began_does_not_count(MissionType type)
    {
        BootedGame game = DailyPlayer.Begin();
        StartRun(game);
        ScoreTracker.Instance.AddToScore(100_000, ScoreTracker.ScoreNotify.None, fromBoss: false);
        PlayerStats.IncreaseDistance(PlayerStats.DistanceNames.DistanceRun_Total, 5000);
        game.Step(2);
        Deal(type);
        game.Step(2);

        Assert.InRange(MissionUtils.GetMissionProgress(First), 0, .05f);
    }

    [Fact]
    public void The_points_of_another_courier_never_count()
    {
        BootedGame game = DailyPlayer.Begin();
        Assign(First, Definitions.First(definition => definition.PicksCharacter));
        First.m_spec.m_requiredCharacter = Characters.Type.Pim;
        StartRun(game);
        ScoreTracker.Instance.AddToScore(100_000, ScoreTracker.ScoreNotify.None, fromBoss: false);
        game.Step(2);
        First.m_spec.m_requiredCharacter = Characters.Type.Kestro;
        game.Step(2);

        Assert.InRange(MissionUtils.GetMissionProgress(First), 0, .05f);
    }

    [Fact]
    public void A_mission_for_three_upgrades_is_done_with_the_last_one_that_is_left()
    {
        BootedGame game = DailyPlayer.Begin();
        foreach (PowerUps.Type kind in PowerUps.Upgradable)
            PowerUpsInventory.ModifyPowerUpLevel(kind, Characters.Type.Kestro, PowerUps.DefaultUpgradeSlots - 2);
        foreach (PowerUps.Type kind in PowerUps.Upgradable.Skip(1))
            PowerUpsInventory.ModifyPowerUpLevel(kind, Characters.Type.Kestro, 1);
        Assign(First, Definitions.Last(definition => definition.m_missionType == MissionType.UpgradeCharacter_Times));
        game.Step(2);
        Assert.Equal((3, false), (First.m_runTimeData.m_amountNeeded, First.IsCompleted));

        PowerUpsInventory.ModifyPowerUpLevel(PowerUps.Upgradable.First(), Characters.Type.Kestro, 1);
        game.Step(2);
        Assert.Equal((true, true), (First.IsCompleted, MenuMainMenu.Instance.m_missionRewardAvailable));
    }

    [Fact]
    public void A_mission_stands_in_capitals_but_for_the_courier_in_it()
    {
        DailyPlayer.Begin();
        Assign(First, Definitions.First(definition => definition.PicksCharacter));
        First.m_spec.m_requiredCharacter = Characters.Type.Pim;
        Assert.EndsWith(" POINTS AS Pim", GetMissionDescriptionText(First));
    }

    [Fact]
    public void What_is_done_of_a_mission_and_what_is_still_to_go_add_up()
    {
        DailyPlayer.Begin();
        Assign(First, Definitions.First(definition => definition is { m_missionType: MissionType.Collect_Rings, m_minAmountNeeded: 100 }));
        First.m_runTimeData.m_amountCurrent = First.m_runTimeData.m_amountStart + 53;
        MissionLine line = Scenes.Find("menu_revive_continue")!.Get<MissionLine>(Reach.AllChildren)!;
        line.FillWithRemaining(First);
        Assert.Contains("47 to go", line.Object.GetAll<Text>(Reach.AllChildren).ToArray().Select(text => text.Content));
    }

    [Fact]
    public void A_mission_of_one_run_starts_again_when_the_run_is_given_up()
    {
        BootedGame game = DailyPlayer.Begin();
        Assign(First, Definitions.First(definition => definition is { m_missionType: MissionType.Jump_Times, m_resetEachRun: true }));
        StartRun(game);
        PlayerStats.IncreaseStat(Jumps_Total, 15);
        game.Step(2);
        Assert.Equal(.75f, MissionUtils.GetMissionProgress(First));

        MenuTriggers.Instance.Trigger_QuitMidGame();
        game.StepUntil(() => !InGame());
        Assert.Equal(0, MissionUtils.GetMissionProgress(First));
    }

    [Fact]
    public void A_reward_is_paid_once_however_its_button_is_pressed()
    {
        BootedGame game = WithRewardWaiting();
        MissionUI_BannerContent banner = Banner(0);
        banner.StartSwap();
        banner.StartSwap();
        game.Open(MenuEnums.menu_main);
        game.Open(MenuEnums.menu_missions);
        banner.StartSwap();

        Assert.Equal((100, 5, 4), (RingStorage.TotalBankedRings, XpSystem.XpAmount, GetAssignedMissionCount()));
    }

    [Fact]
    public void A_kill_finds_a_mission_either_waiting_or_paid()
    {
        BootedGame game = WithRewardWaiting();
        var found = game.SettledAfterKills(Banner(0).StartSwap, () => (First.IsCompleted, RingStorage.TotalBankedRings, XpSystem.XpAmount));
        Assert.Equal([(true, 0, 0), (false, 100, 5)], found);
    }

    [Fact]
    public void A_level_is_paid_once_even_if_the_game_ends_before_its_dialog()
    {
        BootedGame game = DailyPlayer.Begin();
        var found = game.SettledAfterKills(ReachLevelFive, () => (XpSystem.GetCurrentLevel(), Shopping.Wallet));
        Assert.Equal([(1, (0, 0)), (5, (500 + 750 + 1000, 4))], found);

        void ReachLevelFive()
        {
            PropertyStore.SaveAfter(() => XpSystem.AwardXp(XpSystem.GetAbsoluteThresholdForLevel(5), false));
            game.StepUntil(() => DialogStack.ShowingDialog == "Level Up Dialog");
            game.CloseDialogs();
        }
    }

    [Fact]
    public void A_level_reached_on_the_missions_that_a_start_opens_is_celebrated_there()
    {
        BootedGame game = WithRewardWaiting();
        XpSystem.AwardXp(XpSystem.GetAbsoluteThresholdForLevel(2) - 1, skipLevelUpSequence: true);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        game.Kill();
        game.WaitFor(MenuEnums.menu_missions);
        Banner(0).StartSwap();
        game.StepUntil(() => DialogStack.ShowingDialog == "Level Up Dialog");
    }

    [Fact]
    public void Enter_after_a_run_takes_the_reward_and_leads_on_only_once_the_player_has_seen_that()
    {
        BootedGame game = WithRewardWaiting();
        game.Open(MenuEnums.menu_post_run_missions);
        game.Read(RunPages.Button("Next")!);
        game.Press(Key.Enter);
        game.Press(Key.Enter);
        game.Pass(.5);
        Assert.Equal((MenuEnums.menu_post_run_missions, 100, 5), (MenuStack.GetCurrentPageEnum(), RingStorage.TotalBankedRings, XpSystem.XpAmount));
        game.Press(Key.Enter);
        game.WaitFor(MenuEnums.menu_game_over);
    }

    [Fact]
    public void A_reward_keeps_its_place_when_another_is_taken_and_its_slot_cools_down()
    {
        BootedGame game = WithRewardWaiting();
        SetNumCompletedMissions(100);
        CompleteMission(GetActiveMission(1)!, purchased: false);
        game.Pass(2);
        Banner(0).StartSwap();
        game.StepUntil(() => Banner(0).m_cooldownActive);
        game.Pass(1);
        Assert.Equal(1, Banner(1).Object.Place);
    }

    [Fact]
    public void A_reward_that_was_left_behind_comes_before_the_next_results_but_not_again_when_it_is_left_there_too()
    {
        BootedGame game = WithRewardWaiting();
        StartRun(game);
        GameState.RequestGameOver(bAllowRespawn: false);
        game.WaitFor(MenuEnums.menu_post_run_missions);
        game.Pass(1);
        game.Press(Key.Escape);
        game.Press("Again");
        game.WaitForRun();
        GameState.RequestGameOver(bAllowRespawn: false);
        game.StepUntil(() => RunPages.Shows(MenuEnums.menu_game_over) || RunPages.Shows(MenuEnums.menu_post_run_missions));
        Assert.True(RunPages.Shows(MenuEnums.menu_game_over));
    }

    [Fact]
    public void The_missions_lead_on_to_the_results_of_a_run_and_back_once_these_have_been_seen()
    {
        BootedGame game = WithRewardWaiting();
        StartRun(game);
        GameState.RequestGameOver(bAllowRespawn: false);
        game.WaitFor(MenuEnums.menu_post_run_missions);
        game.Press("Next");
        game.Pass(2);
        Assert.Equal("NEXT", RunPages.Button("Next")!.Need<Text>(Reach.Children).Content);

        game.Press("Next");
        game.WaitFor(MenuEnums.menu_game_over);
        game.Open(MenuEnums.menu_post_run_missions);
        Assert.Equal("OK", RunPages.Button("Next")!.Need<Text>(Reach.Children).Content);
    }

    [Fact]
    public void One_video_skips_one_mission_and_pays_nothing()
    {
        BootedGame game = Viewer.Begin("ads.view skip");
        game.Open(MenuEnums.menu_missions);
        MissionSpec[] before = Specs();
        Banner(0).Trigger_SkipMission();
        game.Pass(8);
        Assert.Equal(before, Specs());

        game.Service("ads.view watch");
        Banner(1).Trigger_SkipMission();
        game.Pass(8);
        EventDispatch.GenerateEvent("OnEventAwarded", Shopping.Entry("Skip Mission"));
        Assert.Equal([true, false, true], before.Zip(Specs(), ReferenceEquals));
        Assert.Equal((1, 0, false), (GetNumCompletedMissions(), RingStorage.TotalBankedRings, SkipAvailable()));
    }

    [Fact]
    public void After_the_first_twelve_new_missions_come_twelve_hours_apart()
    {
        BootedGame game = DailyPlayer.Begin();
        SetNumCompletedMissions(12);
        CreateNewMission(GetActiveMission(0)!);
        CreateNewMission(GetActiveMission(1)!);
        foreach (int waiting in (int[])[2, 1, 0])
        {
            game.Step(2);
            Assert.Equal(waiting, CurrentActiveMission.Count(mission => mission.IsCoolingDown));
            game.SkipTime("13h");
        }
    }

    [Fact]
    public void A_mission_that_was_dealt_by_a_clock_a_year_ahead_does_not_wait_for_a_year()
    {
        BootedGame game = DailyPlayer.Begin();
        SetNumCompletedMissions(12);
        CreateNewMission(First);
        First.m_runTimeData.m_startTime = DCTime.GetCurrentTimeUtc().AddYears(1).ToBinary();
        game.Step(2);

        Assert.False(First.IsCoolingDown);
    }

    [Fact]
    public void Endless_missions_grow_and_never_stand_twice()
    {
        DailyPlayer.Begin();
        Assert.Equal(360, GetScaledInfiniteMissionTarget(100, 1000, level: 3, assignmentCount: 4, .05f, 5));
        DebugSetAllMissionsCompleted();
        for (int i = 0; i < 200; i++)
        {
            ActiveMission slot = GetActiveMission(Chance.Below(Slots))!;
            CreateNewMission(slot);
            Assert.InRange(slot.m_spec.m_amountNeeded, 1, slot.m_spec.m_sourceData!.m_maxAmountNeeded);
            Assert.Equal(Slots, Specs().DistinctBy(spec => spec.m_missionType).Count());
        }
    }

    [Fact]
    public void Completing_a_mission_on_the_road_and_telling_of_it_allocates_nothing()
    {
        BootedGame game = DailyPlayer.Begin();
        StartRun(game);
        new SceneObject("Range").Add<HazardRange>().LayRoad();
        game.Pass(7);

        // The first time, the bus looks its handlers up.
        PlayerStats.IncreaseStat(RingsCollected_Total, 1000);
        game.Pass(5);
        PlayerStats.IncreaseStat(Jumps_Total, 1000);
        Assert.Equal(0, game.BytesOf(frames: 60));
        Assert.Equal("JUMP 15 TIMES", RunPages.Says("Mission 3/Text"));
    }

    [Fact]
    public void A_completed_mission_that_a_run_did_not_come_to_tell_of_is_told_in_the_next()
    {
        BootedGame game = DailyPlayer.Begin();
        StartRun(game);
        PlayerStats.IncreaseStat(Jumps_Total, 1000);
        game.Step(2);
        game.DieForGood();
        game.Press("Again");
        game.WaitForRun();
        game.StepUntil(() => Scenes.Find("Mission 3/Text")?.Need<Text>().Content == "JUMP 15 TIMES");
    }

    static MissionSpec[] Specs() => [.. CurrentActiveMission.Select(mission => mission.m_spec)];

    static MissionUI_BannerContent Banner(int slot) => Scenes.FindAll<MissionUI_BannerContent>().Single(banner => banner.m_missionIndex == slot);

    static void Deal(MissionType type) => Assign(First, Definitions.First(definition => definition.m_missionType == type));

    static void StartRun(BootedGame game)
    {
        MenuTriggers.Instance.Trigger_StartGame();
        game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        game.Step(2);
    }

    static void RunOn(BootedGame game, float metres)
    {
        PlayerStats.IncreaseDistance(PlayerStats.DistanceNames.DistanceRun_Total, metres);
        game.Step(2);
    }

    static BootedGame WithRewardWaiting()
    {
        BootedGame game = DailyPlayer.Begin();
        CompleteMission(First, purchased: false);
        game.Open(MenuEnums.menu_missions);
        return game;
    }
}
