using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Behind a buy button: finds the entry, takes the player through what must come first, and asks the store for it.</summary>
public sealed class StoreEvents : Component
{
    /// <summary>
    /// The way to buy an entry by a press. False when it has ended here; true may still come to nothing at the parental gate or
    /// the choice of payment, which then tell nobody.
    /// </summary>
    public static bool Buy(StoreEntry entry)
    {
        Offer offer = Offer.Of(entry);
        if (entry.IsSocialFollow && IsPurchased(entry))
            return AfterGate(() => StorePurchases.OpenStoreItemURL(entry));
        if (entry.Has(StoreEntry.State.RewardedAd) || IsForVideo(entry) || entry.IsSocialFollow)
            ScreenBlockController.Instance.BlockForFiveSeconds();
        if (IsForVideo(entry))
            GameAnalytics.Instance.WatchAdsFreeCoin();
        if (entry.m_payment == PaymentMethod.Money && entry.m_type != EntryType.Character)
            return !StorePurchases.NoInternetConnection() && AfterGate(() => ChooseRoute(entry, offer));
        bool needsGate = entry.m_payment is PaymentMethod.Web or PaymentMethod.StarRings
            || entry.m_type == EntryType.Character
            || entry.Has(StoreEntry.State.RewardedAd)
            || IsForVideo(entry);
        return needsGate ? AfterGate(() => Request(entry, offer)) : Request(entry, offer);
    }

    /// <summary>What the widget on the same object shows, whether a page or a monitor has filled it.</summary>
    public StoreEntry? GetStoreEntry() => Need<StoreEntryController>().StoreEntry;

    public void Trigger_PurchaseRequested()
    {
        if (GetStoreEntry() is { } entry && !Need<StoreEntryController>().IsPriceOutdated)
            Buy(entry);
    }

    static bool IsForVideo(StoreEntry entry) => entry.m_rewardReason == DialogContent_PlayerReward.Reason.WatchVideo;

    static bool AfterGate(Action action)
    {
        ParentalGateController.Instance.CheckRequestSetAge(_ => action(), showFromOptionsMenu: true, allPlatform: false);
        return true;
    }

    static void ChooseRoute(StoreEntry entry, Offer offer) => Dialog_Choose_Payment.Instance.DoChoosePayment(answer =>
    {
        if (Dialog_Choose_Payment.RouteOf(answer) is not { } route)
            return;
        Log.Info("IAP PM Trigger_PurchaseRequested:" + entry.m_identifier);
        Request(entry, offer, route);
    });

    /// <summary>
    /// Since the press, the offer may have changed, or the server may have put another entry in this one's place. Nothing is bought then,
    /// and the pages show what is sold now.
    /// </summary>
    static bool Request(StoreEntry entry, Offer offer, TransactionBackup.StoreType route = TransactionBackup.StoreType.Google)
    {
        if (StoreContent.GetStoreEntry(entry.m_identifier) == entry && Offer.Of(entry) == offer)
            return StorePurchases.RequestPurchase(entry.m_identifier, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem, route) is not null;
        StoreChanges.Announce();
        return false;
    }

    /// <summary>What the pressed button said: half the rings for the same money is another offer.</summary>
    readonly record struct Offer((PaymentMethod, int) Price, string Contents)
    {
        public static Offer Of(StoreEntry entry) => new(StoreUtils.GetPrice(entry), $"{Goods.Of(entry)}");
    }
}
