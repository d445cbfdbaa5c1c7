using System.Reflection;
using static Farlane.Game.EventProgress;

namespace Farlane.Tests;

/// <summary>Events as the server starts them, in the whole game. Night Run is on from a week after the first moment.</summary>
public class LiveEventsTest
{
    const string NightRunFile = "cdn/events/nightrun.txt";
    const string NightRunBundle = "cdn:/events/NightRun_assetbundles/*";

    readonly BootedGame m_game = BootedGame.WithServices("clock.offset 7d", "clock.device 7d");

    static FestiveEventManager Manager => FestiveEventManager.Instance;
    static EventTicketController Tickets => Manager.TicketController;
    static FestiveEvent NightRun => Manager.FestiveEventList().Single(known => known.m_sEventName == "NightRun");
    static StoreContent.StoreEntry PrizeInStore => StoreContent.GetStoreEntryForCharacter(Characters.Type.Dorrit_Halloween)!;
    static int TokensOnTheRoad => TrackGenerator.Instance.Info.All.Count(entry => entry.Entity.InstanceKind == TrackEntity.Kind.EventCollectable);
    static string ShippedNightRun => File.ReadAllText(Path.Combine(Installation.Content[0], "server", NightRunFile));

    [Fact]
    public void Tokens_and_tickets_outlast_a_crash_and_a_start_without_network()
    {
        Join();
        StartEventRun();
        CollectableCollected();
        CollectableCollected();
        MenuTriggers.Instance.Trigger_QuitMidGame();
        m_game.StepUntil(() => GameState.IsSettled);

        m_game.Service("network off");
        m_game.Kill();
        m_game.StepUntil(FestiveEventManager.EventIsActiveAndLoaded);
        Assert.Equal(2, CurrentCount);
        Assert.Equal(1, Tickets.TicketsCount);
        Assert.NotEqual("event_intro", DialogStack.ShowingDialog);
    }

    [Theory]
    [InlineData("+25m", 0, 5)]
    [InlineData("+65m", 2, 25)]
    [InlineData("+125m", 3, 25)]

    // The device's clock, by which the next one was dated, ran two days ahead of the server's.
    [InlineData("-48h", 0, 30)]
    public void Tickets_fall_due_while_the_game_is_closed(string away, int tickets, int minutesToNext)
    {
        Join();
        Tickets.RemoveTickets(2);
        m_game.Service($"clock.offset {away}");
        m_game.Restart();
        m_game.StepUntil(() => DCTimeValidation.TrustedTime && FeatureState.Ready);
        m_game.Step(2);
        Assert.Equal(tickets, Tickets.TicketsCount);
        Assert.Equal(minutesToNext, Math.Round(Tickets.TimeUntilNextFreeTicketInt / 60.0));
    }

    [Fact]
    public void A_ticket_given_right_after_the_start_joins_the_saved_ones()
    {
        Tickets.GiveTickets(1);
        m_game.Kill();
        Assert.Equal(3, Tickets.TicketsCount);
    }

    [Fact]
    public void A_start_that_is_cancelled_while_it_loads_costs_no_ticket_then_or_later()
    {
        Join();
        MenuTriggers.Instance.StartEventRun();
        m_game.StepUntil(() => m_game.Events[^1] == "ResetGameState(Menu)" || !TrackGenerator.Instance.IsGenerated);
        MenuTriggers.Instance.Trigger_QuitGame();
        m_game.StepUntil(() => GameState.IsSettled);

        MenuTriggers.Instance.Trigger_StartGame();
        m_game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game);
        Assert.Equal(2, Tickets.TicketsCount);
        Assert.False(FestiveEventManager.IsEventRun);
    }

    [Fact]
    public void A_double_press_buys_one_ticket_and_no_crash_takes_the_price_without_it()
    {
        Join();
        StorePurchases.RequestReward(StoreContent.DefaultStarOffer, 10, 0, StorePurchases.ShowDialog.No, "test");
        Tickets.RemoveTickets(2);
        MenuTriggers.Instance.StartEventRun();
        Dialog_EventInsufficientTickets dialog = Scenes.Find<Dialog_EventInsufficientTickets>()!;
        var moments = m_game.ProfilesDuring(() =>
        {
            dialog.Trigger_BuyTicket();
            dialog.Trigger_BuyTicket();
            m_game.Step(5);
        });
        Assert.Equal((1, 7), (Tickets.TicketsCount, RingStorage.TotalStarRings));

        BootedGame.On(moments[moments.Count / 2]);
        Assert.Equal(10, RingStorage.TotalStarRings + 3 * Tickets.TicketsCount);
    }

    [Theory]
    [InlineData("Ticket", Characters.Type.Dorrit_Halloween, 0)]
    [InlineData("Plain run", Characters.Type.Kestro, 1)]
    public void The_prize_is_lent_for_runs_with_a_ticket_only(string button, Characters.Type runner, int ticketsLeft)
    {
        Join();
        Carousel.FrontCharacter = Characters.Type.Dorrit_Halloween;
        MenuTriggers.Instance.StartEventRun();
        m_game.WaitForRun();
        Assert.Equal(Characters.Type.Dorrit_Halloween, CharacterState.Instance.ActiveCharacter);

        m_game.DieForGood();
        m_game.Press(button);
        m_game.WaitForRun();
        Assert.Equal(runner, CharacterState.Instance.ActiveCharacter);
        Assert.Equal(ticketsLeft, Tickets.TicketsCount);
        Assert.Equal(button == "Ticket", TokensOnTheRoad > 0);
    }

    [Fact]
    public void The_prize_of_another_event_leads_over_to_that_event()
    {
        m_game.Service("event.rush 600");
        m_game.Restart();
        Join();
        FestiveEvent rush = Manager.CurrentEvent!;
        ChooseEventOf(Characters.Type.Dorrit_Halloween);
        LeaveDialogsUntil("event_intro");
        Assert.Equal(NightRun, Manager.CurrentEvent);
        m_game.Press(Key.Escape);
        m_game.Pass(1);
        Assert.False(DialogStack.IsDialogShown);

        ChooseEventOf(Characters.Type.Pim_Halloween);
        m_game.StepUntil(() => DialogStack.ShowingDialog == "event_ticket_entry");
        Assert.Equal(rush, Manager.CurrentEvent);
    }

    [Fact]
    public void An_event_that_ends_during_a_run_is_lost_back_at_the_menu()
    {
        Join();
        StartEventRun();
        m_game.SkipTime("10d");
        m_game.Pass(1);
        Assert.False(DialogStack.IsDialogShown);

        MenuTriggers.Instance.Trigger_QuitMidGame();
        ReachMainMenu();
        LeaveDialogsUntil("event_failure");
        Assert.Equal(EventInteractionState.Failed, GetEventState(NightRun));
        Assert.Null(Manager.CurrentEvent);
    }

    [Fact]
    public void A_device_clock_that_runs_ahead_loses_no_event()
    {
        Join();
        CurrentCount = 7;
        m_game.Service("network off");
        m_game.Service("clock.device +20d");
        m_game.Restart();
        m_game.StepUntil(() => Manager.FestiveEventList().Exists(known => known is { IsFullyLoaded: true, IsOver: true }));
        m_game.Pass(1);
        LeaveDialogsUntil(null);

        m_game.Service("network on");
        m_game.StepUntil(() => Manager.CurrentEvent is not null, seconds: 70);
        Assert.Equal("7/120", SummaryOf(Manager.CurrentEvent!));
    }

    [Fact]
    public void The_last_offer_is_the_first_discount_and_declining_it_puts_the_usual_price_back()
    {
        Join();
        m_game.SkipTime("10d");
        LeaveDialogsUntil("event_last_chance_offer");
        Assert.Equal("30%", EventDialogController.DiscountAmountText);

        LeaveDialogsUntil("event_decline_offer");
        LeaveDialogsUntil(null);
        Assert.Equal("character_dorrit_halloween", PrizeInStore.m_identifier);
        Assert.False(PrizeInStore.IsHidden);
    }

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
        Serve(NightRunFile, ShippedNightRun.Replace("configversion = 1", "configversion = 2").Replace("amount = 120", "amount = 50"));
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

    [Fact]
    public void A_prize_that_a_crash_has_interrupted_is_given_once()
    {
        Join();
        DEBUG_CheatFillCounter();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        m_game.Kill();
        LeaveDialogsUntil("event_success");
        LeaveDialogsUntil(null);
        int stars = RingStorage.TotalStarRings;

        m_game.Kill();
        m_game.Pass(3);
        Assert.True(CharacterState.CharacterUnlocked(Characters.Type.Dorrit_Halloween));
        Assert.Null(Manager.CurrentEvent);
        Assert.Equal(stars, RingStorage.TotalStarRings);
    }

    [Fact]
    public void Who_has_the_courier_wins_star_rings()
    {
        Join();
        StorePurchases.RequestReward("Character Dorrit_Halloween", 1, 0, StorePurchases.ShowDialog.No, "test");
        int stars = RingStorage.TotalStarRings;
        DEBUG_CheatFillCounter();
        LeaveDialogsUntil("event_success");
        LeaveDialogsUntil(null);
        Assert.Equal(stars + 10, RingStorage.TotalStarRings);
    }

    [Theory]
    [InlineData("unlockamount = 120", "unlockamount = many")]
    [InlineData("unlockamount = 120", "unlockamount = -5")]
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

    /// <summary>120 lanterns in 18 short runs need more than four in the first section, which is two thirds of such a run.</summary>
    [Fact]
    public void The_road_carries_as_many_tokens_as_the_goal_counts_on()
    {
        const int Runs = 6;

        Join();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 3);
        int tokens = 0;
        for (int run = 0; run < Runs; run++)
        {
            Tickets.GiveTickets(1);
            StartEventRun();
            tokens += TokensOnTheRoad;
            MenuTriggers.Instance.Trigger_QuitMidGame();
            ReachMainMenu();
            LeaveDialogsUntil(null);
        }
        Assert.InRange(tokens, 4 * Runs, 7 * Runs);
    }

    [Fact]
    public void The_next_round_begins_anew_in_a_game_that_was_never_closed()
    {
        Join();
        CurrentCount = 7;
        m_game.SkipTime("42d");
        Refresh();
        LeaveDialogsUntil("event_intro");
        LeaveDialogsUntil(null);
        Assert.Equal("0/120", SummaryOf(Manager.CurrentEvent!));

        StartEventRun();
        Assert.NotEqual(0, TokensOnTheRoad);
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

    [Theory]
    [InlineData(FestiveEvent.EventState.ClosedToNewEntries, 119, EventInteractionState.Introduced)]
    [InlineData(FestiveEvent.EventState.Expired, 119, EventInteractionState.Failed)]
    [InlineData(FestiveEvent.EventState.Expired, 120, EventInteractionState.Rewarded)]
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
    public void Deleting_the_data_takes_tokens_and_discount_along()
    {
        Join();
        CurrentCount = 100;
        Tickets.RemoveTickets(2);
        Assert.EndsWith("_sale_most", PrizeInStore.m_identifier);

        DialogStack.ShowDialog(Dialog_DeleteDataUser.idDialog);
        m_game.Pass(1);
        Dialog_DeleteDataUser dialog = Scenes.Find<Dialog_DeleteDataUser>()!;
        dialog.Object.Get<TextField>(Reach.AllChildren)!.Content = "YES";
        dialog.DeleteDataUser();
        m_game.Pass(5);
        Assert.Null(Manager.CurrentEvent);
        Assert.Equal((0, 2), (GetEventProgress(NightRun), Tickets.TicketsCount));
        Assert.Equal(("character_dorrit_halloween", false), (PrizeInStore.m_identifier, PrizeInStore.IsHidden));
    }

    [Fact]
    public void A_save_from_the_cloud_leaves_tokens_and_tickets_as_they_are()
    {
        Join();
        CurrentCount = 70;
        Tickets.RemoveTickets(1);
        m_game.Restart();
        m_game.StepUntil(FestiveEventManager.EventIsActiveAndLoaded);

        bool isLoaded = false;
        Manager.StartRoutine(Community.Instance.CloudStore.LoadGameFromCloud(() => isLoaded = true));
        m_game.StepUntil(() => isLoaded);
        m_game.Pass(11);
        Assert.Equal((70, 1), (CurrentCount, Tickets.TicketsCount));
        Assert.Equal(("character_dorrit_halloween_sale_half", false), (PrizeInStore.m_identifier, PrizeInStore.IsHidden));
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
    public void A_bundle_that_has_failed_is_asked_for_again_at_the_next_refresh_and_no_sooner()
    {
        m_game.Service($"fault {NightRunBundle} http 500 times 1");
        FinishTutorial();
        m_game.Pass(5);
        Assert.Equal(1, m_game.Services.Count(NightRunBundle));
        Assert.Null(Manager.CurrentEvent);

        Refresh();
        Assert.Equal("event_intro", DialogStack.ShowingDialog);
    }

    [Fact]
    public void Whoever_closes_the_game_short_of_tickets_is_told_when_they_are_full()
    {
        Join();
        Tickets.RemoveTickets(2);
        App.Quit();
        m_game.Service("clock.offset +2h");
        m_game.Kill();
        Assert.Equal(1, m_game.Services.Count("notices.shown", "id=1"));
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

    [Fact]
    public void Idle_passes_allocate_and_log_nothing()
    {
        Join();
        CurrentCount = 70;
        Action pass = typeof(FestiveEventManager).GetMethod("TryPass", BindingFlags.NonPublic | BindingFlags.Instance)!.CreateDelegate<Action>(Manager);
        pass();
        int lines = 0;
        Log.Written += _ => lines++;
        Assert.Equal(0, Heap.BytesOf(() =>
        {
            for (int i = 0; i < 100; i++)
                pass();
        }));
        Assert.Equal(0, lines);
    }

    [Fact]
    public void A_promotion_comes_once_for_each_id_when_the_player_has_run_enough()
    {
        const string Promo = "Promo Special Event Dialog";

        m_game.Service("clock.offset 0");
        m_game.Service("flag events/promoevent true");
        Assert.Equal([false, true, false], [ComesAfter(runs: 5), ComesAfter(runs: 6), ComesAfter(runs: 7)]);
        m_game.Service("flag events/promoeventid 2");
        Assert.True(ComesAfter(runs: 7));

        bool ComesAfter(int runs)
        {
            PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, runs);
            m_game.Restart();
            ReachMainMenu();
            bool hasCome = false;
            for (m_game.Pass(1); DialogStack.IsDialogShown; m_game.Pass(1))
            {
                hasCome |= DialogStack.ShowingDialog == Promo;
                DialogStack.HideDialog();
            }
            return hasCome;
        }
    }

    static void FinishTutorial() => PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 2);

    void Join()
    {
        FinishTutorial();
        LeaveDialogsUntil("event_intro");
        LeaveDialogsUntil(null);
    }

    void ChooseEventOf(Characters.Type prize)
    {
        Carousel.FrontCharacter = prize;
        m_game.Step();
        CharacterSelection.Instance.Trigger_OnEventSelected();
    }

    void StartEventRun()
    {
        MenuTriggers.Instance.StartEventRun();
        m_game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        Kestro.Tracker!.Invulnerable = true;
    }

    /// <summary>The daily reward's page may come first.</summary>
    void ReachMainMenu()
    {
        m_game.StepUntil(() => GameState.IsSettled && !MenuStack.IsMoving);
        if (MenuStack.GetCurrentPageEnum() != MenuEnums.menu_main)
            MenuStack.MoveToPage(MenuEnums.menu_main, true);
    }

    void LeaveDialogsUntil(string? wanted) => m_game.StepUntil(() =>
    {
        if (DialogStack.IsDialogShown && DialogStack.ShowingDialog != wanted)
            m_game.Press(Key.Escape);
        return DialogStack.ShowingDialog == wanted;
    });

    void Refresh()
    {
        Manager.refreshEventConfigs = true;
        m_game.Pass(2);
    }

    void Serve(string path, string text) => m_game.Services.Home.Overlay.WriteText(path, text);

    sealed class PrizeChooser : Component
    {
        [RewardFunction]
        public void Choose(RewardArgs choice) => choice.storeEntry = StoreContent.GetStoreEntryForCharacter(Characters.Type.Dorrit_Halloween);
    }
}
