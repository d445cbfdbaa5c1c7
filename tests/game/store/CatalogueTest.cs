using Farlane.Services;
using static Farlane.Game.StoreContent;
using static Farlane.Tests.Shopping;

namespace Farlane.Tests;

/// <summary>The store's table, its prices and its offers, as a designer may leave them.</summary>
public class CatalogueTest
{
    const int RingsPerStar = 250;

    public CatalogueTest() => Begin();

    static IEnumerable<StoreEntry> ForMoney => StockList.Where(entry => entry.m_payment == PaymentMethod.Money);

    [Fact]
    public void Every_entry_has_its_texts_its_picture_and_what_its_kind_needs()
    {
        Assert.Distinct(StockList.Select(entry => entry.m_identifier));
        Assert.All(StockList, entry =>
        {
            string[] texts = [entry.m_title_alternative, entry.m_description, entry.m_buttonText, entry.m_purchasedString, entry.m_offerSellText];
            Assert.All(texts.Where(id => id != "").Append(entry.m_title), id => Assert.NotNull(QVLanguage.Strings.Find(id)));
            Assert.DoesNotContain("missing", entry.LoadSprite().Name);
            Assert.Equal(entry.m_metaCount, entry.m_metaItemIds.Count);
            Assert.Equal(entry.m_metaCount, StoreUtils.BuildBundleChildItemList(entry).Count);
            Assert.True(!StoreUtils.IsCurrency(entry.m_payment) || entry.m_cost.m_baseCost[0] > 0, "it has no cost");
            Assert.True(entry.m_payment != PaymentMethod.Web || entry.m_webLink.StartsWith("https://"), "it has no link");
            Assert.True(entry.m_type != EntryType.Character || entry.IsOneShot, "it could be bought twice");
            Assert.True(entry.m_type != EntryType.Wallpaper || entry.m_wallpaperResources.Length > 0, "it has no picture to give");
        });
        Assert.All(Characters.KLDCharacter.Skip(1), courier => Assert.Equal(courier, GetStoreEntryForCharacter(courier)!.m_character));
    }

    [Theory]
    [InlineData(EntryType.Currency, PaymentMethod.Free, "Single Ring Reward;Single Star Reward;PlayerReward_Ring_1;PlayerReward_VKR_10")]
    [InlineData(EntryType.Currency, PaymentMethod.Free, "Reward Video Currency;Reward Video Rings;Reward Video Stars;reward_sharing_stars")]
    [InlineData(EntryType.Currency, PaymentMethod.Free, "xp_level_up_reward_rings;xp_level_up_reward_vkr;RATING_APP_REWARD_FIRST;RATING_APP_REWARD_OTHERS")]
    [InlineData(EntryType.Currency, PaymentMethod.Free, "Promo Event Free Gold Rings;Promo Event Free Star Rings;Pass Daily Reward;Pass First Reward")]
    [InlineData(EntryType.Currency, PaymentMethod.Free, "DailyC Day2 (Revive Replacement);DailyC Day5 Reward2 (Revive Replacement);WOF Reward1 (Revive Replacement)")]
    [InlineData(EntryType.Currency, PaymentMethod.External, "VideosForRings;Free Rings With Rewarded Video;Free Stars With Rewarded Video")]
    [InlineData(EntryType.Currency, PaymentMethod.Web, "twitter;facebook")]
    [InlineData(EntryType.Event, PaymentMethod.External, "VideosForRevives;VideosForSpins;VideosDoubleDailyReward;Event Ticket Video;Skip Mission")]
    [InlineData(EntryType.Event, PaymentMethod.StarRings, "VKRRevive;Wheel Spin;Event Ticket VKR")]
    [InlineData(EntryType.PowerUp, PaymentMethod.Rings, "Booster Spring Bonus;Booster Enemy Combo;Booster Ring Streak;Booster Score Multiplier;Booster Golden Enemy")]
    [InlineData(EntryType.PowerUp, PaymentMethod.StarRings, "DoubleRings;Respawn;Respawn Multiple;Respawn Multiple 25;Respawn Multiple 40")]
    [InlineData(EntryType.Meta, PaymentMethod.Money, "start_bundle_superkestro;Pass Monthly")]
    [InlineData(EntryType.Character, PaymentMethod.StarRings, "Character Kovrin")]
    public void What_the_game_asks_for_by_name_is_there(EntryType type, PaymentMethod payment, string names)
        => Assert.All(names.Split(';'), name => Assert.Equal((type, payment), (Entry(name).m_type, Entry(name).m_payment)));

    [Fact]
    public void Every_power_up_can_be_upgraded_and_says_what_that_does()
    {
        Assert.Equal(PowerUps.Hintable, PowerUps.UpgradesOf(Characters.Type.Kestro).Select(upgrade => upgrade.m_powerUpType));
        Assert.All(PowerUps.Hintable.SelectMany(kind => new[] { $"{kind}_EFFECT", $"{kind}_UPGRADE_EFFECT" }), text
            => Assert.NotNull(QVLanguage.Strings.Find($"STORE_POWERUPS_{text}".ToUpperInvariant())));
    }

    [Fact]
    public void Every_level_of_an_upgrade_costs_more_than_the_one_before()
        => Assert.All(StockList.Where(entry => entry.m_type == EntryType.Upgrade), upgrade =>
        {
            Assert.Equal(upgrade.m_powerUpSlots, upgrade.m_cost.GetSize());
            foreach (var levels in upgrade.m_cost.m_baseCost.Zip(upgrade.m_cost.m_payment).GroupBy(level => level.Second, level => level.First))
                Assert.Equal(levels.Distinct().Order(), levels);
        });

    [Fact]
    public void The_shop_bills_what_the_table_says_and_a_bigger_pack_is_a_little_better()
    {
        Assert.Distinct(ForMoney.Select(entry => entry.GetSkuId()));
        PriceList prices = Startup.Services!.Get<Billing>().Prices;
        Assert.All(Table.Read("store").Sections.SelectMany(section => section.Rows).Where(row => row.Has("sku")), row =>
        {
            Assert.Equal((row["sku"].Text, row.Get<decimal>("price")), (row["sku"].Text, prices.PriceOf(row["sku"].Text)));
            Assert.NotNull(QVLanguage.Strings.Find(prices.TitleOf(row["sku"].Text)));
        });

        StoreEntry[] packs = [.. ForMoney.Where(entry => entry.m_type == EntryType.Currency)];
        foreach (decimal[] rates in packs.GroupBy(pack => pack.m_awards.m_baseStars > 0, RingsForADollar).Select(rates => rates.ToArray()))
        {
            Assert.Equal(rates.Order(), rates);
            Assert.True(rates[^1] < 1.25m * rates[0]);
        }
        Assert.All(ForMoney.Where(entry => entry.IsBundle), bundle => Assert.True(RingsForADollar(bundle) > packs.Max(RingsForADollar)));
    }

    [Fact]
    public void An_offer_is_a_hidden_twin_of_a_bundle_for_less()
    {
        LSONFaster file = LSONFaster.Create(MPFile.ReadAllText("server/config/offers_default.lson"), LSONFaster.LSONFlags.AllowDuplicateRoots)!;
        TargettedOffer[] offers = [.. file.FindRoot("offer")!.Select(keys => TargettedOffer.CreateFromLSON(keys)!)];
        Assert.Distinct(offers.Select(offer => offer.m_offerID));
        Assert.All(offers, offer =>
        {
            (StoreEntry cheap, StoreEntry usual) = (Entry(offer.m_storeOfferName), Entry(offer.m_storeEffectName));
            Assert.Equal(usual.m_metaItemIds, cheap.m_metaItemIds);
            Assert.True(cheap.IsHidden && PriceOf(cheap) < PriceOf(usual));
            Assert.NotNull(QVLanguage.Strings.Find(offer.m_descriptionStringID));
        });
    }

    static decimal PriceOf(StoreEntry entry) => MotraIAPHandler.Instance.GetLocalizedPrice(entry.GetSkuId());

    static decimal RingsForADollar(StoreEntry entry) => RingsWorth(entry) / PriceOf(entry);

    /// <summary>What its contents would cost one by one.</summary>
    static decimal RingsWorth(StoreEntry entry) => entry.m_type switch
    {
        EntryType.Meta => StoreUtils.BuildBundleChildItemList(entry).Sum(RingsWorth),
        EntryType.PowerUp => entry.m_powerUpCount * StockList
            .Where(sold => sold is { m_type: EntryType.PowerUp, m_payment: PaymentMethod.Rings } && sold.m_powerUpType == entry.m_powerUpType)
            .Min(sold => (decimal)sold.m_cost.m_baseCost[0] / sold.m_powerUpCount),
        _ => entry.m_awards.m_baseRings + RingsPerStar * entry.m_awards.m_baseStars,
    };
}
