using static Farlane.Game.EventProgress;

namespace Farlane.Tests;

/// <summary>What the server's files can say of an event, and what they cannot do.</summary>
public class EventFilesTest : EventWorld
{
    const string NightRunFile = "cdn/events/nightrun.txt";
    const string NightRunBundle = "cdn:/events/NightRun_assetbundles/*";

    static string ShippedNightRun => File.ReadAllText(Path.Combine(Installation.Content[0], "server", NightRunFile));

    [Fact]
    public void An_event_that_is_switched_off_during_a_run_goes_quietly_and_keeps_its_tokens()
    {
        Join();
        StartEventRun();
        CollectableCollected();
        Serve(NightRunFile, ShippedNightRun.Replace("event_state = 1", "event_state = 0"));
        MenuTriggers.Instance.Trigger_QuitMidGame();
        m_game.StepUntil(() => Manager.CurrentEvent is null);
        Assert.Equal(GameState.Mode.Menu, GameState.GetMode());
        Assert.False(EventDialogController.GenericEventDialogIsOpen);

        Serve(NightRunFile, ShippedNightRun);
        Refresh();
        Assert.Equal(1, CurrentCount);
    }

    [Fact]
    public void A_newer_file_replaces_the_event_and_its_tokens_still_come()
    {
        Join();
        CurrentCount = 7;
        Serve(NightRunFile, ShippedNightRun.Replace("configversion = 1", "configversion = 2").Replace("amount = 60", "amount = 50"));
        Refresh();
        Assert.Equal("7/50", SummaryOf(Manager.CurrentEvent!));
        Assert.True(Manager.m_PowerUpGenerator.IsObjectPooledByName("NightLantern"));
    }

    [Fact]
    public void An_event_may_come_with_the_game()
    {
        MemoryFiles content = ((ProfileOverContent)Loop.Doors.Files).Added;
        content.WriteText("EventManager/MasterFileList_local.txt", " fair \r\n\r\nno_such_file.txt\r\n");
        content.WriteText("EventManager/fair.txt", ShippedNightRun.Replace("event_name = NightRun", "event_name = Fair").Replace("nightrun_01", "fair_01"));
        Refresh();
        Refresh();
        Assert.Single(Manager.FestiveEventList(), known => known.m_sEventUniqueID == "fair_01");
    }

    [Theory]
    [InlineData("unlockamount = 60", "unlockamount = many")]
    [InlineData("unlockamount = 60", "unlockamount = -5")]
    [InlineData("event_name = NightRun", "event_name = ../NightRun")]
    [InlineData("= NightRunMain", "= ../../user/save")]
    [InlineData("event_unique_id", "no_id")]
    [InlineData("event_reward = ItemName_", "event_reward = ")]
    public void A_bad_file_is_rejected_with_one_line_and_the_others_go_on(string good, string bad)
    {
        Serve("cdn/events/harvest.txt", ShippedNightRun.Replace(good, bad));
        m_game.Kill();
        Join();
        Refresh();
        Assert.Single(m_game.Warnings, warning => warning.Contains("rejected"));
        Assert.Equal(Manager.CurrentEvent, Assert.Single(Manager.FestiveEventList()));
    }

    [Fact]
    public void A_file_cannot_call_a_method_that_is_no_reward_function()
    {
        Serve(NightRunFile, ShippedNightRun
            .Replace("event_reward = ItemName_character_dorrit_halloween", "event_reward = FunctionCall_Destroy")
            .Replace("alternative_reward = true", "alternative_reward = false"));
        m_game.Kill();
        FinishTutorial();
        m_game.StepUntil(() => Manager.FestiveEventList().Count == 2 && NightRun.IsFullyLoaded);
        m_game.Pass(1);
        Assert.Null(NightRun.GetRewardItem(allowOveride: true));
        Assert.Null(Manager.CurrentEvent);
    }

    [Theory]
    [InlineData("event_state = 3", false)]
    [InlineData("event_state = 1\nevent_supportedregion = fra,deu", false)]
    [InlineData("event_state = 1\nevent_supportedregion = gbr,usa", true)]
    [InlineData("event_state = 1\nevent_ageminimum = 99", false)]
    [InlineData("event_state = 1\nevent_ageminimum = 7", true)]
    public void An_event_invites_only_those_whom_it_is_meant_for(string lines, bool invites)
    {
        Serve(NightRunFile, ShippedNightRun.Replace("event_state = 1", lines));
        m_game.Kill();
        FinishTutorial();
        m_game.Pass(3);
        Assert.Equal(invites, NightRun.HasAttemptedEvent);
    }

    [Fact]
    public void Who_asks_for_the_lessons_again_or_states_another_age_stays_in_his_event_until_the_server_switches_it_off()
    {
        string file = ShippedNightRun.Replace("event_state = 1", "event_state = 1\nevent_ageminimum = 7");
        Serve(NightRunFile, file);
        m_game.Kill();
        Join();
        TutorialSystem.instance()!.Enable();
        AgeGateController.Instance.PlayerConfirm_Age(5, "None");
        m_game.Pass(1);
        Assert.Equal(NightRun, Manager.CurrentEvent);

        Serve(NightRunFile, file.Replace("event_state = 1", "event_state = 0"));
        Refresh();
        Assert.Null(Manager.CurrentEvent);
    }

    [Theory]
    [InlineData(FestiveEvent.EventState.ClosedToNewEntries, 59, EventInteractionState.Introduced)]
    [InlineData(FestiveEvent.EventState.Expired, 59, EventInteractionState.Failed)]
    [InlineData(FestiveEvent.EventState.Expired, 60, EventInteractionState.Rewarded)]
    public void The_server_closes_or_ends_an_event_for_a_player_who_is_in_it(FestiveEvent.EventState state, int tokens, EventInteractionState outcome)
    {
        Join();
        CurrentCount = tokens;
        Serve(NightRunFile, ShippedNightRun.Replace("event_state = 1", $"event_state = {(int)state}"));
        m_game.Restart();
        m_game.Pass(3);
        LeaveDialogsUntil(null);
        Assert.Equal(outcome, GetEventState(NightRun));
        Assert.Equal(outcome == EventInteractionState.Introduced, Manager.CurrentEvent is not null);
        Assert.Equal(outcome == EventInteractionState.Rewarded, CharacterState.CharacterUnlocked(Characters.Type.Dorrit_Halloween));
    }

    [Fact]
    public void A_marked_function_may_ask_the_store_for_its_prize_while_a_discount_stands()
    {
        Serve(NightRunFile, ShippedNightRun
            .Replace("event_reward = ItemName_character_dorrit_halloween", "event_reward = FunctionCall_Choose")
            .Replace("alternative_reward = true", "alternative_reward = false"));
        m_game.Kill();
        Manager.Object.Add<PrizeChooser>();
        Join();
        DEBUG_CheatFillCounter();
        LeaveDialogsUntil("event_success");
        LeaveDialogsUntil(null);
        Assert.True(CharacterState.CharacterUnlocked(Characters.Type.Dorrit_Halloween));
    }

    [Fact]
    public void A_bundle_that_has_failed_is_reported_once_and_asked_for_again_at_each_refresh_and_no_sooner()
    {
        m_game.Service($"fault {NightRunBundle} http 500 times 2");
        FinishTutorial();
        m_game.Pass(5);
        Assert.Equal(1, m_game.Services.Count(NightRunBundle));
        Refresh();
        Assert.Null(Manager.CurrentEvent);
        Assert.Single(m_game.Warnings, warning => warning.Contains("The event NightRun") && warning.EndsWith("u5_nightrun_android.motra3d: HTTP 500"));

        Refresh();
        Assert.Equal("event_intro", DialogStack.ShowingDialog);
    }

    [Fact]
    public void The_texts_of_an_event_may_lie_at_either_of_two_addresses()
    {
        string folder = $"{UrlConfig.GetCdnHost()}/events";
        string none = FestiveEventFileDownloader.BuildPathForLocalisationFile(folder, "", "none");
        string texts = FestiveEventFileDownloader.BuildPathForLocalisationFile(folder, "", "nightrun");
        m_game.StepUntil(() => Manager.FestiveEventList().Count > 0);
        Routine loading = Manager.StartRoutine(FestiveEventFileDownloader.GetLocalisationForEvent(none, texts, NightRun));
        m_game.StepUntil(() => !loading.IsRunning);
        Assert.StartsWith("# Ten nights", NightRun.m_sLocalisationText);
    }

    void Serve(string path, string text) => m_game.Services.Home.Overlay.WriteText(path, text);

    sealed class PrizeChooser : Component
    {
        [RewardFunction]
        public void Choose(RewardArgs choice) => choice.storeEntry = StoreContent.GetStoreEntryForCharacter(Characters.Type.Dorrit_Halloween);
    }
}
