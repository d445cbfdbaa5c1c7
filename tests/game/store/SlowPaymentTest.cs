using static Farlane.Tests.Shopping;

namespace Farlane.Tests;

/// <summary>The sheet has closed, the server takes its time, and the player goes on.</summary>
public class SlowPaymentTest
{
    readonly BootedGame m_game = Begin("fault api:/api/transaction/report/google/ delay 4000");

    [Fact]
    public void The_confirmation_waits_for_the_end_of_a_run()
    {
        Request("Ring Bundle 1");
        m_game.StepUntil(() => Charges == 1);
        StartRun();
        Assert.True(StorePurchases.IsPurchaseInProgress());
        m_game.WhenIdle();
        Assert.Equal((5000, false), (Wallet.Rings, DialogStack.IsDialogShown));

        GameState.RequestReset(GameState.Mode.Menu);
        m_game.StepUntil(() => DialogStack.ShowingDialog == "Purchase Complete Dialog");
    }

    [Theory]
    [InlineData(MenuEnums.menu_main)]
    [InlineData(MenuEnums.menu_store_rings)]
    public void A_sheet_that_would_open_after_its_page_was_left_stays_away_and_nobody_is_charged_or_told(MenuEnums page)
    {
        m_game.Service("fault api:/api/transaction/begin/google/ delay 1500");
        m_game.Open(page);
        Request("Ring Bundle 1");
        m_game.Pass(.5);
        if (page != MenuEnums.menu_main)
            m_game.Press(Key.Escape);
        StartRun();
        m_game.WhenIdle();

        Assert.Equal((0, 1), (m_game.Services.Count("purchasing.sheet"), m_game.Count("OnStorePurchaseCompleted")));
        GameState.RequestReset(GameState.Mode.Menu);
        m_game.StepUntil(() => GameState.IsSettled);
        m_game.Pass(1);
        Assert.False(DialogStack.IsDialogShown);
    }

    [Fact]
    public void The_gateway_s_own_delay_opens_no_sheet_over_a_run_either()
    {
        m_game.Service("fault gateway.open delay 1500");
        Request("Ring Bundle 1", TransactionBackup.StoreType.PayTm);
        m_game.StepUntil(() => m_game.Services.Count("gateway.open") == 1);
        StartRun();
        m_game.WhenIdle();

        Assert.Equal((0, 0), (Charges, Backups.Count));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_promotion_that_ends_before_the_goods_come_still_gives_what_the_card_said(bool isClosedMeanwhile)
    {
        DoubleRings();
        m_game.StepUntil(() => DoubleStoreRings.DoubleRingsActive);
        m_game.Open(MenuEnums.menu_store_rings);
        Request("Ring Bundle 1");
        m_game.StepUntil(() => Charges == 1);
        m_game.Pass(.5);
        m_game.SkipTime("25h");
        if (isClosedMeanwhile)
        {
            m_game.Service("fault api:/api/transaction/report/google/ off");
            m_game.Kill();
        }
        else
            m_game.Press(Key.Escape);
        m_game.WhenIdle();

        Assert.Equal((10000, false), (Wallet.Rings, DoubleStoreRings.DoubleRingsActive));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_pack_whose_sale_ends_before_it_comes_still_brings_what_the_card_said(bool isClosedMeanwhile, bool isOpenedAlready)
    {
        ModifyStock("""
            [store entry]
            name = Pack Rings
            on sale = true
            rings to award = 25000
            [store entry]
            name = Pack Super Head Starts
            on sale = true
            amount to add = 20
            """);
        Assert.Equal("20 super head starts", StoreTexts.Description(Entry("Pack Super Head Starts")));
        Request("Bundle Runner");
        m_game.StepUntil(() => isOpenedAlready ? StorePurchases.IsHandingOver : Charges == 1);
        if (isClosedMeanwhile)
        {
            m_game.Service("fault api:/api/transaction/report/google/ off");
            m_game.Kill();
        }
        else
            StoreModifier.Restart();
        m_game.WhenIdle();

        int headStarts = PowerUpsInventory.GetPowerUpCount(PowerUps.Type.SuperHeadStart, Characters.Type.Kestro);
        Assert.Equal((25000, 20), (Wallet.Rings, headStarts));
        Assert.Equal((10000, 8), (Entry("Pack Rings").m_awards.m_playerRings, Entry("Pack Super Head Starts").m_powerUpCount));
    }

    [Fact]
    public void A_promotion_or_a_replacement_that_begins_under_a_payment_is_on_as_soon_as_it_is_broken_off()
    {
        m_game.Service("purchase.answer ask");
        m_game.Service("flag productoverrides/pack_rings pack_stars");
        Request("Ring Bundle 1");
        m_game.StepUntil(() => m_game.Services.Count("purchasing.sheet") == 1);
        DoubleRings();
        m_game.Pass(3);
        Assert.Equal("pack_rings", Entry("Pack Rings").m_identifier);
        m_game.Press(Key.Escape);
        m_game.WhenIdle();

        Assert.Equal((true, "pack_stars"), (DoubleStoreRings.DoubleRingsActive, Entry("Pack Rings").m_identifier));
    }

    [Fact]
    public void Rings_bought_for_one_courier_s_upgrade_are_not_spent_on_another_s()
    {
        CharacterState.UnlockCharacter(Characters.Type.Zumbo);
        Request("Kestro Magnet");
        AcceptBundle();
        Carousel.FrontCharacter = Characters.Type.Zumbo;
        m_game.WhenIdle();

        Assert.Equal((5000, 1), (Wallet.Rings, m_game.Count("OnStorePurchaseCompleted")));
    }

    [Fact]
    public void A_run_cannot_be_ended_under_the_payment_for_its_revive()
    {
        StartRun();
        m_game.StepUntil(() => MenuStack.GetCurrentPageEnum() == MenuEnums.menu_revive_continue, seconds: 90);
        m_game.Pass(1);
        Button("Revive").Submit();
        AcceptBundle();
        m_game.Read(Button("End run"));
        Button("End run").Submit();
        Assert.NotEmpty(Scenes.FindAll<MenuBusyThrobber>());
        m_game.WhenIdle();

        Assert.Equal((1, 0), (m_game.Count("OnContinueGameOk(False)"), m_game.Count("OnContinueGameCancel")));
    }

    static QVButton Button(string name) => Scenes.FindAll<QVButton>().Single(button => button.Object.Name == name);

    /// <summary>For a day.</summary>
    void DoubleRings()
    {
        m_game.Service("flag starter_pack/enabled false");
        m_game.Service("flag x2_rings/enabled true");
        m_game.Service("flag x2_rings/end_date 1/6/2026_12.00.00");
        FeatureState.Restart();
    }

    void StartRun()
    {
        MenuTriggers.Instance.Trigger_StartGame();
        m_game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game);
    }

    void AcceptBundle()
    {
        m_game.Pass(.5);
        m_game.Tap("Buttons", "Buy");
    }
}
