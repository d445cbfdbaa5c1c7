using static Farlane.Tests.Shopping;

namespace Farlane.Tests;

public class OffersTest
{
    static string[] Cards => [.. Scenes.FindAll<StoreEntryController>().Select(card => card.StoreEntry!.m_identifier)];

    [Fact]
    public void An_offer_takes_the_place_of_its_bundle_until_it_is_bought()
    {
        BootedGame game = Begin();
        Assert.False(OfferState.CanDisplayAll());
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 15);
        game.Open(MenuEnums.menu_store_rings);
        Assert.Equal(["offer_boosters"], Cards.Where(name => name.EndsWith("boosters")));

        OfferState.RegisterDisplay();
        game.Pass(.5);
        game.Tap("Buttons", "Buy");
        game.WhenIdle();

        Assert.Equal((1, "Bundle Purchase Complete"), (DialogStack.QueueSize, DialogStack.ShowingDialog));
        Assert.Equal(2, Scenes.FindAll<RestorePurchaseItemController>().Count());
        Assert.Equal(10, MenuBoosters.StockOf(PowerUps.Type.Booster_GoldenEnemy));
        Assert.Equal(["bundle_boosters"], Cards.Where(name => name.EndsWith("boosters")));
        Assert.Equal(0, OfferState.ShowNextOffer(1, out _));
    }

    [Fact]
    public void The_menu_s_button_goes_and_comes_with_the_connection()
    {
        BootedGame game = Begin();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 15);
        MenuMainMenu.Instance.CheckOfferButtonVisible();
        foreach ((string network, bool shows) in ((string, bool)[])[("on", true), ("off", false), ("on", true)])
        {
            game.Service($"network {network}");
            game.Pass(2);
            Assert.Equal(shows, MenuMainMenu.Instance.offerButton.Object.Active);
        }
    }

    [Theory]
    [InlineData("Targeted Offer Dialog", "20 head starts")]
    [InlineData("s_dialog_starter_pack", "25,000")]
    [InlineData(DailySubscription.OfferDialog, "55 more")]
    public void An_open_offer_follows_a_sale(string dialog, string text)
    {
        BootedGame game = Begin();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 15);
        OfferState.RegisterDisplay();
        if (DialogStack.ShowingDialog != dialog)
            DialogStack.ShowDialog(dialog);
        game.Pass(.5);
        ModifyStock("""
            [store entry]
            name = Pack Head Starts
            amount to add = 20
            [store entry]
            name = Starter Bundle GR
            rings to award = 25000
            [store entry]
            name = Pass First Reward
            stars to award = 60
            """);
        game.Step();
        Assert.Contains(Scenes.FindAll<Text>(), label => label.Content.Contains(text));
    }

    [Fact]
    public void The_starter_pack_lists_its_goods_and_not_the_mark_that_it_was_bought()
    {
        Begin().Buy("start_bundle_superkestro");
        Assert.Equal(7, Scenes.FindAll<RestorePurchaseItemController>().Length);
    }

    [Fact]
    public void What_was_paid_for_before_its_replacement_is_listed_when_it_comes()
    {
        BootedGame game = Begin("purchase.crash charged");
        Request("Bundle Runner");
        game.StepUntil(() => Startup.Services!.HasKilledGame);
        game.Service("flag productoverrides/pack_rings pack_stars");
        game.Kill();
        game.WhenIdle();
        Assert.Contains(Scenes.FindAll<Text>(), label => label.Content == "10,000 rings");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pass_that_runs_out_while_the_game_is_open_is_renewed_or_ends(bool renews)
    {
        BootedGame game = Begin("inbox.return off", "subscription.days 1", $"subscription.renew {(renews ? "on" : "off")}");
        game.Buy("Pass Monthly");
        CloseDialogs();
        DailySubscription.Instance.ShowDialog();
        game.SkipTime("25h");
        game.Pass(60);

        Assert.Equal(renews, DailySubscription.Instance.IsHeld);
        Assert.Equal(renews ? DailySubscription.RewardDialog : null, DialogStack.ShowingDialog);
        if (!renews)
            return;
        Assert.True(DailySubscription.Instance.infoSub!.lastExpireDateSubscription > DCTime.GetCurrentTime());
        Assert.Contains(Scenes.FindAll<Text>(), label => label.Content == DailySubscription.Instance.Describe("DIALOG_PASS_REWARD_EXPIRES"));
    }

    [Fact]
    public void The_arrows_go_round_the_offers_and_the_promotion()
    {
        BootedGame game = Begin();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 15);
        OfferState.RegisterDisplay();
        foreach ((string arrow, string dialog) in (ValueTuple<string, string>[])
            [("Next", "s_dialog_starter_pack"), ("Previous", "Targeted Offer Dialog"), ("Previous", "s_dialog_starter_pack")])
        {
            game.Tap("Arrows", arrow);
            Assert.Equal((1, dialog), (DialogStack.QueueSize, DialogStack.ShowingDialog));
        }
    }

    [Fact]
    public void A_promotion_to_which_the_player_has_stepped_does_not_pop_up_behind_the_offers()
    {
        BootedGame game = Begin();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 15);
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Session, 1);
        game.Open(MenuEnums.menu_store_rings);
        game.Open(MenuEnums.menu_main);
        game.Tap("Arrows", "Next");
        Assert.Equal("s_dialog_starter_pack", DialogStack.ShowingDialog);
        DialogStack.HideDialog();
        game.Pass(.2);
        Assert.NotEqual("s_dialog_starter_pack", DialogStack.ShowingDialog);
    }

    [Fact]
    public void A_slow_backend_opens_no_sheet_for_an_offer_from_which_the_player_has_stepped_on()
    {
        BootedGame game = Begin("fault api:/api/transaction/begin/google/ delay 1500");
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 40);
        PlayerStats.IncreaseDistance(PlayerStats.DistanceNames.DistanceRun_Total, 50_000);
        OfferState.RegisterDisplay();
        game.Pass(.5);
        game.Tap("Buttons", "Buy");
        game.Tap("Arrows", "Next");
        game.WhenIdle();
        Assert.Equal((0, "Targeted Offer Dialog"), (Charges, DialogStack.ShowingDialog));
    }

    [Fact]
    public void After_an_offer_that_is_shown_once_comes_the_one_behind_it()
    {
        BootedGame game = Begin();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 40);
        PlayerStats.IncreaseDistance(PlayerStats.DistanceNames.DistanceRun_Total, 50_000);
        OfferState.GetValidOffers()[0].m_showOnce = true;
        OfferState.RegisterDisplay();
        game.Tap("Arrows", "Next");
        Assert.Equal("Targeted Offer Dialog", DialogStack.ShowingDialog);
        Assert.Contains(Scenes.FindAll<StoreMonitor>(), price => price.Entry?.m_identifier == "offer_runner");
    }

    [Fact]
    public void A_promotion_of_the_server_leads_to_the_page_that_it_names()
    {
        BootedGame game = Begin("flag events/promoevent true", "flag events/promoeventstorelink true");
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 6);
        game.Restart();
        game.StepUntil(() => DialogStack.ShowingDialog == "Promo Special Event Dialog");
        game.Pass(.5);
        game.Tap("Buttons", "Show me");
        game.Pass(1);
        Assert.Equal(MenuEnums.menu_store_rings, MenuStack.GetCurrentPageEnum());
    }

    [Fact]
    public void A_replacement_is_on_the_shelf_before_anybody_has_asked_for_it()
    {
        Begin("flag productoverrides/ring_bundle_2 offer_runner");
        IEnumerable<string> shelf = StoreContent.StockList.Where(entry => !entry.IsHidden).Select(entry => entry.m_identifier);
        Assert.Equal(["offer_runner"], shelf.Intersect(["ring_bundle_2", "offer_runner"]));
    }

    [Theory]
    [InlineData("pack_rings bundle_runner")]
    [InlineData("pack_rings bundle_stargazer", "pack_stars bundle_boosters", "pack_head_starts bundle_runner")]
    public void Replacements_that_would_put_a_pack_into_itself_leave_the_rest_of_it(params string[] replacements)
    {
        BootedGame game = Begin([.. replacements.Select(replacement => "flag productoverrides/" + replacement)]);
        game.Open(MenuEnums.menu_store_rings);
        game.Buy("Bundle Runner");
        Assert.Equal(8, PowerUpsInventory.GetPowerUpCount(PowerUps.Type.SuperHeadStart, Characters.Type.Kestro));
    }

    [Theory]
    [InlineData("Bundle Runner")]
    [InlineData("Offer Runner")]
    [InlineData(StorePromoManager.StarterBundleId)]
    public void A_pack_that_holds_nothing_but_itself_is_offered_nowhere(string name)
    {
        BootedGame game = Begin();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, name == "Offer Runner" ? 40 : 0);
        PlayerStats.SetDistanceToValue(PlayerStats.DistanceNames.DistanceRun_Total, 50000);
        game.Open(MenuEnums.menu_store_rings);
        StoreContent.StoreEntry pack = Entry(name);
        Assert.Contains(pack.m_identifier, Cards);

        foreach (string item in pack.m_metaItemIds.Where(item => Entry(item).m_type != StoreContent.EntryType.Meta))
            game.Service($"flag productoverrides/{StoreContent.FormatIdentifier(item)} {pack.m_identifier}");
        FeatureState.Restart();
        game.Pass(3);

        Assert.DoesNotContain(pack.m_identifier, Cards);
        Assert.DoesNotContain(OfferState.GetValidOffers(), offer => offer.m_storeOfferName == pack.m_identifier);
        Assert.Equal(!pack.IsOneShot, StorePromoManager.Instance.IsActive(StorePromoManager.StorePromotionRoots.Starter_pack));
        Assert.Null(Request(name));

        PromoSpecialEvent.Instance.Set(FestiveEventFileDownloader.GetPlatformCompatabilityString(), name, "Look!", "Look!", true, null, null);
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 6);
        game.Open(MenuEnums.menu_main);
        game.Pass(2);
        Assert.NotEqual("Promo Special Event Dialog", DialogStack.ShowingDialog);
    }

    [Fact]
    public void A_replacement_that_comes_while_the_page_is_open_takes_the_card_and_is_not_sold_by_the_old_one()
    {
        BootedGame game = Begin();
        StoreContent.StoreEntry replaced = Entry("Ring Bundle 2");
        game.Open(MenuEnums.menu_store_rings);
        game.Service("flag productoverrides/ring_bundle_2 offer_runner");
        FeatureState.Restart();
        game.StepUntil(() => Cards.Contains("offer_runner"));
        StoreEvents.Buy(replaced);
        game.WhenIdle();
        Assert.Empty(Orders);
    }

    [Fact]
    public void The_starter_pack_pops_up_once_after_its_runs_and_gives_way_to_double_rings_when_bought()
    {
        BootedGame game = Begin("flag x2_rings/enabled true", "flag x2_rings/end_date 1/6/2026_12.00.00");
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Session, 1);
        foreach ((int runs, int seen) in (ValueTuple<int, int>[])[(7, 0), (8, 1), (9, 1)])
        {
            PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, runs);
            EventDispatch.GenerateEvent("MainMenuActive");
            game.Pass(.2);
            Assert.Equal(seen, PlayerStats.GetStat(PlayerStats.StatNames.StarterPackSeen));
            CloseDialogs();
        }

        game.Buy(StorePromoManager.StarterBundleId);
        game.Buy("Ring Bundle 1");
        Assert.Equal(10000 + 2 * 5000, Wallet.Rings);

        CloseDialogs();
        StorePromoManager.Instance.ShowActiveDialog();
        Assert.True(DialogStack.IsDialogShown);
        game.SkipTime("25h");
        game.Step(2);
        Assert.False(DoubleStoreRings.DoubleRingsActive);
        Assert.NotEqual("s_dialog_generic_store_promo", DialogStack.ShowingDialog);
    }

    [Theory]
    [InlineData(30, 1, "Dialog_New_High_Score", "Targeted Offer Dialog", "s_dialog_starter_pack", "Mission Incentives Dialog")]
    [InlineData(30, 0, "Dialog_New_High_Score", "Mission Incentives Dialog")]
    [InlineData(9, 1, "Dialog_New_High_Score", "Mission Incentives Dialog")]
    public void What_is_sold_waits_for_a_run_and_then_its_turn_and_a_child_finds_it_in_the_store_only(int age, int runsToday, params string[] dialogs)
    {
        BootedGame game = Begin();
        AgeGateController.Instance.PlayerConfirm_Age(age, "None");
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 15);
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Session, runsToday);
        EventDispatch.GenerateEvent("NewHighScore");
        game.Open(MenuEnums.menu_store_rings);
        Assert.Contains("offer_boosters", Cards);

        game.Open(MenuEnums.menu_main);
        foreach (string dialog in dialogs)
        {
            Assert.Equal(dialog, DialogStack.ShowingDialog);
            DialogStack.HideDialog();
            game.Pass(.2);
        }
        Assert.False(DialogStack.IsDialogShown);
    }

    [Theory]
    [InlineData("english=Hi=there;french=Salut", "Hi=there")]
    [InlineData("nonsense;english_us=Howdy;english=Hi", "Howdy")]
    [InlineData("german=Hallo", "Not available")]
    public void A_promotion_in_the_server_s_words_is_shown_and_pays_once(string titles, string shown)
    {
        BootedGame game = Begin();
        Assert.True(Dialog_PromoSpecialEvent.Display(new() { itemId = "gift", titles = titles.Split(';'), freeStarRings = 7 }));
        Assert.Contains(Scenes.FindAll<Text>(), label => label.Content == shown);

        game.Pass(.5);
        game.Press(Key.Enter);
        game.Press(Key.Enter);
        Assert.Equal((0, 7), Wallet);
    }
}
