using System.Text;
using System.Text.Json;
using static Farlane.Game.Community.CloudSaveState;

namespace Farlane.Tests;

/// <summary>The cloud's copy against the local one. tests/scripts/two-devices.txt plays the usual way through the dialogs.</summary>
public class CloudSaveTest
{
    static readonly PowerUps.Type[] s_soldPowerUps =
    [
        .. PowerUps.Stocked.Except([PowerUps.Type.Respawn, PowerUps.Type.RollBoost, PowerUps.Type.IncreasedAttackRange]),
    ];

    /// <summary>Written once and read from the save, by their names.</summary>
    static readonly (string Name, string Value)[] s_answers =
    [
        ("BoostersHandHoldingDone", "True"),
        ("TrackTutorialShown", "1"),
        ("AGE_GATE_USER_AGE", "30"),
        ("AGE_GATE_USER_GENDER", "1"),
        ("WheelOfFortuneLastSpinDate", "1767571200000"),
    ];

    static Dialog_CloudConflict Conflict => Scenes.Find("Cloud conflict")!.Need<Dialog_CloudConflict>();

    [Theory]
    [InlineData("busy")]
    [InlineData("{}")]
    [InlineData("""{"MainValue":[null]}""")]
    [InlineData("""{"MainValue":[{"m_name":"Star Rings Total"}]}""")]
    public void A_text_that_is_no_record_changes_nothing_even_after_a_change_of_account(string garbage)
    {
        BootedGame game = Synchronised();
        Upload(game, garbage);
        SetStarRings(7);
        game.Service("account G-2002 Other");
        Restart(game);
        game.Service("account G-1001 Courier");
        game.Restart();
        game.StepUntil(() => Community.Instance.currentCloudSaveState == Error);
        Assert.Equal(7, RingStorage.TotalStarRings);
    }

    [Theory]
    [InlineData("")]
    [InlineData("always the same")]
    public void Without_true_checksums_the_newer_text_still_counts(string checksum)
    {
        Synchronised();
        API.Instance.LocalSave("x", new CloudData("x", "old", 1, checksum));
        API.Instance.LocalSave("x", new CloudData("x", "new", 2, checksum));
        Assert.Equal("new", API.Instance.LocalLoad("x")!.Data);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("refuse")]
    [InlineData("forged")]
    public void A_device_is_not_asked_about_its_own_upload_whatever_became_of_the_later_ones(string? answer)
    {
        BootedGame game = Synchronised();
        SynchroniseWith(game, starRings: 500);
        if (answer is not null)
            game.Service($"fault api:/api/data/save/ {answer}");
        SynchroniseWith(game, starRings: 400);
        SynchroniseWith(game, starRings: 300);
        SetStarRings(100);

        game.Service("network off");
        game.Kill();
        game.Pass(10);
        game.Service("network on");
        game.Kill();
        AwaitComplete(game);
        Assert.Equal((100, false), (RingStorage.TotalStarRings, DialogStack.IsDialogShown));
    }

    [Fact]
    public void Escape_keeps_both_saves_and_the_question_returns_until_one_is_taken()
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "900")));
        SetStarRings(7);
        game.Kill();
        AwaitConflict(game);
        game.Press(Key.Escape);
        game.Pass(2);
        Assert.Equal((7, false), (RingStorage.TotalStarRings, DialogStack.IsDialogShown));

        Community.Instance.OnMainmenuShow();
        AwaitConflict(game);
        Conflict.ConflictKeepRemote();
        AwaitComplete(game);
        Assert.Equal(900, RingStorage.TotalStarRings);

        SetStarRings(800);
        game.Kill();
        AwaitComplete(game);
        Assert.Equal(800, RingStorage.TotalStarRings);
    }

    [Fact]
    public void The_save_here_is_dated_by_the_last_run_and_not_by_the_last_upload()
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "900")));
        game.Service("network off");
        PropertyStore.Store(CloudStore.TimeStampProperty, 1_000_000_000);
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        game.DieForGood();
        SetStarRings(7);
        game.Service("network on");
        game.Kill();
        AwaitConflict(game);
        Assert.StartsWith(LanguageUtils.FormatDate(API.DateTime.ToLocalTime()), RunPages.Says("Local/Date"));
    }

    [Theory]
    [InlineData("network on")]
    [InlineData("fault api:/api/data/load/ refuse times 1")]
    [InlineData("fault api:/api/account/* refuse times 1")]
    public void A_gift_is_not_given_to_a_save_that_may_be_given_up(string start)
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "900")));
        SetStarRings(7);
        game.Service("inbox.send 1|Hello|Rings|Wumcoin*500");
        game.Service(start);
        game.Kill();
        game.StepUntil(() => DialogStack.IsDialogShown);
        Assert.Equal(Dialog_CloudConflict.Name, DialogStack.ShowingDialog);
        game.Press(Key.Escape);
        game.Pass(2);
        Assert.False(DialogStack.IsDialogShown);

        Community.Instance.OnMainmenuShow();
        AwaitConflict(game);
        Conflict.ConflictKeepRemote();
        game.StepUntil(() => DialogStack.ShowingDialog == "s_dialog_message_gift");
        Assert.Equal(900, RingStorage.TotalStarRings);
    }

    [Fact]
    public void An_answer_holds_for_the_cloud_save_that_the_player_was_shown()
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "900")));
        SetStarRings(7);
        game.Kill();
        AwaitConflict(game);
        game.Service("fault api:/api/data/load/ refuse times 1");
        Conflict.ConflictKeepRemote();
        Conflict.ConflictKeepRemote();
        game.StepUntil(() => DialogStack.ShowingDialog == "s_dialog_message");
        game.Press(Key.Escape);
        AwaitConflict(game);

        Upload(game, Record(("Star Rings Total", "950")));
        Conflict.ConflictKeepRemote();
        game.Pass(2);
        Assert.Equal((7, Dialog_CloudConflict.Name), (RingStorage.TotalStarRings, DialogStack.ShowingDialog));
        Conflict.ConflictKeepRemote();
        AwaitComplete(game);
        Assert.Equal(950, RingStorage.TotalStarRings);
    }

    [Fact]
    public void A_device_that_would_lose_nothing_follows_the_cloud_unasked()
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "900")));
        Restart(game);
        Assert.Equal(900, RingStorage.TotalStarRings);
    }

    /// <summary>The next version will have more couriers, and so will every save that it opens.</summary>
    [Fact]
    public void A_device_that_was_only_updated_still_follows_the_cloud_unasked()
    {
        BootedGame game = Synchronised();
        CloudStore.CloudData record = UploadedBut(("Star Rings Total", "9"));
        SaveGameTools.eProperty[] older =
        [
            .. record.MainValue.Select(value => value.m_name switch
            {
                "CharacterState" => value with { m_value = value.m_value[..^1] },
                "Magnet" or "Booster_GoldenEnemy" => value with { m_value = string.Join(',', value.m_value.Split(',')[..^2]) },
                _ => value,
            }),
        ];
        Upload(game, JsonSerializer.Serialize(record with { MainValue = older }));
        game.Service("fault api:/api/data/save/ refuse");
        game.Service("fault api:/api/data/load/ refuse after 1");
        game.Kill();
        game.StepUntil(() => RingStorage.TotalStarRings == 9);

        game.Service("fault api:/api/data/* off");
        Upload(game, Record(("Star Rings Total", "900")));
        game.Kill();
        AwaitComplete(game);
        Assert.Equal(900, RingStorage.TotalStarRings);
    }

    [Fact]
    public void What_another_device_has_reached_is_not_replaced_unasked_by_a_save_that_is_worth_more()
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "0"), ("MissionsCompleted_Total", "6")));
        SetStarRings(7);
        game.Kill();
        AwaitConflict(game);
    }

    [Theory]
    [InlineData(false, "network on")]
    [InlineData(true, "network on")]
    [InlineData(false, "network off")]
    [InlineData(false, "fault api:/api/data/load/ refuse times 1")]
    [InlineData(false, "fault api:/api/data/load/ delay 3000 times 1")]
    [InlineData(false, "fault api:/api/release/* refuse times 1")]
    public void What_another_device_has_made_of_a_save_is_taken_over_unless_both_have_gone_on_from_it(bool isPlayedMeanwhile, string start)
    {
        BootedGame game = Synchronised();
        SynchroniseWith(game, starRings: 9);
        if (isPlayedMeanwhile)
            SetStarRings(8);
        Dictionary<string, byte[]> device = Files(game);

        // The other one has the save as it was synchronised.
        SetStarRings(9);
        game.Profile.WriteText(Machine.IdFile, new string('b', 32));
        Restart(game);
        SynchroniseWith(game, starRings: 5);
        PropertyStore.SaveAfter(() => RingStorage.TotalBankedRings = 70);
        SynchroniseWith(game, starRings: 4);

        game.Service(start);
        Open(game, device);
        game.Service("network on");
        if (isPlayedMeanwhile)
            AwaitConflict(game);
        else
            game.StepUntil(() => RingStorage.TotalBankedRings == 70);
        Assert.Equal(isPlayedMeanwhile ? (8, 0) : (4, 70), (RingStorage.TotalStarRings, RingStorage.TotalBankedRings));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_another_device_has_sent_meanwhile_is_not_replaced_unasked(bool isInRun)
    {
        BootedGame game = Synchronised();
        SynchroniseWith(game, starRings: 9);
        if (isInRun)
        {
            MenuTriggers.Instance.Trigger_StartGame();
            game.WaitForRun();
        }
        PlayElsewhere(game, starRings: "900");
        if (isInRun)
        {
            game.DieForGood();
            game.Pass(2);
            GameState.RequestReset(GameState.Mode.Menu);
        }
        else
        {
            SetStarRings(8);
            Community.ReSyncData();
        }
        AwaitConflict(game);
    }

    [Fact]
    public void Who_comes_back_to_a_game_that_lies_open_goes_on_from_what_he_has_played_elsewhere()
    {
        BootedGame game = Synchronised();
        SynchroniseWith(game, starRings: 9);
        game.Happen(new WindowEvent.Focused(false));
        PlayElsewhere(game, starRings: "900");
        game.Happen(new WindowEvent.Focused(true));
        game.StepUntil(() => RingStorage.TotalStarRings == 900, seconds: 1);
    }

    /// <summary>The server keeps one save before the last, for whoever has given up the wrong one.</summary>
    [Theory]
    [InlineData("network on")]
    [InlineData("fault api:/api/data/save/ silent times 1")]
    public void What_the_cloud_holds_is_not_sent_again_unless_it_has_lost_that(string trouble)
    {
        BootedGame game = Synchronised();
        game.Service(trouble);
        SynchroniseWith(game, starRings: 9);
        game.Pass(10);
        int sent = game.Services.Count("api:/api/data/save/");
        ComeBack(game);
        Restart(game);
        ComeBack(game);
        Assert.Equal((2, 2), (sent, game.Services.Count("api:/api/data/save/")));

        Startup.Services!.Database.Post(sql => sql.Run("DELETE FROM slot"));
        ComeBack(game);
        Assert.Equal(3, game.Services.Count("api:/api/data/save/"));
    }

    [Fact]
    public void Two_devices_that_are_only_looked_at_send_nothing_new()
    {
        BootedGame game = Synchronised();
        Dictionary<string, byte[]>[] devices = [Files(game), []];
        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        game.Pass(1);
        devices[1] = Files(game);

        // Each tells the cloud once that it has the save, and who comes back gets a gift.
        List<int> sent = [];
        for (int turn = 0; turn < 8; turn++)
        {
            Open(game, devices[turn % 2]);
            AwaitComplete(game);
            ComeBack(game);
            devices[turn % 2] = Files(game);
            sent.Add(game.Services.Count("api:/api/data/save/"));
        }
        Assert.Single(sent.TakeLast(4).Distinct());
    }

    [Fact]
    public void A_start_whose_sign_in_goes_unanswered_twice_still_reaches_the_cloud()
    {
        var game = BootedGame.WithServices("fault api:/api/account/* silent times 2");
        game.Pass(10);
        AwaitComplete(game);
    }

    [Fact]
    public void A_device_that_was_only_looked_at_still_follows_after_months_of_play_on_another()
    {
        BootedGame game = Synchronised();
        SynchroniseWith(game, starRings: 900);
        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        game.Pass(1);
        Dictionary<string, byte[]> device = Files(game);

        game.ChangeDevice(isNewcomer: true);
        for (int runs = 0; runs < 130; runs++)
            SynchroniseWith(game, starRings: runs);
        Open(game, device);
        AwaitComplete(game);

        // And one for coming back.
        Assert.Equal(129 + 1, RingStorage.TotalStarRings);
    }

    [Fact]
    public void A_device_that_has_taken_a_save_over_still_follows_after_months_of_play_on_the_one_that_sent_it()
    {
        BootedGame game = Synchronised();
        SynchroniseWith(game, starRings: 900);
        Dictionary<string, byte[]> sender = Files(game);
        game.ChangeDevice(isNewcomer: false);
        AwaitComplete(game);
        game.Pass(1);
        Dictionary<string, byte[]> other = Files(game);

        Open(game, sender);
        AwaitComplete(game);
        for (int runs = 1; runs <= 130; runs++)
        {
            PropertyStore.SaveAfter(() => RingStorage.TotalBankedRings = runs);
            SynchroniseWith(game, starRings: 900 - runs);
        }
        Open(game, other);
        game.StepUntil(() => RingStorage.TotalBankedRings == 130);
    }

    [Fact]
    public void An_upload_that_arrives_late_is_known_again_after_months_of_play()
    {
        BootedGame game = Synchronised();
        for (int runs = 0; runs < 110; runs++)
            SynchroniseWith(game, starRings: 1000 - runs);
        game.Service("fault api:/api/data/save/ refuse");
        SynchroniseWith(game, starRings: 500);
        string late = JsonSerializer.Serialize(CloudStore.CurrentCloudData);
        SynchroniseWith(game, starRings: 400);
        game.Service("fault api:/api/data/save/ off");
        Upload(game, late);
        Restart(game);
        Assert.Equal((400, false), (RingStorage.TotalStarRings, DialogStack.IsDialogShown));
    }

    [Fact]
    public void A_save_that_was_given_up_on_another_device_asks_once_before_it_replaces_the_poorer_one_that_was_kept()
    {
        BootedGame game = Synchronised();
        SetStarRings(7);
        Dictionary<string, byte[]> other = Files(game);
        SynchroniseWith(game, starRings: 900);
        Dictionary<string, byte[]> device = Files(game);

        other[Machine.IdFile] = Encoding.UTF8.GetBytes(new string('b', 32));
        Open(game, other);
        AwaitConflict(game);
        game.Service("fault api:/api/data/save/ refuse times 1");
        Conflict.ConflictKeepLocal();
        Scenes.Find("Cloud confirmation")!.Need<Dialog_CloudConflictConfirmation>().UseSelection();
        AwaitComplete(game);
        game.Pass(3);

        Open(game, device);
        AwaitConflict(game);
        game.Service("fault api:/api/data/save/ refuse times 1");
        Conflict.ConflictKeepLocal();
        AwaitComplete(game);
        Restart(game);
    }

    [Fact]
    public void A_save_that_was_given_up_here_and_chosen_on_its_own_device_later_is_not_replaced_unasked()
    {
        BootedGame game = Synchronised();
        CloudStore.CloudData other = UploadedBut(("Star Rings Total", "900"));
        Upload(game, JsonSerializer.Serialize(other));
        SetStarRings(7);
        PropertyStore.SaveAfter(() => RingStorage.TotalBankedRings = 70);
        game.Kill();
        AwaitConflict(game);
        Conflict.ConflictKeepLocal();
        Scenes.Find("Cloud confirmation")!.Need<Dialog_CloudConflictConfirmation>().UseSelection();
        AwaitComplete(game);
        game.Pass(1);

        // Against the save of a third device, which had gone on from this one.
        Upload(game, JsonSerializer.Serialize(other with { TimeStamp = API.Time, Past = "!0123456789ab@third", Device = "other" }));
        game.Kill();
        AwaitConflict(game);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_device_that_has_lost_half_of_its_save_does_not_replace_the_cloud_unasked(bool isFirstDownloadRefused)
    {
        BootedGame game = Synchronised();
        SynchroniseWith(game, starRings: 500);
        App.Quit();
        game.Profile.Delete("user/charactersave.data");
        game.Profile.Delete("user/backup/cssfn.lib");
        if (isFirstDownloadRefused)
            game.Service("fault api:/api/data/load/ refuse times 1");
        game.Kill();
        AwaitConflict(game);
    }

    [Fact]
    public void What_is_in_a_bundle_reaches_the_other_device_though_the_game_is_closed_soon_after_the_payment()
    {
        BootedGame game = Synchronised();
        game.Service("fault api:/api/data/* delay 100");
        game.WhenIdle().Buy("Bundle Stargazer");
        int starRings = RingStorage.TotalStarRings;
        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        Assert.Equal((100, 100), (starRings, RingStorage.TotalStarRings));
    }

    [Theory]
    [InlineData("network on", 1)]
    [InlineData("fault api:/api/data/save/ refuse times 2", 3)]
    public void What_is_earned_during_an_upload_follows_it_and_a_failed_one_is_repeated(string trouble, double seconds)
    {
        BootedGame game = Synchronised();
        game.Service(trouble);
        SetStarRings(7);
        Community.ReSyncData();
        game.StepUntil(() => Community.Instance.currentCloudSaveState == SaveDataToCloud);
        SetStarRings(8);
        Community.ReSyncData();
        game.Pass(seconds);
        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        Assert.Equal(8, RingStorage.TotalStarRings);
    }

    [Fact]
    public void What_is_earned_on_the_page_that_a_start_opens_reaches_the_other_device()
    {
        BootedGame game = Synchronised();
        PropertyStore.SaveAfter(() => MissionTracker.CompleteMission(MissionTracker.CurrentActiveMission[0], purchased: false));
        Restart(game);
        Assert.Equal(MenuEnums.menu_missions, MenuStack.GetCurrentPageEnum());
        SetStarRings(7);
        game.Press(Key.Escape);
        game.Pass(2);
        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        Assert.Equal(7, RingStorage.TotalStarRings);
    }

    [Theory]
    [InlineData("network on")]
    [InlineData("fault api:/api/account/* refuse times 1")]
    public void A_run_reaches_the_other_device_though_the_game_is_closed_on_its_results(string start)
    {
        BootedGame game = BootedGame.WithServices(start);
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        RingStorage.HeldRings = 12;
        RingStorage.BankRingsAndIncreaseMult();
        game.DieForGood();
        game.Pass(2);
        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        Assert.Equal(12, RingStorage.TotalBankedRings);
    }

    [Fact]
    public void Taking_the_cloud_save_keeps_nothing_that_was_bought_here_and_puts_the_replaced_one_aside()
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "500")));
        game.Service("fault api:/api/data/save/ refuse");
        StoreContent.StoreEntry courier = StoreContent.GetStoreEntryForCharacter(Characters.Type.Tobbin)!;
        StoreContent.OneShot_MarkPurchased(courier);
        CharacterState.UnlockCharacter(Characters.Type.Tobbin);
        SetStarRings(100);
        game.Kill();
        AwaitConflict(game);
        StorePurchases.Owe([Goods.Parse("Pack Stars")!]);
        Conflict.ConflictKeepRemote();
        AwaitComplete(game);

        game.Kill();
        AwaitComplete(game);
        Assert.Equal((500, false), (RingStorage.TotalStarRings, CharacterState.CharacterUnlocked(Characters.Type.Tobbin)));
        Assert.Contains(StoreContent.OneShot_Identifier(courier), game.Profile.ReadText("user/replaced/save.txt"));
    }

    [Fact]
    public void A_record_a_new_level_and_a_spin_are_not_celebrated_after_their_save_was_given_up()
    {
        BootedGame game = Synchronised();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 2);
        SynchroniseWith(game, starRings: 9);
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        PlayElsewhere(game, starRings: "900");
        ScoreTracker.Instance.AddToScore(5000, ScoreTracker.ScoreNotify.None, fromBoss: false);
        ReachNextLevel();
        WheelWinnings.Owe(Prize.Named("xp_level_up_reward_rings"), WheelofFortuneAnalytics.PrizeType.Normal, "Spin");
        game.DieForGood();
        GameState.RequestReset(GameState.Mode.Menu);
        AwaitConflict(game);
        Conflict.ConflictKeepRemote();
        AwaitComplete(game);
        game.Pass(2);
        Assert.Equal((900, 0, null), (RingStorage.TotalStarRings, RingStorage.TotalBankedRings, DialogStack.ShowingDialog));
    }

    [Fact]
    public void A_new_level_is_still_paid_after_another_device_has_gone_on_from_it()
    {
        BootedGame game = Synchronised();
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        ReachNextLevel();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Community.ReSyncData();
        AwaitComplete(game);
        PlayElsewhere(game, starRings: "900");
        game.Kill();
        game.StepUntil(() => DialogStack.ShowingDialog == "Level Up Dialog");
        Assert.Equal((900, 500), (RingStorage.TotalStarRings, RingStorage.TotalBankedRings));
    }

    [Fact]
    public void The_question_outlives_a_kill_and_keeping_the_poorer_save_ends_it()
    {
        BootedGame game = Synchronised();
        Upload(game, Record(("Star Rings Total", "900")));
        SetStarRings(7);
        game.Kill();
        AwaitConflict(game);
        game.Kill();
        AwaitConflict(game);

        game.Service("fault api:/api/data/save/ refuse times 1");
        Conflict.ConflictKeepLocal();
        Scenes.Find("Cloud confirmation")!.Need<Dialog_CloudConflictConfirmation>().UseSelection();
        AwaitComplete(game);
        Restart(game);
        Assert.Equal(7, RingStorage.TotalStarRings);
    }

    [Fact]
    public void Values_that_cannot_be_read_are_skipped_and_a_mission_keeps_its_progress_beside_other_statistics()
    {
        BootedGame game = Synchronised();
        SetStarRings(7);
        string shields = PowerUpsInventory.GetSaveProperty(PowerUps.Type.Shield);
        Dictionary<string, string>[] missions = JsonSerializer.Deserialize<Dictionary<string, string>[]>(MissionTracker.ActiveMissionsJson()!)!;
        missions[0]["Start"] = "70000";
        missions[0]["Current"] = "70001";
        Upload(game, Record(
            ("Banked Rings Total", "900000"), ("Star Rings Total", "-3"), ("Shield", "many"), ("ScoreTotal", "5000000000"),
            ("DailyRewardNextIndex", "9"), ("DailyRewardCompleted", ""), ("AdsRemoved", "True"), ("ActiveMission", JsonSerializer.Serialize(missions))));
        game.Kill();
        AwaitConflict(game);
        Conflict.ConflictKeepRemote();
        AwaitComplete(game);

        Assert.Equal((900000, 7, 5_000_000_000), (RingStorage.TotalBankedRings, RingStorage.TotalStarRings, ScoreTracker.HighScore));
        Assert.Equal((shields, 1, true), (PowerUpsInventory.GetSaveProperty(PowerUps.Type.Shield), DailyRewards.NextRewardIndex, PaidUser.RemovedAds));
        MissionTracker.MissionRunTimeData first = MissionTracker.CurrentActiveMission[0].m_runTimeData;
        Assert.Equal((-1, 0), (first.m_amountStart, first.m_amountCurrent));
    }

    [Fact]
    public void A_second_device_begins_with_everything_that_the_first_has_saved()
    {
        var game = BootedGame.ForNewcomer();
        AwaitComplete(game);
        string[] newcomer = Progress();
        PropertyStore.SaveAfter(() =>
        {
            MissionTracker.ActiveMission mission = MissionTracker.CurrentActiveMission[0];
            MissionTracker.CompleteMission(mission, purchased: false);
            MissionTracker.CollectMissionReward(mission);
            RingStorage.TotalBankedRings = 1250;
            RingStorage.TotalStarRings = 12;
            CharacterState.UnlockCharacter(Characters.Type.Tobbin);
            StoreContent.OneShot_MarkPurchased(StoreContent.GetStoreEntryForCharacter(Characters.Type.Tobbin)!);
            foreach (PowerUps.Type kind in s_soldPowerUps)
            {
                PowerUpsInventory.ModifyPowerUpStock(kind, Characters.Type.Kestro, 3, replaceInsteadOfAdding: false);
                PowerUpsInventory.ModifyPowerUpLevel(kind, Characters.Type.Kestro, 1);
            }
            PlayerStats.IncreaseStat(PlayerStats.StatNames.NumberOfRuns_Total, 40);
            PaidUser.RemoveAds();
            DailyRewards.GiveReward();
        });

        // These have no setter, so their owners read them.
        PropertyStore.characterSave.scoreTracker.highestScore = 7300;
        PropertyStore.characterSave.playerStats!.m_trackedLongStats["Score_Run_Best"] = 7300;
        foreach ((string name, string value) in s_answers)
            PropertyStore.Store(name, value);
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        Restart(game);
        string[] saved = Progress();
        Assert.DoesNotContain(saved, newcomer.Contains);

        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        Assert.Equal(saved, Progress());
    }

    [Fact]
    public void Who_has_bought_a_thousand_packs_still_finds_everything_on_another_device()
    {
        BootedGame game = Synchronised();
        var pack = Goods.Of(StoreContent.GetStoreEntry("Bundle Boosters")!);
        PropertyStore.Store("PaidGoods", string.Join(',', Enumerable.Range(1, 1000).Select(order => $"SIM.1767614403-{order}={pack}")));
        SynchroniseWith(game, starRings: 900);
        game.ChangeDevice(isNewcomer: true);
        AwaitComplete(game);
        Assert.Equal((900, 1000), (RingStorage.TotalStarRings, PropertyStore.ActiveProperties.GetList("PaidGoods").Length));
    }

    [Theory]
    [InlineData(Dialog_CloudConflict.RecommendedSaveGame.Cloud, 500 + 64)]
    [InlineData(Dialog_CloudConflict.RecommendedSaveGame.Local, 8 + 30)]
    public void A_device_that_was_played_before_its_first_sign_in_asks_and_what_money_bought_stays(
        Dialog_CloudConflict.RecommendedSaveGame chosen, int starRings)
    {
        BootedGame game = Synchronised().WhenIdle();
        Shopping.ModifyStock("[store entry]\nname = Star Bundle 1\non sale = true\nstars to award = 30");
        game.Buy("Star Bundle 1");
        SynchroniseWith(game, starRings: 500);

        game.Service("games.signin refuse");
        game.ChangeDevice(isNewcomer: false);
        AwaitComplete(game);
        game.WhenIdle().Buy("Star Bundle 2");
        PlayerStats.IncreaseStat(PlayerStats.StatNames.NumberOfRuns_Total, 1);
        Shopping.Fill(rings: 300, stars: 7);

        game.Service("games.signin ok");

        // Which is thanked for with a star ring.
        Community.Instance.ForceSocialAuthenticate();
        game.Pass(1);
        game.Kill();
        AwaitConflict(game);
        game.Kill();
        AwaitConflict(game);
        Dialog_CloudConflict.Keep(chosen);
        AwaitComplete(game);
        game.Pass(1);
        Assert.Equal((starRings, true), (RingStorage.TotalStarRings, PaidUser.RemovedAds));
    }

    [Theory]
    [InlineData("ScoreTotal", "999", false, 999)]
    [InlineData("Star Rings Total", "10", true, 10)]
    [InlineData("Booster_GoldenEnemy", "2,0", true, 2)]
    [InlineData("One Shot Purchases", "wallpaper_dawn,other", true, 1)]
    public void Only_what_costs_money_makes_the_cloud_the_richer(string name, string value, bool isRicher, int lead)
    {
        Synchronised();
        CloudStore.CurrentCloudData = UploadedBut((name, value));
        DialogContent_CloudConflict content = DialogContent_CloudConflict.Instance;

        Assert.Equal(isRicher, content.CheckRecommendedSaveGame() == Dialog_CloudConflict.RecommendedSaveGame.Cloud);
        Assert.Equal(lead, Assert.Single(content.GetGeneratedBenefitList_Remote()).quantity);
        Assert.Empty(content.GetGeneratedBenefitList_Local());
    }

    [Fact]
    public void Each_of_two_saves_shows_what_the_other_lacks()
    {
        Synchronised();
        string couriers = PropertyStore.characterSave.characterState.characterStateProperty!;
        string headStarts = PowerUpsInventory.GetSaveProperty(PowerUps.Type.HeadStart);
        CloudStore.CurrentCloudData = UploadedBut(("CharacterState", "0111" + couriers[4..]), ("HeadStart", "5" + headStarts[1..]));
        DialogContent_CloudConflict content = DialogContent_CloudConflict.Instance;

        Assert.True(content.BuildListsCheckIfShouldDisplay());
        Assert.Equal(1, Assert.Single(content.GetGeneratedBenefitList_Local()).quantity);
        Assert.Equal([3, 5], content.GetGeneratedBenefitList_Remote().Select(row => row.quantity));
    }

    [Fact]
    public void Each_row_counts_what_its_text_names()
    {
        Synchronised();
        CloudStore.CurrentCloudData = UploadedBut(
            ("ScoreTotal", "999"), ("MissionsCompleted_Total", "6"), ("FreeRevive", "1,0"), ("Booster_GoldenEnemy", "2,0"));
        DialogContent_CloudConflict content = DialogContent_CloudConflict.Instance;
        content.CheckRecommendedSaveGame();

        Assert.Equal(
            [("CLOUD_CONFLICT_HIGH_SCORE", 999), ("BOOSTERS_HELP_TITLE", 3), ("REWARD_MISSIONS_COMPLETE", 6)],
            content.GetGeneratedBenefitList_Remote().Select(row => (row.localisationKey, row.quantity)));
    }

    [Fact]
    public void What_money_has_bought_is_no_lead_since_either_choice_keeps_it()
    {
        BootedGame game = Synchronised().WhenIdle();
        CloudStore.CloudData before = UploadedBut(("ScoreTotal", "999"));
        game.Buy("start_bundle_superkestro");
        game.Buy("Bundle Boosters");
        CloudStore.CurrentCloudData = before;
        DialogContent_CloudConflict content = DialogContent_CloudConflict.Instance;

        Assert.Equal(Dialog_CloudConflict.RecommendedSaveGame.Local, content.CheckRecommendedSaveGame());
        Assert.Empty(content.GetGeneratedBenefitList_Local());
        Assert.Equal(999, Assert.Single(content.GetGeneratedBenefitList_Remote()).quantity);
    }

    [Fact]
    public void A_sign_in_that_comes_after_the_players_no_is_ignored_and_later_starts_do_not_ask()
    {
        BootedGame game = Synchronised();
        game.Service("games.signin late 14s");
        Community.Instance.StartRoutine(Community.Instance.SocialAuthenticate(0));
        game.StepUntil(() => DialogStack.IsDialogShown);
        game.Press(Key.Escape);
        game.Pass(6);
        Assert.False(Community.Instance.IsSocialActive());

        Restart(game);
        Assert.Equal((2, 2), (game.Services.Count("games.authenticate"), game.Services.Count("api:/api/account/logout/")));
    }

    /// <summary>As the owners have it, since a record would not show what it lacks.</summary>
    static string[] Progress() =>
    [
        $"rings {RingStorage.TotalBankedRings}",
        $"star rings {RingStorage.TotalStarRings}",
        $"score {ScoreTracker.HighScore}, in the statistics {PlayerStats.GetLongStat(PlayerStats.LongStatNames.Score_Run_Best)}",
        $"Tobbin {CharacterState.CharacterUnlocked(Characters.Type.Tobbin)}",
        $"sold once {PropertyStore.ActiveProperties.GetString(StoreContent.SaveProperty_OneShots)}",
        $"experience {XpSystem.XpAmount}",
        $"runs {PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total)}",
        $"missions {PlayerStats.GetStat(PlayerStats.StatNames.MissionsCompleted_Total)}",
        $"missions done {MissionTracker.GetNumCompletedMissions()}",
        $"missions assigned {MissionTracker.GetAssignedMissionCount()}",
        $"active missions {string.Join(',', MissionTracker.CurrentActiveMission.Select(mission => mission.m_spec.m_missionType))}",
        $"without adverts {PaidUser.RemovedAds}",
        $"calendar {DailyRewards.NextRewardIndex}",
        .. s_soldPowerUps.Select(kind => $"{kind} {PowerUpsInventory.GetSaveProperty(kind)}"),
        .. s_answers.Select(answer => $"{answer.Name} {PropertyStore.ActiveProperties.GetString(answer.Name)}"),
    ];

    static BootedGame Synchronised()
    {
        BootedGame game = BootedGame.InMenu();
        AwaitComplete(game);
        return game;
    }

    static void Restart(BootedGame game)
    {
        game.Restart();
        AwaitComplete(game);
    }

    static void ComeBack(BootedGame game)
    {
        game.Happen(new WindowEvent.Focused(false));
        game.Happen(new WindowEvent.Focused(true));
        game.Pass(1);
    }

    /// <summary>What a device keeps.</summary>
    static Dictionary<string, byte[]> Files(BootedGame game) => game.Profile.List("user").ToDictionary(file => file, game.Profile.Read);

    /// <summary>Opens the game on a device that keeps these files.</summary>
    static void Open(BootedGame game, Dictionary<string, byte[]> files)
    {
        foreach ((string file, byte[] bytes) in files)
            game.Profile.Write(file, bytes);
        game.Kill();
    }

    static void SynchroniseWith(BootedGame game, int starRings)
    {
        SetStarRings(starRings);
        Community.ReSyncData();
        AwaitComplete(game);
    }

    static void AwaitComplete(BootedGame game) => game.StepUntil(() => Community.Instance.currentCloudSaveState == Complete);

    static void AwaitConflict(BootedGame game) => game.StepUntil(() => DialogStack.ShowingDialog == Dialog_CloudConflict.Name);

    static void SetStarRings(int count) => PropertyStore.SaveAfter(() => RingStorage.TotalStarRings = count);

    static string Record(params (string Name, string Value)[] values) => JsonSerializer.Serialize(UploadedBut(values));

    static CloudStore.CloudData UploadedBut(params (string Name, string Value)[] values) => new(
    [
        .. values.Select(value => new SaveGameTools.eProperty(value.Name, value.Value))
            .UnionBy(CloudStore.CurrentCloudData.MainValue, property => property.m_name),
    ]);

    static void ReachNextLevel() => XpSystem.AwardXp(XpSystem.GetNextLevelMetaData()!.XpToNextLevel, skipLevelUpSequence: false);

    /// <summary>Another device goes on from the save that was uploaded last.</summary>
    static void PlayElsewhere(BootedGame game, string starRings)
    {
        CloudStore.CloudData record = UploadedBut(("Star Rings Total", starRings));
        Upload(game, JsonSerializer.Serialize(record with { Past = CloudStore.CurrentCloudData.Past, Device = "another" }));
    }

    /// <summary>As another device would.</summary>
    static void Upload(BootedGame game, string text)
    {
        int? code = null;
        API.Instance.CloudSave(CloudStore.CloudMainRoot, text, (answer, _, _) => code = answer);
        game.StepUntil(() => code == 0);
    }
}
