using System.Text;
using static Farlane.Game.TransactionBackup;
using static Farlane.Tests.Shopping;

namespace Farlane.Tests;

/// <summary>Nobody is charged twice, gets the goods twice, or stays charged without them.</summary>
public class PaymentTest
{
    const string Stars = "Star Bundle 2", Pack = "start_bundle_superkestro", Pass = "Pass Monthly";
    const string Report = "api:/api/transaction/report/google/";

    /// <summary>A sale that has ended by the next start.</summary>
    const string DoubleStars = "[global settings]\nstars to award modifier = 2";

    public static TheoryData<string, int, StoreType> Products => new()
    {
        { Stars, 64, StoreType.Google },
        { Pack, 25, StoreType.Google },
        { Pass, 25, StoreType.Google },
        { Pass, 25, StoreType.PayTm },
        { Stars, 64, StoreType.Apple },
    };

    static int StarRings => RingStorage.TotalStarRings;

    [Fact]
    public void A_purchase_pressed_twice_is_charged_reported_and_granted_once_and_no_secret_is_logged()
    {
        BootedGame game = Begin();

        Assert.NotNull(Request(Stars));
        Assert.Null(Request(Stars));
        game.WhenIdle();

        Assert.Equal((64, 1), (StarRings, PlayerStats.GetStat(PlayerStats.StatNames.InAppPurchases_Total)));
        Assert.All(["ProvideContent", "OnRemovedAds", "OnStorePurchaseCompleted"], name => Assert.Equal(1, game.Count(name)));
        Assert.Equal((1, 1), (game.Services.Count("api:/api/transaction/begin/google/"), game.Services.Count(Report)));
        Assert.True(Assert.Single(Orders).IsAcknowledged);
        Assert.Equal(1, Books(sql => sql.Number("SELECT result FROM payment")));
        Assert.Empty(Backups);

        Purchase receipt = Purchase.FromReceipt(Startup.Services!.Get<Services.Orders>().ReceiptOf(Orders[0]))!;
        string written = string.Join('\n', game.Infos.Concat(game.Warnings).Concat(game.Services.Calls.SelectMany(call => call.Fields.Values)));
        Assert.Contains(receipt.OrderId!, written);
        Assert.DoesNotContain(receipt.Token!, written);
        Assert.DoesNotContain(receipt.Signature!, written);
    }

    [Fact]
    public void The_second_half_of_a_double_press_on_a_price_does_not_pay()
    {
        BootedGame game = Begin("purchase.answer ask");
        Request(Stars);
        game.StepUntil(() => game.Services.Count("purchasing.sheet") == 1);
        game.Pass(.3);
        PressPay();
        game.Pass(.5);
        Assert.Equal(0, Charges);
        PressPay();
        game.WhenIdle();
        Assert.Equal(1, Charges);

        void PressPay()
        {
            var pay = (RectTransform)Scenes.FindAll<Button>().Single(button => button.Object.Name == "Pay").Transform;
            foreach (Touch.Phase how in (Touch.Phase[])[Touch.Phase.Began, Touch.Phase.Ended])
                game.Happen(new WindowEvent.Touched(new Touch(0, how, pay.ToWorld(new Vector3(pay.Area.Centre, 0)).AsVector2())));
        }
    }

    [Theory]
    [MemberData(nameof(Products))]
    public void A_crash_right_after_the_charge_brings_the_goods_at_the_next_start_as_the_card_said_and_only_then(
        string product, int stars, StoreType route)
    {
        BootedGame game = Begin("purchase.crash charged");
        ModifyStock(DoubleStars);
        Request(product, route);
        game.StepUntil(() => Startup.Services!.HasKilledGame);
        Assert.Equal((0, 1), (StarRings, Charges));

        for (int start = 0; start < 2; start++)
        {
            game.Kill();
            game.WhenIdle();
            Assert.Equal((2 * stars, 1), (StarRings, Charges));
            Assert.True(Orders[0].IsAcknowledged);
            Assert.Equal(product == Pass, DailySubscription.Instance.IsHeld);
            Assert.Empty(Backups);
        }
    }

    /// <param name="writes">Only the note that a payment begins; or all up to the save with the goods.</param>
    [Theory]
    [InlineData(1, StoreType.Google, 1)]
    [InlineData(7, StoreType.Google, 1)]
    [InlineData(1, StoreType.PayTm, 0)]
    [InlineData(7, StoreType.PayTm, 1)]
    public void A_disk_that_fills_up_during_a_payment_costs_nobody_the_goods(int writes, StoreType route, int charges)
    {
        BootedGame game = Begin();
        ModifyStock(DoubleStars);
        ((ProfileOverContent)Loop.Doors.Files).IsFull = _ => writes-- <= 0;
        game.Buy(Stars, route);
        for (int start = 0; start < 2; start++)
        {
            game.Kill();
            game.WhenIdle();
            Assert.Equal((128 * charges, charges), (StarRings, Charges));
        }
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void Goods_that_could_not_be_saved_are_not_lost_to_the_next_purchase(bool hasRoomAgain, int charges)
    {
        BootedGame game = Begin();
        var files = (ProfileOverContent)Loop.Doors.Files;
        files.IsFull = name => name.Contains("save");
        game.Buy(Stars);
        if (hasRoomAgain)
            files.IsFull = _ => false;
        game.Buy(Stars);
        for (int start = 0; start < 2; start++)
        {
            game.Kill();
            game.WhenIdle();
            Assert.Equal((charges * 64, charges), (StarRings, Charges));
        }
    }

    [Theory]
    [MemberData(nameof(Products))]
    public void A_kill_between_any_two_writes_after_the_charge_delivers_once(string product, int stars, StoreType route)
    {
        BootedGame game = Begin();
        List<Dictionary<string, byte[]>> moments = game.ProfilesDuring(() => game.Buy(product, route));

        // A save is whole once its journal is written; the writes that follow are SaveTest's matter.
        foreach (Dictionary<string, byte[]> files in moments.SkipWhile(files => !KnowsOfCharge(files, route)).DistinctBy(Fingerprint))
        {
            foreach (string name in game.Profile.List("user"))
                game.Profile.Delete(name);
            foreach ((string name, byte[] bytes) in files)
                game.Profile.Write(name, bytes);
            game.Kill();
            game.WhenIdle();
            Assert.Equal((stars, 1), (StarRings, Charges));
            Assert.Empty(Backups);
        }
    }

    [Theory]
    [InlineData(StoreType.Google)]
    [InlineData(StoreType.PayTm)]
    public void A_kill_on_the_sheet_charges_nothing_and_the_next_purchase_is_an_ordinary_one(StoreType route)
    {
        BootedGame game = Begin("purchase.answer silent", "gateway.answer silent");
        Request(Stars, route);
        game.Pass(1);
        game.Service("purchase.answer pay");
        game.Service("gateway.answer pay");
        game.Kill();
        game.WhenIdle();
        Assert.Equal((0, 0), (StarRings, Charges));

        game.Buy(Stars, route);
        Assert.Equal((64, 1), (StarRings, Charges));
        Assert.Empty(Backups);
    }

    [Theory]
    [MemberData(nameof(Products))]
    public void Whatever_a_call_answers_the_player_ends_with_the_goods_or_the_money(string product, int stars, StoreType route)
    {
        string[] calls = route == StoreType.PayTm
            ? ["api:/api/transaction/begin/*", "gateway.pay", "api:/api/transaction/close/"]
            : ["api:/api/transaction/begin/*", "purchasing.buy", Report];
        foreach (string call in calls)
        {
            foreach (string answer in call.StartsWith("api:") ? (string[])["refuse", "code 403", "forged", "silent"] : ["refuse", "silent"])
            {
                BootedGame game = Begin($"fault {call} {answer} times 1");
                game.Buy(product, route);
                Assert.False(StoreUtils.IsStoreActive());
                game.Restart();
                game.WhenIdle();
                Assert.True(StarRings == Charges * stars && Charges <= 1, $"{call} {answer}: {Charges} charges, {StarRings} star rings");
                Assert.DoesNotContain(Backups, path => MPFile.ReadAllText(path).Contains("SIM."));
            }
        }
    }

    [Theory]
    [InlineData(StoreType.Google)]
    [InlineData(StoreType.PayTm)]
    public void Whoever_waits_for_a_paid_purchase_is_told_so_and_gets_it_by_the_next_press_without_paying(StoreType secondRoute)
    {
        BootedGame game = Begin($"fault {Report} forged times 1");
        game.Buy(Stars);
        Assert.Equal((0, 1, 1), (StarRings, Charges, game.Count("PaymentFailed")));
        Assert.Contains(Scenes.FindAll<Text>(), label => label.Id == "PURCHASE_DELAYED_INFO");
        Assert.Matches("\"State\": 6,\\s+\"Result\": 0", MPFile.ReadAllText(Assert.Single(Backups)));

        game.Buy(Stars, secondRoute);
        Assert.Equal((64, 1, 1), (StarRings, Charges, game.Services.Count("purchasing.sheet")));
        Assert.Empty(Backups);
    }

    [Theory]
    [InlineData($"{Report} silent times 1")]
    [InlineData("api:/api/release/* refuse times 1")]
    public void What_was_paid_comes_with_the_next_start_though_the_server_fails_again_at_first(string fault)
    {
        BootedGame game = Begin($"fault {Report} silent times 1");
        game.Buy(Stars);
        game.Service($"fault {fault}");
        game.Restart();
        game.Pass(45);
        Assert.Equal((64, 1), (StarRings, Charges));
    }

    [Theory]
    [InlineData("Ring Bundle 1", StoreType.Google, Report, 5000, 2)]
    [InlineData(Stars, StoreType.PayTm, "api:/api/transaction/close/", 0, 1)]
    public void A_purchase_waits_while_the_start_still_settles_an_earlier_payment(string earlier, StoreType route, string call, int rings, int charges)
    {
        BootedGame game = Begin("gateway.answer refuse", $"fault {call} silent times 1");
        game.Buy(earlier, route);
        CloseDialogs();
        game.Service($"fault {call} delay 2500 times 1");
        game.Restart();
        game.StepUntil(() => IapManager.Instance.IsClosingTransaction);
        game.StepUntil(() => !StoreUtils.IsStoreActive());
        game.Buy(Stars);
        Assert.Equal(((rings, 64), charges), (Wallet, Charges));

        // The confirmation of the earlier one comes behind that of the purchase.
        CloseDialogs();
        game.Pass(.5);
        Assert.Equal(rings > 0, DialogStack.IsDialogShown);
    }

    [Fact]
    public void Where_the_gateway_may_have_charged_no_other_route_charges_before_the_backend_knows()
    {
        BootedGame game = Begin("fault gateway.pay silent times 1", "fault api:/api/transaction/close/ silent times 1");
        game.Buy(Stars, StoreType.PayTm);
        Assert.Equal((0, 1), (StarRings, Charges));
        Assert.Contains(Scenes.FindAll<Text>(), label => label.Id == "PURCHASE_UNCONFIRMED_INFO");

        game.Buy(Stars);
        Assert.Equal((64, 1), (StarRings, Charges));
    }

    [Theory]
    [InlineData(403)]
    [InlineData(404)]
    [InlineData(409)]
    public void A_payment_that_was_booked_without_an_answer_outlives_a_refusal(int code)
    {
        BootedGame game = Begin($"fault {Report} silent times 1");
        game.Buy(Stars);
        game.Service($"fault {Report} code {code} times 1");
        game.Buy(Stars);
        Assert.Equal((0, 1), (StarRings, Charges));

        game.Buy(Stars);
        Assert.Equal((64, 1), (StarRings, Charges));
        Assert.Empty(Backups);
    }

    [Fact]
    public void A_payment_that_was_booked_without_an_answer_outlives_the_key_of_its_receipt()
    {
        BootedGame game = Begin($"fault {Report} silent times 1");
        game.Buy(Stars);
        game.Profile.Delete("user/secrets.json");
        game.Profile.Delete("user/backup/secrets.json");
        game.Kill();
        game.WhenIdle();
        Assert.Equal((64, 1), (StarRings, Charges));
    }

    [Theory]
    [InlineData(StoreType.Google)]
    [InlineData(StoreType.PayTm)]
    public void A_purchase_after_the_loss_of_the_servers_files_is_not_taken_for_an_earlier_one(StoreType route)
    {
        BootedGame game = Begin();
        game.Buy(Stars, route);
        game.Service("reset");
        game.Restart();
        game.WhenIdle().Buy(Stars, route);
        Assert.Equal((128, 1), (StarRings, Charges));
    }

    [Fact]
    public void Goods_that_came_with_another_save_are_not_delivered_again()
    {
        BootedGame game = Begin($"fault {Report} silent times 1");
        game.Buy(Stars);
        PropertyStore.Store("PaidGoods", $"{Orders[0].Id}={Orders[0].Product}");
        Fill(0, stars: 64);
        game.Kill();
        game.WhenIdle();
        Assert.Equal((64, 1), (StarRings, Charges));
        Assert.Empty(Backups);
    }

    [Fact]
    public void Whoever_has_his_money_back_is_asked_again_before_he_is_charged()
    {
        BootedGame game = Begin($"fault {Report} code 403 times 1");
        game.Buy(Pack);
        Assert.True(Assert.Single(Orders).IsRefunded);

        game.Service("purchase.answer cancel");
        for (int press = 0; press < 2; press++)
            game.Buy(Pack);
        Assert.Single(Orders);
    }

    [Fact]
    public void Whoever_has_his_money_back_before_the_goods_came_is_told_so_once()
    {
        BootedGame game = Begin($"fault {Report} silent times 1");
        game.Buy(Stars);
        game.Service("purchase.refund farlane.stars_2");
        foreach (bool isTold in (bool[])[true, false])
        {
            game.Kill();
            game.WhenIdle();
            Assert.Equal((0, isTold), (StarRings, Scenes.FindAll<Text>().Any(label => label.Id == "PURCHASE_FAILED_INFO")));
        }
    }

    [Theory]
    [InlineData("purchase.answer cancel", 0)]
    [InlineData("purchase.answer decline", 0)]
    [InlineData("purchase.answer silent", 0)]
    [InlineData("purchase.forge on", 0)]
    [InlineData("purchase.answer duplicate", 1)]
    [InlineData("release.features 1", 1)]
    public void Every_answer_of_the_shop_ends_the_request_once(string line, int charges)
    {
        BootedGame game = Begin(line);
        game.Buy(Stars);
        Assert.Equal((64 * charges, charges, 1), (StarRings, Charges, game.Count("OnStorePurchaseCompleted")));
        Assert.Empty(Backups);
    }

    [Theory]
    [InlineData("cancel", false)]
    [InlineData("decline", true)]
    public void Only_who_has_not_cancelled_is_told_that_the_purchase_failed(string answer, bool isTold)
    {
        BootedGame game = Begin($"purchase.answer {answer}");
        game.Buy(Stars);
        Assert.Equal(isTold, Scenes.FindAll<Text>().Any(label => label.Id == "PURCHASE_FAILED_INFO"));
    }

    [Fact]
    public void An_order_with_an_unreadable_receipt_stays_open_for_the_store_to_refund()
    {
        BootedGame game = Begin("purchase.answer ask");
        Request(Stars);
        game.Pass(.5);
        var order = new StoreProduct(new ProductDefinition(Entry(Stars).GetSkuId(), ProductKind.Consumable)) { TransactionId = "SIM.1", Receipt = "{}" };
        Assert.Equal(PurchaseProcessing.Pending, MotraIAPHandler.Instance.ProcessPurchase(order));
        game.WhenIdle();
        Assert.Equal((0, 1), (StarRings, game.Count("PaymentFailed")));
    }

    [Fact]
    public void A_purchase_made_outside_the_game_brings_its_own_goods_and_leaves_the_pending_one_alone()
    {
        BootedGame game = Begin();
        Request("Character Zumbo");
        game.Service("purchase.direct farlane.stars_2");
        game.Service("purchase.direct farlane.unknown");
        game.Pass(1);

        Assert.Equal((64, 1), (StarRings, Charges));
        Assert.True(Orders[0].IsAcknowledged);
        Assert.True(StorePurchases.IsPurchaseInProgress());
        Assert.False(CharacterState.CharacterUnlocked(Characters.Type.Zumbo));
    }

    [Theory]
    [InlineData("purchase.start fail")]
    [InlineData("purchase.start silent")]
    [InlineData(null)]
    public void Without_billing_rings_still_buy_and_money_does_not(string? line)
    {
        BootedGame game = line is null ? BootedGame.InMenu(new EmptyWeb()).WhenIdle() : Begin(line);
        Fill(400);
        game.Buy("Head Start");
        game.Buy(Stars);

        Assert.Equal((0, 0), Wallet);
        Assert.Equal(1, PowerUpsInventory.GetPowerUpCount(PowerUps.Type.HeadStart, Characters.Type.Kestro));
        Assert.Equal(StorePopulator.PurchaseOptions.Unavailable, StorePopulator.DeterminePurchaseOption(Entry(Stars), 0));
    }

    [Fact]
    public void A_withdrawn_product_and_a_damaged_backup_stop_nothing_else()
    {
        BootedGame game = Begin("purchase.missing farlane.pass");
        MPFile.WriteAllText("user/TransactionBackupVer2/farlane.stars_2/abc", "{\"HeaderData\":null");
        game.Buy(Stars);

        Assert.Equal(64, StarRings);
        Assert.False(Entry(Pass).m_osStore.HasPrice);
        Assert.EndsWith("abc.bad", Assert.Single(Backups));
    }

    [Fact]
    public void The_pass_pays_once_a_day_while_it_runs()
    {
        BootedGame game = Begin("subscription.days 2", "subscription.renew off");
        game.Buy(Pass);
        game.Buy("Ring Bundle 1");
        DailySubscription.Instance.PurchaseReward();
        Assert.Equal(25, StarRings);

        game.SkipTime("25h");
        game.Restart();
        game.WhenIdle();
        DailySubscription.Instance.PurchaseReward();

        // A clock that is put back over midnight comes to it once more.
        foreach (string change in (string[])["0h", "-14h", "14h"])
        {
            game.SkipTime(change);
            game.Step();
            DailySubscription.Instance.PurchaseReward();
        }
        Assert.Equal((30, 2), (StarRings, DailySubscription.NextRewardIndex));

        game.SkipTime("25h");
        game.Restart();
        game.WhenIdle();
        Assert.Equal(DailySubscription.OfferDialog, DailySubscription.Instance.UpdateDialogSubscription());
    }

    [Fact]
    public void The_pass_pays_again_the_day_after_a_claim_that_was_dated_by_a_clock_a_month_ahead()
    {
        BootedGame game = Begin();
        game.Service("clock.offset +720h");
        game.Restart();
        game.WhenIdle().Buy(Pass);
        game.Service("clock.offset -720h");
        game.Restart();
        game.WhenIdle();
        Assert.False(DailySubscription.Instance.IsRewardDue);

        game.SkipTime("24h");
        game.Step(2);
        Assert.True(DailySubscription.Instance.IsRewardDue);
    }

    [Fact]
    public void A_restore_brings_a_one_shot_once_and_never_a_consumable_or_what_was_refunded()
    {
        BootedGame game = Begin();
        game.Service("purchase.own farlane.starter");
        game.Service("purchase.refund farlane.starter");
        StorePurchases.RestorePurchases();
        game.WhenIdle();
        Assert.Equal((0, 0), Wallet);
        CloseDialogs();

        game.Service("purchase.own farlane.starter");
        game.Service("purchase.own farlane.stars_2");
        for (int restore = 0; restore < 2; restore++)
        {
            StorePurchases.RestorePurchases();
            Assert.Null(Request("Head Start"));
            game.WhenIdle();
            Assert.Equal(((10000, 25), "Restore Purchases Dialog"), (Wallet, DialogStack.ShowingDialog));
            CloseDialogs();
        }
    }

    [Fact]
    public void A_restore_names_the_pass_that_it_brings_and_ends_the_adverts_as_buying_it_did()
    {
        BootedGame game = Begin();
        game.Service("purchase.own farlane.pass");
        StorePurchases.RestorePurchases();
        game.WhenIdle();
        Assert.Equal((true, true), (DailySubscription.Instance.IsHeld, PaidUser.RemovedAds));
        Assert.Equal("Star pass", Scenes.Find("000 Meta/Name")?.Need<Text>().Content);
    }

    [Fact]
    public void A_restore_that_failed_at_the_first_start_is_made_up_for_at_the_next()
    {
        BootedGame game = Begin("fault purchasing.restore refuse times 1");
        game.Service("purchase.own farlane.starter");
        Assert.Equal((0, 0), Wallet);
        game.Restart();
        game.WhenIdle();
        Assert.Equal((10000, 25), Wallet);
    }

    [Fact]
    public void A_restore_does_not_bring_a_pack_again_that_is_on_its_way()
    {
        BootedGame game = Begin("fault purchasing.restore refuse times 1");
        game.Service("purchase.own farlane.starter");
        StorePurchases.Owe([Goods.Of(Entry(Pack))]);
        StorePurchases.DoRestorePurchaseCheck();
        game.WhenIdle();
        Assert.Equal((10000, 25), Wallet);
    }

    /// <summary>The gateway leaves nothing on the device, so for it that is from the moment its sheet opens.</summary>
    static bool KnowsOfCharge(Dictionary<string, byte[]> files, StoreType route)
        => BackupText(files).Contains(route == StoreType.PayTm ? "\"State\": 1" : "SIM.");

    static string BackupText(Dictionary<string, byte[]> files)
        => string.Concat(files.Where(file => file.Key.Contains("TransactionBackup")).Select(file => Encoding.UTF8.GetString(file.Value)));

    static string Fingerprint(Dictionary<string, byte[]> files)
        => BackupText(files) + Convert.ToBase64String(files.GetValueOrDefault("user/save.journal") ?? []);
}
