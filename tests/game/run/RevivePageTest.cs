using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

public class RevivePageTest
{
    readonly BootedGame m_game = BootedGame.InRun();

    [Fact]
    public void The_free_revive_comes_once_then_the_price_doubles_and_is_told_also_to_whoever_cannot_pay()
    {
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.FreeRevive, Carousel.FrontCharacter, 1, false);
        RingStorage.TotalStarRings = 10;
        m_game.Die();
        Assert.Null(Button("Revive"));
        m_game.Press("Revive free");

        foreach ((string price, int left) in ((string, int)[])[("1", 9), ("2", 7), ("4", 3)])
        {
            m_game.Die();
            Assert.Equal((price, null, null), (Says("Face/Price"), Button("Revive free"), Button("Watch")));
            m_game.Press("Revive");
            Assert.Equal((GameState.Mode.Game, left), (GameState.GetMode(), RingStorage.TotalStarRings));
        }

        m_game.Die();
        m_game.Press("Revive");
        Assert.Equal((true, 3), (DialogStack.IsDialogShown, RingStorage.TotalStarRings));
        Shopping.CloseDialogs();

        m_game.Press("End run");
        m_game.Press("Again");
        m_game.WaitForRun();
        m_game.Die();
        Assert.NotNull(Button("Revive free"));
    }

    [Fact]
    public void A_limit_of_revives_holds_for_each_run_by_itself()
    {
        MenuReviveScreen page = (MenuReviveScreen)MenuSceneRegistrar.GetMenuRootFromEnum(MenuEnums.menu_revive_continue)!;
        (page.m_maxRevivesLimit, page.m_maxRevivesPerRun, RingStorage.TotalStarRings) = (true, 1, 10);
        for (int run = 0; run < 2; run++)
        {
            m_game.Die();
            m_game.Press("Revive");
            m_game.Die();
            Assert.True(Shows(MenuEnums.menu_game_over));
            m_game.Press("Again");
            m_game.WaitForRun();
        }
    }

    [Fact]
    public void The_offer_runs_out_after_eight_seconds_of_the_players_attention()
    {
        RingStorage.TotalStarRings = 1;
        m_game.Die();
        m_game.Pass(4);
        Dialog_QuitConfirmation.Display();
        m_game.Pass(5);
        m_game.Press(Key.Escape);
        m_game.Pass(3.5);
        Assert.True(Shows(MenuEnums.menu_revive_continue));

        m_game.Pass(1);
        Assert.True(Shows(MenuEnums.menu_game_over));
        Assert.Equal((1, 1), (m_game.Count("OnGameFinished"), RingStorage.TotalStarRings));
    }

    [Fact]
    public void Down_and_Enter_end_the_run_and_spend_nothing()
    {
        RingStorage.TotalStarRings = 1;
        m_game.Die();
        m_game.Read(Button("End run")!);
        m_game.Press(Key.Down);
        m_game.Press(Key.Enter);
        m_game.WaitFor(MenuEnums.menu_game_over);
        Assert.Equal(1, RingStorage.TotalStarRings);
    }

    [Fact]
    public void Only_Enter_on_the_frame_around_it_buys_a_revive()
    {
        RingStorage.TotalStarRings = 1;
        m_game.Die();
        m_game.Read(Button("Revive")!);
        m_game.Press(Key.Enter);
        m_game.Press(Key.Space);
        Assert.Equal(("Revive", 1), (Focus.Selected?.Name, RingStorage.TotalStarRings));
        m_game.Press(Key.Enter);
        Assert.Equal(0, RingStorage.TotalStarRings);
    }

    [Fact]
    public void Without_star_rings_Enter_leads_to_the_results_and_not_to_the_store()
    {
        m_game.Die();
        m_game.Read(Button("End run")!);
        m_game.Press(Key.Enter);
        m_game.WaitFor(MenuEnums.menu_game_over);
    }

    [Fact]
    public void A_video_that_never_opens_ends_the_run_but_not_one_that_has_gone_on_meanwhile()
    {
        RingStorage.TotalStarRings = 3;
        ReviveMenuVideoFailSafteyNet net = Scenes.Find<ReviveMenuVideoFailSafteyNet>()!;
        m_game.Die();
        net.CheckForAdvertStart();
        m_game.Press("Revive");
        m_game.Die();
        m_game.Pass(5.5);
        Assert.Equal(0, m_game.Count("OnGameFinished"));

        net.CheckForAdvertStart();
        EventDispatch.GenerateEvent("VideoReviveRequested", false);
        m_game.Pass(4.5);
        Assert.Equal(0, m_game.Count("OnGameFinished"));
        m_game.Pass(1);
        Assert.Equal(1, m_game.Count("OnGameFinished"));
    }

    [Fact]
    public void The_offers_come_back_after_a_video_that_was_closed_early()
    {
        RingStorage.TotalStarRings = 3;
        m_game.Die();
        Scenes.Find<ReviveMenuVideoFailSafteyNet>()!.CheckForAdvertStart();
        EventDispatch.GenerateEvent("VideoReviveRequested", false);
        EventDispatch.GenerateEvent("3rdPartyActive");
        m_game.Pass(6);
        Assert.Null(Button("Revive"));

        EventDispatch.GenerateEvent("3rdPartyInactive");
        m_game.Pass(1);
        Assert.False(Button("End run")!.IsInteractable());
        m_game.Press("Revive");
        Assert.Equal((GameState.Mode.Game, 0), (GameState.GetMode(), PlayerStats.GetStat(PlayerStats.StatNames.VideoRevives_Run)));
    }

    [Fact]
    public void Old_revive_tokens_become_star_rings_in_the_main_menu()
    {
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.Respawn, Carousel.FrontCharacter, 3, false);
        EventDispatch.GenerateEvent("ABTestingReady");
        MenuTriggers.Instance.Trigger_QuitMidGame();
        m_game.WaitFor(MenuEnums.menu_main);
        Assert.Equal((3, 0), (RingStorage.TotalStarRings, PowerUpsInventory.GetPowerUpCount(PowerUps.Type.Respawn, Carousel.FrontCharacter)));
    }
}
