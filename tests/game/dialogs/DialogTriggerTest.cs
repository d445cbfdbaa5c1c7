using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Tests;

/// <summary>The welcome dialog is the subject: it ships switched off, and the server gives it the constraints of each case.</summary>
public class DialogTriggerTest
{
    const string Welcome = "Vesper Welcome Dialog";
    const string Unconstrained = "[s_dialog_vesper_welcome]\nkillswitch = false\nTriggersToRemove = NumberOfImpressions\n";

    /// <param name="story">Steps: "yes" or "no" enters the menu and expects the dialog or none; "+3" runs; "25h" comes back so much later; "kill" at once.</param>
    [Theory]
    [InlineData("TriggersToAdd = OnceDaily", "yes no kill no 25h yes no")]
    [InlineData("TriggersToAdd = OnceDaily", "25h yes -25h yes no")]
    [InlineData("TriggersToAdd = OnceSession", "yes no kill yes")]
    [InlineData("TriggersToAdd = NumberOfRuns\nIntervalInRuns = 3", "+9 yes +1 no kill +1 no +1 yes no")]
    [InlineData("TriggersToAdd = NumberOfRuns\nMinRunCount = 9", "no +9 yes yes")]
    [InlineData("TriggersToAdd = NumberOfRuns\nMinRunsSession = 2", "+2 no +1 yes")]
    [InlineData("TriggersToAdd = MinimumRunsSession\nMinRunsSession = 2", "+1 yes +1 no")]
    [InlineData("TriggersToAdd = MinimumRunsToday\nMinRunsToday = 3", "+2 no kill +1 yes +2 no 25h no +1 no +2 yes")]
    [InlineData("TriggersToAdd = TimeInterval\nIntervalInHours = 2\nIntervalInDays = 9", "yes 1h kill no 2h yes")]
    [InlineData("TriggersToAdd = TimeInterval\nIntervalInHours = 2", "99h yes -99h yes no")]
    [InlineData("TriggersToAdd = TimeInterval\nInitialIntervalInHours = 2", "no")]
    [InlineData("TriggersToAdd = DateTimeInterval\nStartingDate = 01/06/2024 00:00\nEndingDate = 30/06/2024 23:59", "no")]
    [InlineData("TriggersToAdd = DateTimeInterval\nStartingDate = 01/06/2024 00:00\nEndingDate = 30/06/2124 23:59", "yes")]
    [InlineData("TriggersToAdd = PlatformConditioned\nPlatformsDisabled = ios, android", "no")]
    [InlineData("TriggersToAdd = InternetConnectivity\nInternetConnection = ShowIfNotConnected", "no")]
    [InlineData("TriggersToAdd = FacebookLogin\nFacebookLogin = ShowIfNotLoggedIn", "no")]
    public void A_constraint_from_the_server_keeps_its_count_across_restarts(string flags, string story) => Tell(Unconstrained + flags, story);

    [Fact]
    public void Twice_in_all_is_twice() => Tell("[s_dialog_vesper_welcome]\nkillswitch = false\nTimesToShow = 2", "yes kill yes no 25h kill no");

    [Fact]
    public void A_rating_that_is_put_off_is_asked_for_three_times_in_all_days_apart_and_never_before_a_run()
        => Tell("", "+16 no +4 yes +99 no kill 25h +1 no 99h no +1 yes 99h +1 yes 99h +1 no", "Rate Me Dialog");

    [Fact]
    public void A_rating_that_was_declined_is_not_asked_for_again()
    {
        BootedGame game = Tell("", "+20 yes", "Rate Me Dialog");
        DialogContent_RateMe.Instance.Trigger_NoThanks();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        ComeBackAfter(game, hours: 99);
        CountRuns(1);
        Assert.DoesNotContain("Rate Me Dialog", EnterMenu(game));
    }

    [Fact]
    public void Only_a_player_who_never_looks_at_his_missions_is_told_of_them()
    {
        Tell("", "+5 no +1 yes no", "Mission Incentives Dialog");
        PlayerStats.SetStat(MissionsCompleted_Total, 1);
        Assert.False(Dialog_MissionIncentives.ValidToDisplay());
        Boot("").Open(MenuEnums.menu_missions);
        CountRuns(6);
        Assert.False(Dialog_MissionIncentives.ValidToDisplay());
    }

    [Fact]
    public void Who_has_opened_his_achievements_is_not_reminded_of_them()
    {
        BootedGame.InMenu();
        CountRuns(10);
        DialogTriggerController reminder = TriggerOf("s_dialog_achievements_reminder");
        Assert.True(reminder.CanShow(ignoreTriggerConstraints: false));
        EventDispatch.GenerateEvent("RequestAchievementDisplay");
        Assert.False(reminder.CanShow(ignoreTriggerConstraints: false));
    }

    [Theory]
    [InlineData("killswitch = perhaps", "no")]
    [InlineData("killswitch = false\nTimesToShow = often", "yes no")]
    [InlineData("killswitch = false\nTriggersToAdd = oncedaily", "yes")]
    [InlineData("killswitch = false\nTriggersToAdd = InternetConnectivity\nInternetConnection = 99", "yes")]
    [InlineData("killswitch = false\nTriggersToAdd = PlatformConditioned\nPlatformsDisabled = 99999999999", "yes")]
    [InlineData("killswitch = false\nTriggersToAdd = DateTimeInterval\nStartingDate = 31/02/2024 00:00", "yes")]
    public void Nonsense_from_the_server_is_left_aside_with_one_warning(string flags, string story)
    {
        BootedGame game = Tell("[s_dialog_vesper_welcome]\n" + flags, story);
        FeatureState.Restart();
        game.StepUntil(() => FeatureState.Ready);
        Assert.Single(game.Warnings, warning => warning.Contains("s_dialog_vesper_welcome"));
    }

    [Fact]
    public void Entering_a_page_opens_the_most_urgent_dialog_only_and_after_those_that_wait()
    {
        BootedGame game = Boot("[version_new]\nversionnumber = 1.14\n[s_dialog_social_disabled]\nkillswitch = false");
        DialogQueue.Add(Dialog_BoosterAnounce.Display);
        DialogQueue.Add(Dialog_QuitConfirmation.Display);
        Assert.Equal(["Booster Announcement Dialog", "Quit Confirmation Dialog", "App Update Dialog"], EnterMenu(game));
        Assert.Equal(["Social is Disable Dialog"], EnterMenu(game));
    }

    [Fact]
    public void A_dialog_that_is_asked_for_in_a_run_waits_for_the_count_up_and_the_fanfare_for_a_best_score()
    {
        BootedGame game = Boot("");
        foreach (double seconds in (double[])[1, 2])
        {
            MenuTriggers.Instance.Trigger_StartGame();
            DialogQueue.Add(Dialog_BoosterAnounce.Display);
            game.WaitForRun();
            game.Pass(seconds);
            game.Die();
            game.StepUntil(() => DialogStack.IsDialogShown);
            Assert.Equal((true, false), (GameOverScreen.EndGameActiveAndFinished, GameOverScreen.IsCelebrating));
            game.Restart();
        }
        Assert.Equal(1, game.Count("HighScoreAchieved"));
    }

    [Theory]
    [InlineData(30, 1)]
    [InlineData(9, 0)]
    public void The_push_prompt_comes_once_with_the_results_of_a_best_score_and_never_to_a_child(int age, int showings)
    {
        BootedGame game = Boot("", abTests: "[ab]\npush_askonpersonalbest = 1");
        Dialog_PushPrompt.PushPromptShown = false;
        AgeGateController.Instance.PlayerConfirm_Age(age, "None");
        foreach (double seconds in (double[])[.5, 1.5, 2.5])
        {
            MenuTriggers.Instance.Trigger_StartGame();
            game.WaitForRun();
            game.Pass(seconds);
            game.Die();
            game.StepUntil(() => GameOverScreen.EndGameActiveAndFinished || DialogStack.IsDialogShown);
            Assert.NotEqual(GameOverScreen.EndGameActiveAndFinished, DialogStack.ShowingDialog == "Push Prompt Dialog");
            CloseDialogsAsTheyCome(game);
            game.Restart();
        }
        Assert.Equal(showings, game.Count("CloseDialog(Push Prompt Dialog)"));
    }

    [Fact]
    public void Notices_are_asked_about_once_on_the_menu_after_as_many_runs_as_the_server_has_it()
    {
        BootedGame game = Boot("", abTests: "[ab]\npush_runsbeforeaskmainmenu = 12");
        Dialog_PushPrompt.PushPromptShown = false;
        bool[] isAsked = [.. new[] { 11, 1, 1 }.Select(runs => AskedAfter(runs))];
        Assert.Equal([false, true, false], isAsked);

        bool AskedAfter(int runs)
        {
            CountRuns(runs);
            return EnterMenu(game).Contains("Push Prompt Dialog");
        }
    }

    [Fact]
    public void A_stub_is_never_in_force_and_holds_no_dialog_back()
    {
        BootedGame game = Boot(Unconstrained);
        DialogTriggerController welcome = TriggerOf("s_dialog_vesper_welcome");
        var stub = welcome.Object.Add<DialogTriggerStub>();
        welcome.SetTriggerEnum(stub.TriggerType);
        welcome.CheckTriggersExist();
        Assert.False(welcome.IsTriggerInList(stub));
        Assert.Contains(Welcome, EnterMenu(game));
    }

    static BootedGame Boot(string flags, string abTests = "")
        => BootedGame.InMenu(new ConfigServer { ["state_default.lson"] = $"[unrelated]\nkey = 1\n{flags}", ["abtesting_default.lson"] = abTests });

    static BootedGame Tell(string flags, string story, string dialog = Welcome)
    {
        BootedGame game = Boot(flags);
        foreach ((int index, string step) in story.Split(' ').Index())
        {
            if (step is "yes" or "no")
                Assert.True(EnterMenu(game).Contains(dialog) == (step == "yes"), $"Step {index + 1} of \"{story}\"");
            else if (step == "kill")
                game.Kill();
            else if (step.EndsWith('h'))
                ComeBackAfter(game, hours: int.Parse(step[..^1]));
            else
                CountRuns(int.Parse(step));
        }
        return game;
    }

    static DialogTriggerController TriggerOf(string dialogId)
        => Scenes.FindAll<DialogTriggerController>(evenInactive: true).Single(trigger => trigger.DialogId == dialogId);

    static void ComeBackAfter(BootedGame game, int hours)
    {
        game.Clock.UtcNow += TimeSpan.FromHours(hours);
        game.Restart();
    }

    static void CountRuns(int runs)
    {
        PlayerStats.IncreaseStat(NumberOfRuns_Total, runs);
        PlayerStats.IncreaseStat(NumberOfRuns_Session, runs);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static List<string> EnterMenu(BootedGame game)
    {
        MenuStack.MoveToPage(MenuEnums.menu_credits, false);
        game.Step(2);
        MenuStack.MoveToPage(MenuEnums.menu_main, false);
        return CloseDialogsAsTheyCome(game);
    }

    static List<string> CloseDialogsAsTheyCome(BootedGame game)
    {
        List<string> shown = [];
        for (int frame = 0; frame < 30; frame++)
        {
            game.Step();
            Assert.InRange(DialogStack.QueueSize, 0, 1);
            if (DialogStack.ShowingDialog is not { } dialog)
                continue;
            shown.Add(dialog);
            DialogStack.HideDialog();
        }
        return shown;
    }
}
