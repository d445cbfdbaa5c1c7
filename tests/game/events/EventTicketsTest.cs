using static Farlane.Game.EventProgress;

namespace Farlane.Tests;

public class EventTicketsTest : EventWorld
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Tokens_and_tickets_outlast_a_crash_and_a_start_without_network(bool isRunGivenUp)
    {
        Join();
        StartEventRun();
        CollectableCollected();
        CollectableCollected();
        GameState.RequestMode(GameState.Mode.PauseMenu);
        if (isRunGivenUp)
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
    public void A_change_of_the_devices_clock_during_the_game_earns_no_ticket()
    {
        Join();
        Tickets.RemoveTickets(2);
        m_game.Service("clock.device +3d");
        m_game.Pass(2);
        Assert.Equal(0, Tickets.TicketsCount);
    }

    [Theory]
    [InlineData(false)]

    // As on Windows.
    [InlineData(true)]
    public void Tickets_fall_due_while_a_laptop_sleeps_that_wakes_up_without_a_connection(bool gameTimeRunsOn)
    {
        Join();
        Tickets.RemoveTickets(2);
        m_game.Service("network off");
        if (gameTimeRunsOn)
        {
            m_game.Clock.Step = 65 * 60;
            m_game.Step();
            m_game.Clock.Step = 1 / 60d;
        }
        else
            m_game.Service("clock.device +65m");
        m_game.Pass(11);
        Assert.Equal((2, 25), (Tickets.TicketsCount, Math.Round(Tickets.TimeUntilNextFreeTicketInt / 60.0)));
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
        Assert.Equal(DayNightController.TimeOfDay.day, DayNightController.GetCurrent());
    }

    [Fact]
    public void Night_Run_begins_at_night_and_the_next_plain_run_by_day()
    {
        Join();
        StartEventRun();
        Assert.Equal(DayNightController.TimeOfDay.night, DayNightController.GetCurrent());

        MenuTriggers.Instance.Trigger_QuitMidGame();
        m_game.StepUntil(() => GameState.IsSettled);
        MenuTriggers.Instance.Trigger_StartGame();
        m_game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game);
        Assert.Equal(DayNightController.TimeOfDay.day, DayNightController.GetCurrent());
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

        // Nobody pays for the upgrades of a courier who is not his.
        m_game.DieForGood();
        IEnumerable<DialogContent_Hints.Hint> tips = Enumerable.Range(0, 100).Select(_ => DialogContent_Hints.GetHint());
        Assert.DoesNotContain(tips, tip => tip.EntryAt(0)?.m_type == StoreContent.EntryType.Upgrade);
        m_game.Press(button);
        m_game.WaitForRun();
        Assert.Equal(runner, CharacterState.Instance.ActiveCharacter);
        Assert.Equal(ticketsLeft, Tickets.TicketsCount);
        Assert.Equal(button == "Ticket", TokensOnTheRoad > 0);
    }

    [Fact]
    public void Whoever_was_lent_does_not_run_from_the_missions_page_either()
    {
        Join();
        Carousel.FrontCharacter = Characters.Type.Dorrit_Halloween;
        MenuTriggers.Instance.StartEventRun();
        m_game.WaitForRun();
        m_game.DieForGood();
        m_game.GoHome();
        m_game.Open(MenuEnums.menu_missions);
        m_game.Press("Play");
        m_game.WaitForRun();
        Assert.Equal(Characters.Type.Kestro, CharacterState.Instance.ActiveCharacter);
    }

    [Fact]
    public void The_last_booster_picked_by_key_leads_to_the_ticket_that_stands_in_the_place_of_Play()
    {
        Join();
        StartEventRun();
        m_game.DieForGood();
        m_game.Open(MenuEnums.menu_boosters);
        m_game.Press(Key.Tab);
        foreach (string card in (string[])["Spring Bonus", "Enemy Combo", "Score Bonus"])
        {
            Focus.Select(Scenes.Find($"Boosters/{card}"));
            m_game.Pass(1);
            m_game.Press(Key.Enter);
        }
        m_game.Press(Key.Enter);
        m_game.Pass(1);
        Assert.Equal(("Ticket", Boosters.BoostersSlots, 1), (Focus.Selected?.Name, Boosters.GetNumberOfSelectedBoosters(), Tickets.TicketsCount));

        m_game.Press(Key.Enter);
        m_game.WaitForRun();
        Assert.Equal(0, Tickets.TicketsCount);
    }

    [Theory]
    [InlineData(MenuEnums.menu_game_over, "Again")]
    [InlineData(MenuEnums.menu_boosters, "Play")]
    public void An_event_that_ends_after_a_run_leaves_an_ordinary_run_in_its_place(MenuEnums page, string button)
    {
        Join();
        Carousel.FrontCharacter = Characters.Type.Dorrit_Halloween;
        MenuTriggers.Instance.StartEventRun();
        m_game.WaitForRun();
        m_game.DieForGood();
        m_game.Open(page);
        m_game.SkipTime("30d");
        m_game.Press(button);
        m_game.WaitForRun();
        Assert.Equal(Characters.Type.Kestro, CharacterState.Instance.ActiveCharacter);
    }

    [Theory]
    [InlineData(FestiveEvent.EventAccess.Ticket, 48, 1)]
    [InlineData(FestiveEvent.EventAccess.Ticket, 1, 0)]
    [InlineData(FestiveEvent.EventAccess.Open, 48, 0)]
    public void Whoever_closes_the_game_short_of_tickets_is_told_when_they_are_full_if_the_event_takes_them_then(
        FestiveEvent.EventAccess access, int hoursLeft, int notices)
    {
        Join();
        Tickets.GiveTickets(-2);
        NightRun.m_eventAccessType = access;
        NightRun.m_dEndDate = DCTime.GetCurrentTimeUtc().AddHours(hoursLeft);
        App.Quit();
        m_game.Service("clock.offset +2h");
        m_game.Kill();
        Assert.Equal(notices, m_game.Services.Count("notices.shown", "id=1"));
    }
}
