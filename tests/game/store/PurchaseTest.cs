using static Farlane.Game.StoreContent;
using static Farlane.Tests.Shopping;

namespace Farlane.Tests;

/// <summary>Buying for rings and star rings, rewards, and what the server changes.</summary>
public class PurchaseTest
{
    readonly BootedGame m_game = Begin();

    static int HeadStarts => PowerUpsInventory.GetPowerUpCount(PowerUps.Type.HeadStart, Characters.Type.Kestro);
    static int MagnetLevel => PowerUpsInventory.GetPowerUpLevel(PowerUps.Type.Magnet, Characters.Type.Kestro);

    [Theory]
    [InlineData("Buy", "pay", 4000, 3)]
    [InlineData("Buy", "cancel", 100, 0)]
    [InlineData("Other", "pay", 100, 0)]
    [InlineData(null, "pay", 100, 0)]
    public void A_shortfall_offers_the_smallest_bundle_and_ends_once_however_it_is_left(string? button, string answer, int rings, int headStarts)
    {
        Fill(100);
        m_game.Service($"purchase.answer {answer}");
        Request("Head Start 3");
        m_game.Pass(.5);
        if (button is null)
            DialogStack.HideDialog();
        else
            m_game.Tap("Buttons", button);
        m_game.WhenIdle();

        Assert.Equal((rings, headStarts, 1), (Wallet.Rings, HeadStarts, m_game.Count("OnStorePurchaseCompleted")));
    }

    [Theory]
    [InlineData(true, 4000, 3)]
    [InlineData(false, 100, 0)]
    public void A_child_pays_for_a_shortfall_only_behind_the_parental_gate(bool isPassed, int rings, int headStarts)
    {
        GameSettings.Set("platform", "iphone");
        AgeGateController.Instance.PlayerConfirm_Age(9, "None");
        Fill(100);
        Request("Head Start 3");
        m_game.Pass(.5);
        m_game.Tap("Buttons", "Buy");
        Assert.Equal("Parent Gate Dialog", DialogStack.ShowingDialog);
        if (isPassed)
            ParentalGateController.Instance.SuccessAnswer();
        DialogStack.HideDialog();
        m_game.WhenIdle();

        Assert.Equal((rings, headStarts, 1), (Wallet.Rings, HeadStarts, m_game.Count("OnStorePurchaseCompleted")));
    }

    [Fact]
    public void An_upgrade_follows_its_levels_into_star_rings_and_stops_at_the_top()
    {
        StoreEntry magnet = Entry("Kestro Magnet");
        Fill(magnet.m_cost.m_baseCost.Take(11).Sum() + 50, stars: 3);
        for (int level = 1; level <= 10; level++)
            Request(magnet.m_identifier);
        Assert.Equal(((50, 3), 10), (Wallet, MagnetLevel));
        Assert.False(StoreUtils.IsAffordable(magnet, Characters.Type.Kestro));

        Fill(50, stars: 12);
        for (int press = 0; press < 3; press++)
            Request(magnet.m_identifier);
        Assert.Equal(((50, 0), 12), (Wallet, MagnetLevel));
        Assert.Equal(12, PlayerStats.GetStat(PlayerStats.StatNames.ShopPurchases_Total));
    }

    [Theory]
    [InlineData(0, "Lasts 4.5 <color=#27693A>–› 4.9</color> s")]
    [InlineData(12, "Lasts 9 s")]
    public void The_upgrades_page_tells_how_long_a_dash_really_burns_and_will_burn_at_the_next_level(uint level, string effect)
    {
        PowerUpsInventory.ModifyPowerUpLevel(PowerUps.Type.DashLength, Characters.Type.Kestro, level);
        m_game.CloseDialogs();
        m_game.Open(MenuEnums.menu_store_upgrades);
        Assert.Contains(Scenes.FindAll<Text>(), label => label.Content == effect);
    }

    [Fact]
    public void What_cannot_be_paid_for_ends_as_a_failure_and_changes_nothing()
    {
        Fill(399);
        Entry("Head Start 3").m_payment = PaymentMethod.EventLinked;
        string[] unpayable = ["Head Start", "Head Start 3", "VideosForRings"];
        foreach (string name in unpayable)
            StorePurchases.RequestPurchase(name, StorePurchases.LowCurrencyResponse.Fail);

        Assert.Equal(((399, 0), 0, unpayable.Length), (Wallet, HeadStarts, m_game.Count("OnStorePurchaseCompleted")));
        Assert.False(StoreUtils.IsStoreActive());
    }

    [Fact]
    public void A_courier_bought_without_a_connection_is_fetched_when_there_is_one()
    {
        Fill(90000);
        m_game.Service("network off");
        m_game.Pass(1.5);
        Assert.NotNull(Request(CharacterContentManager.GetStoreID(Characters.Type.Tobbin)));
        Assert.True(CharacterState.CharacterUnlocked(Characters.Type.Tobbin));

        m_game.Service("network on");
        m_game.StepUntil(() => !CharacterContentManager.GetIsDownloadRequired(Characters.Type.Tobbin), seconds: 60);
    }

    [Theory]
    [InlineData(Key.A)]
    [InlineData(Key.D)]
    public void A_newcomer_may_leave_a_courier_who_cannot_be_fetched_for_one_who_can_run(Key turn)
    {
        Fill(90000);
        MenuBoosters.FirstTimeHandHoldingDone = false;
        m_game.Service("network off");
        m_game.Pass(1.5);
        Request(CharacterContentManager.GetStoreID(Characters.Type.Tobbin));
        m_game.CloseDialogs();
        Carousel.FrontCharacter = Characters.Type.Tobbin;
        for (int press = 0; press < Characters.NumCharacters; press++)
            m_game.Press(turn);
        Assert.Equal(Characters.Type.Kestro, Carousel.FrontCharacter);
    }

    [Fact]
    public void A_one_shot_is_sold_once_and_stays_after_a_kill()
    {
        Fill(0, stars: 200);
        Request("Free Revive");
        Assert.Null(Request("Free Revive"));
        m_game.Kill();

        Assert.Equal(120, Wallet.Stars);
        Assert.True(IsPurchased("Free Revive"));
        Assert.True(MenuReviveScreen.ShouldFreeReviveShow());
    }

    [Fact]
    public void Whoever_owns_the_free_revive_has_it_also_when_the_saved_stock_lacks_it()
    {
        OneShot_MarkPurchased(Entry("Free Revive"));
        m_game.Restart();
        Assert.True(MenuReviveScreen.ShouldFreeReviveShow());
    }

    [Fact]
    public void Rewards_arrive_while_the_store_is_busy_and_are_shown_one_after_another()
    {
        Request("Head Start");
        StoreEntry? item = null;
        StorePurchases.RequestReward(DefaultRingOffer, 30, 0, StorePurchases.ShowDialog.Yes, "Test");
        StorePurchases.RequestReward(DefaultStarOffer, 1, 0, StorePurchases.ShowDialog.Yes, "Test");
        Assert.True(AddReward("Head Start 3", 2, ref item));
        Assert.Equal(((30, 1), 6), (Wallet, HeadStarts));
        Assert.True(StorePurchases.IsPurchaseInProgress());

        foreach (string text in (string[])["30 rings", "A star ring for you!"])
        {
            DialogStack.HideDialog();
            m_game.Step(2);
            Assert.Contains(Scenes.FindAll<Text>(), label => label.Content == text);
        }
    }

    [Fact]
    public void The_server_s_changes_are_applied_once_however_often_they_come()
    {
        ModifyStock("""
            [store entry]
            name = Head Start
            on sale = true
            cost = 100
            offer sell text = STORE_OFFER_SALE
            [store entry]
            name = Super Head Start
            cost = -5
            [store entry]
            name = Character Zumbo
            currency = VKR
            cost = 10
            [store entry]
            name = Character Frolla
            on sale = true
            currency = VKR
            cost = 10
            [global settings]
            cost modifier = 0.5
            """);
        StoreModifier.Instance.ModifyStockList();

        Assert.Equal((400, 50), (Entry("Head Start").m_cost.m_baseCost[0], Entry("Head Start").m_cost.m_playerCost[0]));
        Assert.Equal(600, Entry("Super Head Start").m_cost.m_playerCost[0]);
        Fill(9999, stars: 5);
        Request("Character Zumbo");
        Assert.Equal((9999, 0), Wallet);

        // Rings are no old price of what now costs star rings.
        StoreEntry frolla = Entry("Character Frolla");
        Assert.Equal(("5", ""), (PriceTag.PriceOf(frolla, StoreUtils.EntryType.Player), PriceTag.PriceOf(frolla, StoreUtils.EntryType.Base)));

        // The next file no longer names the sales.
        StoreEntry headStart = Entry("Head Start");
        StoreModifier.Restart();
        m_game.StepUntil(() => headStart.m_cost.m_playerCost[0] == 200);
        Assert.Equal((false, ""), (headStart.Has(StoreEntry.State.OnSale), headStart.m_offerSellText));
        Assert.Equal(PaymentMethod.Rings, frolla.m_payment);
    }

    [Theory]
    [InlineData("0.6", 240, 3000)]
    [InlineData("1.2", 480, 6000)]
    [InlineData("0.333", 134, 1665)]
    [InlineData("1e30", int.MaxValue, int.MaxValue)]
    public void A_factor_means_what_is_written(string factor, int cost, int rings)
    {
        ModifyStock($"[global settings]\ncost modifier = {factor}\nrings to award modifier = {factor}");
        Assert.Equal((cost, rings), (Entry("Head Start").m_cost.m_playerCost[0], Entry("Ring Bundle 1").m_awards.m_playerRings));
    }

    [Fact]
    public void A_button_takes_the_price_it_shows_or_nothing()
    {
        Fill(9999);
        m_game.Open(MenuEnums.menu_store_power_ups);
        Press("Head Start");
        SetPrice("Head Start", 100);
        Press("Head Start");
        Assert.Equal(9599, Wallet.Rings);
        m_game.Pass(.5);
        Press("Head Start");
        Assert.Equal(9499, Wallet.Rings);

        // The price changes while a child is solving the sum.
        GameSettings.Set("platform", "iphone");
        AgeGateController.Instance.PlayerConfirm_Age(9, "None");
        StoreEvents.Buy(Entry("Character Zumbo"));
        SetPrice("Character Zumbo", 50);
        ParentalGateController.Instance.SuccessAnswer();
        Assert.Equal(9499, Wallet.Rings);

        // Or the same money buys less by then.
        DoubleStoreRings.DoubleRingsActive = true;
        StoreEvents.Buy(Entry("Ring Bundle 1"));
        DoubleStoreRings.DoubleRingsActive = false;
        ParentalGateController.Instance.SuccessAnswer();
        m_game.WhenIdle();
        Assert.Equal(9499, Wallet.Rings);

        void Press(string name)
        {
            Scenes.FindAll<StoreEntryController>().Single(card => card.StoreEntry == Entry(name)).Need<StoreEvents>().Trigger_PurchaseRequested();
            m_game.Pass(.5);
        }

        static void SetPrice(string name, int price) => ModifyStock($"[store entry]\nname = {name}\ncost = {price}");
    }

    [Fact]
    public void What_a_deleted_save_owned_is_sold_again_with_its_price()
    {
        OneShot_MarkPurchased(Entry(StorePromoManager.StarterBundleId));
        OneShot_MarkPurchased(Entry("Free Revive"));
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        m_game.Restart();
        m_game.WhenIdle();
        m_game.Open(MenuEnums.menu_store_power_ups);

        PropertyStore.Reset(loadingStateOk: true);
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        m_game.WhenIdle();

        Assert.NotEmpty(Entry(StorePromoManager.StarterBundleId).m_osStore.m_playerPrice);
        Assert.Contains(Scenes.FindAll<StoreEntryController>(), card => card.StoreEntry == Entry("Free Revive"));
    }
}
