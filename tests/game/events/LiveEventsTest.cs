using System.Reflection;
using static Farlane.Game.EventProgress;

namespace Farlane.Tests;

/// <summary>An event from its introduction to its prize, or to its loss.</summary>
public class LiveEventsTest : EventWorld
{
    static StoreContent.StoreEntry PrizeInStore => StoreContent.GetStoreEntryForCharacter(Characters.Type.Dorrit_Halloween)!;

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
        Assert.Equal("7/60", SummaryOf(Manager.CurrentEvent!));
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
    public void The_price_that_a_courier_has_named_holds_when_the_event_ends_meanwhile()
    {
        Join();
        CurrentCount = 58;
        RingStorage.TotalStarRings = 100;
        Carousel.FrontCharacter = Characters.Type.Dorrit_Halloween;
        m_game.Press("Unlock");
        m_game.SkipTime("10d");
        m_game.Pass(1);
        m_game.Press("Join");
        Assert.Equal(100 - 26, RingStorage.TotalStarRings);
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

    /// <summary>
    /// The first section is two thirds of a short run. 60 lanterns in five days of three such runs need three there, two of them while
    /// pieces of the day's puzzle, from which lanterns keep away, still lie on the road.
    /// </summary>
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
            Array.Fill(DCs.GetPieces(), run % 3 == 2);
            StartEventRun();
            tokens += TokensOnTheRoad;
            MenuTriggers.Instance.Trigger_QuitMidGame();
            ReachMainMenu();
            LeaveDialogsUntil(null);
        }
        Assert.InRange(tokens, 3 * Runs, 6 * Runs);
    }

    [Fact]
    public void After_a_run_was_given_up_the_next_has_tokens_from_whichever_page_it_starts()
    {
        Join();
        StartEventRun();
        MenuStack.RequestPageEnum = MenuEnums.menu_missions;
        MenuTriggers.Instance.Trigger_QuitMidGame();
        m_game.StepUntil(() => GameState.IsSettled);
        StartEventRun();
        Assert.NotEqual(0, TokensOnTheRoad);
    }

    [Fact]
    public void An_event_goes_on_before_the_main_menu_has_shown()
    {
        Join();
        PropertyStore.SaveAfter(() => MissionTracker.CompleteMission(MissionTracker.CurrentActiveMission[0], purchased: false));
        m_game.Restart();
        m_game.StepUntil(() => Manager.CurrentEvent is not null);
        Assert.True(MenuStack.IsForcedPagedInsteadOfDefault);
        StartEventRun();
        Assert.NotEqual(0, TokensOnTheRoad);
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
        Assert.Equal("0/60", SummaryOf(Manager.CurrentEvent!));

        StartEventRun();
        Assert.NotEqual(0, TokensOnTheRoad);
    }

    [Fact]
    public void Deleting_the_data_takes_tokens_and_discount_along()
    {
        Join();
        CurrentCount = 50;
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
    public void A_prize_that_was_won_is_for_sale_in_a_save_that_has_not_won_it()
    {
        Join();
        DEBUG_CheatFillCounter();
        LeaveDialogsUntil("event_success");
        LeaveDialogsUntil(null);
        PropertyStore.Reset(loadingStateOk: true);
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        m_game.Pass(1);
        Assert.False(CharacterState.CharacterUnlocked(Characters.Type.Dorrit_Halloween));
        Assert.False(PrizeInStore.IsHidden);
    }

    [Fact]
    public void A_save_from_the_cloud_leaves_tokens_and_tickets_as_they_are()
    {
        Join();
        CurrentCount = 35;
        Tickets.RemoveTickets(1);
        m_game.Restart();
        m_game.StepUntil(FestiveEventManager.EventIsActiveAndLoaded);

        bool isLoaded = false;
        Manager.StartRoutine(Community.Instance.CloudStore.LoadGameFromCloud(() => isLoaded = true));
        m_game.StepUntil(() => isLoaded);
        m_game.Pass(11);
        Assert.Equal((35, 1), (CurrentCount, Tickets.TicketsCount));
        Assert.Equal(("character_dorrit_halloween_sale_half", false), (PrizeInStore.m_identifier, PrizeInStore.IsHidden));
    }

    [Fact]
    public void After_a_no_no_notice_comes_or_is_asked_about_until_the_player_says_yes_in_the_options()
    {
        Join();
        LocalNotifications.ScheduleLocalNotification(3, LocalNotifications.TYPE.TICKETS_READY);
        AnswerInOptions("Decline");
        m_game.Pass(2);
        Assert.Equal(0, m_game.Services.Count("notices.shown"));

        (int scheduled, int asked) = SoFar();
        m_game.Restart();
        Refresh();
        Tickets.RemoveTickets(1);
        Assert.Equal((scheduled, asked), SoFar());

        AnswerInOptions("Accept");
        m_game.Press(Key.Escape);
        m_game.Pass(2);
        Assert.Equal((scheduled + 1, asked + 1), SoFar());

        (int, int) SoFar()
            => (m_game.Services.Count("notices.schedule"), m_game.Services.Count("java:ZVGlobal.ZVRequestNotificationPermissions"));

        void AnswerInOptions(string button)
        {
            m_game.Open(MenuEnums.menu_options);
            m_game.Tap("Doors", "Notices");
            m_game.Tap("Buttons", button);
        }
    }

    [Fact]
    public void Whoever_has_won_is_not_called_back()
    {
        Join();
        Refresh();
        Tickets.RemoveTickets(1);
        DEBUG_CheatFillCounter();
        LeaveDialogsUntil("event_success");
        LeaveDialogsUntil(null);
        Refresh();
        m_game.SkipTime("9d");
        m_game.Step(2);
        Assert.Equal(0, m_game.Services.Count("notices.shown"));
    }

    [Fact]
    public void Whoever_comes_too_late_to_be_invited_is_not_called()
    {
        m_game.SkipTime("6d");
        FinishTutorial();
        Refresh();
        m_game.SkipTime("3d");
        m_game.Step(2);
        Assert.Equal(0, m_game.Services.Count("notices.shown"));
    }

    [Fact]
    public void Notices_that_wait_follow_the_player_into_another_language()
    {
        Join();
        Refresh();
        Tickets.RemoveTickets(1);
        QVLanguage.State.ForceCurrentLanguage(QVLanguageState.Language.German);
        string title = FestiveEventLocalisation.GetEventDialogString(NightRun, FestiveEventLocalisation.EventStrings.TITLE);
        Assert.Equal((1, 1), (Scheduled(QVLanguage.Strings.Format("EVENT_ABOUT_TO_END", title)), Scheduled(QVLanguage.Strings.GetString("FULL_TICKETS"))));

        int Scheduled(string text) => m_game.Services.Count("notices.schedule", $"text={text}");
    }

    [Fact]
    public void Idle_passes_allocate_and_log_nothing()
    {
        Join();
        CurrentCount = 35;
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

    void ChooseEventOf(Characters.Type prize)
    {
        Carousel.FrontCharacter = prize;
        m_game.Step();
        CharacterSelection.Instance.Trigger_OnEventSelected();
    }

    /// <summary>The daily reward's page may come first.</summary>
    void ReachMainMenu()
    {
        m_game.StepUntil(() => GameState.IsSettled && !MenuStack.IsMoving);
        if (MenuStack.GetCurrentPageEnum() != MenuEnums.menu_main)
            MenuStack.MoveToPage(MenuEnums.menu_main, true);
    }
}
