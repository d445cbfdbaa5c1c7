/*
 * Reports what players receive and what they spend. A granted store entry goes through
 * eventnewBenefitGranted, which sends event prizes their own way and splits currency into rings
 * and star rings before SetupAndLogNewBenefitEventAnalytics fills the record. Currency that is not
 * bought goes through SendFreeCurrency, and purchases paid in either currency through
 * eventnewBenefitUsed. Balances, stocks and upgrade levels are read at the moment of the call, so
 * the order of reporting and changing them decides which numbers are sent.
 */
using static Farlane.Game.AnalyticMetaData;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// Benefits are all that a player can own. The services know rings as "WumCoin" and star rings as "WumCash".
public sealed partial class GameAnalytics
{
    const string RingsId = "Rings";
    const string StarRingsId = "StarRings";

    /// <summary>
    /// Currency is tested for rings first, so an entry that awards both is named "Rings"; one that
    /// awards neither falls through to its own identifier. A wallpaper entry needs at least one
    /// resource, as the first is read unchecked.
    /// </summary>
    public static string extractStoreEntryIdentifier(StoreEntry storeEntry) => storeEntry.m_type switch
    {
        EntryType.Currency when RingsOf(storeEntry) != 0 => RingsId,
        EntryType.Currency when StarRingsOf(storeEntry) != 0 => StarRingsId,
        EntryType.PowerUp or EntryType.Upgrade => $"{storeEntry.m_powerUpType}",
        EntryType.Character => $"{storeEntry.m_character}",
        EntryType.Wallpaper => storeEntry.m_wallpaperResources[0],
        _ => storeEntry.m_identifier,
    };

    public void eventnewBenefitGranted(StoreEntry storeEntry, int qty, string source)
    {
        // Event prizes leave here, so they are not reported a second time as an ordinary grant.
        if (FestiveEventManager.IsStoreEntryEventPrize(storeEntry))
        {
            // The origin noted by the character selection takes precedence over the caller's
            // source while that selection exists.
            string origin = CharacterSelection.Instance.Exists ? CharacterSelection.Instance.m_characterPurchaseRequestOrigin : source;
            eventnewBenefitGrantedFromSpecialEvent(storeEntry.m_identifier, origin, $"{StoreUtils.GetItemPaymentMethod(storeEntry, true)}");
            return;
        }
        if (storeEntry.m_type != EntryType.Currency)
        {
            SetupAndLogNewBenefitEventAnalytics(storeEntry, qty, source, storeEntry.m_identifier, 1);
            return;
        }
        // Two separate tests, not alternatives: an entry that awards both currencies sends two
        // records. The amounts come from the entry's awards and not from qty.
        if (RingsOf(storeEntry) != 0)
            SetupAndLogNewBenefitEventAnalytics(storeEntry, RingsOf(storeEntry), source, RingsId, RingStorage.TotalBankedRings);
        if (StarRingsOf(storeEntry) != 0)
            SetupAndLogNewBenefitEventAnalytics(storeEntry, StarRingsOf(storeEntry), source, StarRingsId, RingStorage.TotalStarRings);
    }

    public void SetupAndLogNewBenefitEventAnalytics(StoreEntry storeEntry, int qty, string? source, string sBenefitID, int quantityTotal)
    {
        // An upgrade has its level appended to its id, so "Magnet" at level 3 is sent as
        // "Magnet_3".
        bool isUpgrade = storeEntry.m_type == EntryType.Upgrade;
        int level = isUpgrade ? LevelOf(storeEntry.m_powerUpType) : 0;
        // For power-ups the stock replaces the total that the caller passed. qty is added to this
        // figure in the record: 50 granted on top of 200 gives 250.
        int owned = storeEntry.m_type == EntryType.PowerUp ? StockOf(storeEntry.m_powerUpType) : quantityTotal;
        // A gift is reported as "Free" at price "0", whatever the entry would cost in the store. A
        // null source is not a gift.
        bool isGift = source is not null && (source.Contains("Game Event") || source == "CohortRewardSystem");
        Send(to => to.BenefitEventAnalytics, new BenefitEventAnalyticsData
        {
            BenefitID = isUpgrade ? $"{sBenefitID}_{level}" : sBenefitID,
            BenefitGivenType = $"{storeEntry.m_type}",
            QuantityGranted = $"{qty}",
            QuantityTotal = $"{qty + owned}",
            Source = source,
            Currency = isGift ? "Free" : $"{StoreUtils.GetItemPaymentMethod(storeEntry, false)}",
            Price = isGift ? "0" : CostOf(storeEntry, level),
        });
    }

    /// <summary>Call it before the rings are added to the total.</summary>
    public void eventnewRingsBenefitGranted(int qty) => SendFreeCurrency(RingsId, qty, qty + RingStorage.TotalBankedRings, "Run");

    /// <summary>Call it after the balance has changed.</summary>
    public void eventnewVornBenefitGranted(int qty, RingsRecievedReason reason)
        => SendFreeCurrency(StarRingsId, qty, RingStorage.TotalStarRings, reason == RingsRecievedReason.MissionSet ? "MissionSet" : "Run");

    /// <summary>Call it before the entry is handed over. Only what costs rings or star rings is reported.</summary>
    public void eventnewBenefitUsed(StoreEntry storeEntry, int qty)
    {
        PaymentMethod payment = StoreUtils.GetItemPaymentMethod(storeEntry, true);
        if (payment is not (PaymentMethod.Rings or PaymentMethod.StarRings))
            return;
        // The upgrade has not been applied yet, hence the level plus one: a player at level 2 is
        // buying level 3, whose price is at index 3. Other entries use the price at index 0. A
        // power-up count of 0 is reported as 1 given.
        Send(to => to.NewBenefitUsed, new NewBenefitUsedData
        {
            BenefitUsed = $"{payment}",
            QuantityUsed = CostOf(storeEntry, storeEntry.m_type == EntryType.Upgrade ? LevelOf(storeEntry.m_powerUpType) + 1 : 0),
            QuantityUsedTotal = $"{(payment == PaymentMethod.StarRings ? RingStorage.TotalStarRings : RingStorage.TotalBankedRings)}",
            BenefitGivenType = $"{storeEntry.m_type}",
            BenefitGiven = storeEntry.m_identifier,
            QuantityGiven = $"{Math.Max(1, storeEntry.m_powerUpCount)}",
            QuantityGivenTotal = $"{(storeEntry.m_type == EntryType.PowerUp ? StockOf(storeEntry.m_powerUpType) : 1)}",
        });
    }

    public void GetWumCoin(string inSource, string inAmout)
        => Send(to => to.GetWumCoin, new GetWumCoin { source = inSource, amout = inAmout });

    public void SpentWumCoin(string inItemName, string inAmout)
        => Send(to => to.SpentWumCoin, new SpentWumCoin { itemName = inItemName, amout = inAmout });

    public void GetWumCash(string inSource, string inAmout)
        => Send(to => to.GetWumCash, new GetWumCash { source = inSource, amout = inAmout });

    public void SpentWumCash(string inItemName, string inAmout)
        => Send(to => to.SpentWumCash, new SpentWumCash { itemName = inItemName, amout = inAmout });

    /// <summary>
    /// The total arrives ready made, because the callers run at different moments. Rings are
    /// reported before they are banked, so 30 on top of 200 is passed as 230; star rings are
    /// already in the balance.
    /// </summary>
    void SendFreeCurrency(string benefitId, int granted, int total, string source)
        => Send(to => to.BenefitEventAnalytics, new BenefitEventAnalyticsData
        {
            BenefitID = benefitId,
            BenefitGivenType = nameof(EntryType.Currency),
            QuantityGranted = $"{granted}",
            QuantityTotal = $"{total}",
            Source = source,
            Currency = "Free",
            Price = "0",
        });

    /// <summary>
    /// The player's own amount wins, and the base amount is used only when that is 0: 0 and 500
    /// give 500, 600 and 500 give 600. A result of 0 means that the entry awards no rings, which
    /// callers use as their test.
    /// </summary>
    static int RingsOf(StoreEntry entry) => entry.m_awards.m_playerRings != 0 ? entry.m_awards.m_playerRings : entry.m_awards.m_baseRings;

    static int StarRingsOf(StoreEntry entry) => entry.m_awards.m_playerStars != 0 ? entry.m_awards.m_playerStars : entry.m_awards.m_baseStars;

    /// <summary>"0" for a level that has no price.</summary>
    static string CostOf(StoreEntry entry, int level) => $"{entry.m_cost.m_playerCost.ElementAtOrDefault(level)}";
}
