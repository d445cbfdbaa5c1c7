using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// What is in the three slots, and who pays for it.
public sealed partial class MenuBoosters
{
    static readonly string[] StoreEntries =
        ["Booster Spring Bonus", "Booster Enemy Combo", "Booster Ring Streak", "Booster Score Multiplier", "Booster Golden Enemy"];

    static readonly string[] s_slotsUsed = [.. Enumerable.Range(0, Boosters.BoostersSlots + 1).Select(used => $"{used}/{Boosters.BoostersSlots}")];

    /// <summary>The kinds that the player has packed against a price, with that price. Nothing else is ever charged.</summary>
    static readonly Dictionary<PowerUps.Type, (PaymentMethod Payment, int Cost)> purchaseIntent = [];

    /// <summary>Waits for the rings that the player is being offered.</summary>
    PowerUps.Type? m_requestedType;

    /// <summary>The player has packed for an ordinary run, and then asked for the lessons again.</summary>
    bool m_waitsForReplay;

    /// <summary>A trigger asks for the slots to be filled.</summary>
    public static bool s_FillBoosters { get; set; }

    /// <summary>"2/3". Bindings ask all the time.</summary>
    public static string SlotsUsed => s_slotsUsed[Boosters.GetNumberOfSelectedBoosters()];

    static IEnumerable<PowerUps.Type> Kinds
        => Enumerable.Range(0, Boosters.NumberOfBoosters).Select(index => PowerUps.Type.Booster_SpringBonus + index);

    public static StoreEntry StoreEntry(PowerUps.Type kind) => GetStoreEntry(StoreEntries[Boosters.BoosterIndex(kind)])!;

    public static int StockOf(PowerUps.Type kind) => PowerUpsInventory.GetPowerUpCount(kind, Carousel.FrontCharacter);

    public static int GetNumberOfFreeSlotsStatic() => Boosters.BoostersSlots - Boosters.GetNumberOfSelectedBoosters();

    public static bool GetIntent(int slot)
        => KindIn(slot) is { } kind
            && purchaseIntent.TryGetValue(kind, out (PaymentMethod, int) price)
            && price == StoreUtils.GetPrice(StoreEntry(kind));

    /// <summary>Carries a booster over to the next run, if there is one left or the player has just chosen to buy one.</summary>
    public static void RequestBoosterForSlot(int slot, bool purchaseIntent, PowerUps.Type kind)
    {
        if (purchaseIntent || StockOf(kind) > 0)
            Boosters.SetSelectedBoosterSlot(slot, kind);
        else
            Boosters.ClearSelectedBoosterSlot(slot);
    }

    /// <summary>Leaves those for which the rings suffice, in the order in which the run's start pays for them.</summary>
    public static void UnpackUnpaid()
    {
        int rings = RingStorage.TotalBankedRings;
        for (int slot = 0; slot < Boosters.BoostersSlots; slot++)
        {
            if (KindIn(slot) is not { } kind || CurrencyOf(kind) != PaymentMethod.Rings)
                continue;
            int cost = GetBoosterCost(kind);
            if (cost > rings)
                Boosters.ClearSelectedBoosterSlot(slot);
            else
                rings -= cost;
        }
    }

    public void RequestBooster(PowerUps.Type kind)
    {
        if (GetBoosterFreeSlot() == Boosters.None || Boosters.IsBoosterSelected(kind))
        {
            Play(m_slotUnavailableChoice);
            return;
        }
        if (CanAffordBooster(kind))
            AddBoosterToSlot(kind);
        else
            OfferMissingCurrency(kind);
        Refresh();
        LeadToStart();
    }

    /// <summary>The others stay where they are.</summary>
    public void RemoveBooster(PowerUps.Type kind)
    {
        Boosters.ClearSelectedBoosterSlot(Boosters.IsBoosterSelectedSlot(kind));
        ShowRemoval();
    }

    /// <summary>Those to its right move up.</summary>
    public void RemoveBoosterSlot(int slot)
    {
        for (; slot < Boosters.BoostersSlots; slot++)
        {
            if (KindIn(slot + 1) is { } next)
                Boosters.SetSelectedBoosterSlot(slot, next);
            else
                Boosters.ClearSelectedBoosterSlot(slot);
        }
        ShowRemoval();
    }

    public void ShowSelectedSlotInfo(int slot) => SetMultiplierLabel(KindIn(slot));

    /// <summary>Where the keys go after the last pick, though not with the second half of a double press.</summary>
    void LeadToStart()
    {
        if (GetBoosterFreeSlot() != Boosters.None || !m_showStart || !Focus.IsShown)
            return;
        TimeToRead start = m_showEventTicket ? m_ticket : m_play;
        start.Enabled = true;
        start.Begin();
        Focus.Select(start.Object);
    }

    static PowerUps.Type? KindIn(int slot)
        => slot < Boosters.BoostersSlots && Boosters.GetSelectedBoosters[slot] is var kind and not Boosters.None ? (PowerUps.Type)kind : null;

    static int GetBoosterFreeSlot() => Array.IndexOf(Boosters.GetSelectedBoosters, Boosters.None);

    static PaymentMethod CurrencyOf(PowerUps.Type kind) => StoreUtils.GetItemPaymentMethod(StoreEntry(kind), nextUpgrade: false);

    static int GetBoosterCost(PowerUps.Type kind) => StockOf(kind) > 0 ? 0 : StoreUtils.GetItemCost(StoreEntry(kind), StoreUtils.EntryType.Player);

    /// <summary>What those that are packed will cost.</summary>
    static int PackedCost(PaymentMethod currency)
        => Kinds.Where(kind => Boosters.IsBoosterSelected(kind) && CurrencyOf(kind) == currency).Sum(GetBoosterCost);

    /// <summary>How much the player lacks to pay for it on top of those that are packed.</summary>
    static int Shortfall(PowerUps.Type kind)
        => PackedCost(CurrencyOf(kind)) + GetBoosterCost(kind) - StoreUtils.GetBalance(CurrencyOf(kind));

    static bool CanAffordBooster(PowerUps.Type kind) => GetBoosterCost(kind) == 0 || StoreUtils.IsCurrency(CurrencyOf(kind)) && Shortfall(kind) <= 0;

    static void ClearSlots()
    {
        purchaseIntent.Clear();
        for (int slot = 0; slot < Boosters.BoostersSlots; slot++)
            Boosters.ClearSelectedBoosterSlot(slot);
    }

    /// <summary>One that is in stock if there is any, else one that the player can pay for.</summary>
    static PowerUps.Type? GetNextFillerBooster()
        => Kinds.Where(kind => !Boosters.IsBoosterSelected(kind) && CanAffordBooster(kind))
            .OrderBy(kind => StockOf(kind) == 0)
            .ThenBy(_ => Chance.Share)
            .Cast<PowerUps.Type?>()
            .FirstOrDefault();

    void AddBoosterToSlot(PowerUps.Type kind)
    {
        int slot = GetBoosterFreeSlot();
        Boosters.SetSelectedBoosterSlot(slot, kind);
        if (StockOf(kind) == 0)
            purchaseIntent[kind] = StoreUtils.GetPrice(StoreEntry(kind));
        if (IsHidden)
            return;
        m_uguiActBooster[slot].Sparkle();
        SetMultiplierLabel(kind);
        Play(m_slotAvailableChoice);
    }

    void ShowRemoval()
    {
        SetMultiplierLabel(null);
        Play(m_slotRemove);
        Refresh();
    }

    /// <summary>What was packed against another price than today's is taken out again, for the player to see.</summary>
    void FollowPrices()
    {
        for (int slot = 0; slot < Boosters.BoostersSlots; slot++)
            if (KindIn(slot) is { } kind && StockOf(kind) == 0 && purchaseIntent.ContainsKey(kind) && !GetIntent(slot))
                RemoveBooster(kind);
    }

    void OfferMissingCurrency(PowerUps.Type kind)
    {
        m_requestedType = kind;
        if (StorePurchases.BuyBestRingBundle(StoreEntry(kind), Shortfall(kind), PackedCost(CurrencyOf(kind))))
            return;
        m_requestedType = null;
        Play(m_slotUnavailableChoice);
    }

    void FillBoosters()
    {
        s_FillBoosters = false;
        while (GetBoosterFreeSlot() != Boosters.None && GetNextFillerBooster() is { } kind)
            AddBoosterToSlot(kind);
        SetMultiplierLabel(null);
        Refresh();
    }

    /// <summary>The bundle that was offered ends without an entry; other purchases, a gift for one, are not the answer.</summary>
    void Event_OnStorePurchaseCompleted(StoreEntry? entry, StorePurchases.Result result)
    {
        if (m_requestedType is not { } kind || entry is not null)
            return;
        m_requestedType = null;
        if (result != StorePurchases.Result.Fail && CanAffordBooster(kind) && GetBoosterFreeSlot() != Boosters.None)
            AddBoosterToSlot(kind);
        Refresh();
        LeadToStart();
    }

    /// <summary>A booster stays behind when its rings were spent or its price has changed meanwhile: no offer must open over the run.</summary>
    void Event_OnNewGameAboutToStart()
    {
        m_waitsForReplay = TutorialSystem.instance()?.IsReplay == true;
        if (m_waitsForReplay)
            return;
        for (int slot = 0; slot < Boosters.BoostersSlots; slot++)
        {
            if (KindIn(slot) is not { } kind)
                continue;
            if (GetIntent(slot) && StockOf(kind) == 0 && GetBoosterCost(kind) <= StoreUtils.GetBalance(CurrencyOf(kind)))
                StorePurchases.RequestPurchase(StoreEntry(kind).m_identifier, StorePurchases.LowCurrencyResponse.Fail);
            Boosters.TryActivateBooster(kind);
        }
        purchaseIntent.Clear();
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode != GameState.Mode.Menu)
            return;
        if (!m_waitsForReplay)
            ClearSlots();
        m_waitsForReplay = false;
    }
}
