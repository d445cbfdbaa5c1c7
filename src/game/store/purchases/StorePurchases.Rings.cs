using static Farlane.Game.PlayerStats.StatNames;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// Paying with rings or star rings, and buying the ones that are missing.
public sealed partial class StorePurchases
{
    /// <summary>Some bundle with a known price holds that many.</summary>
    public static bool CanCoverShortfall(PaymentMethod currency, int missing) => GetBestAvailableRingBundle(currency, missing).Length > 0;

    /// <summary>
    /// Offers the missing currency without buying the entry. Unless the store is busy, which answers false, it ends in an
    /// "OnStorePurchaseCompleted" that names no entry.
    /// </summary>
    /// <param name="setAside">What the player has put by for other things, which the required rings allow for.</param>
    public static bool BuyBestRingBundle(StoreEntry? storeEntry, int requiredRings, int setAside)
    {
        if (storeEntry is null || StoreUtils.IsStoreActive())
            return false;
        PaymentMethod currency = StoreUtils.GetItemPaymentMethod(storeEntry, nextUpgrade: true);
        if (Instance.BuyBestAvailableRingBundle(currency, requiredRings, setAside))
            return true;
        EventDispatch.GenerateEvent("OnStorePurchaseCompleted", (StoreEntry?)null, Result.Fail);
        DialogContent_GeneralInfo.Display(NotEnough(currency));
        return true;
    }

    /// <summary>The smallest comes first.</summary>
    static StoreEntry[] GetBestAvailableRingBundle(PaymentMethod currency, int requiredRings) =>
    [
        .. StockList
            .Where(entry => entry is { m_type: EntryType.Currency, m_payment: PaymentMethod.Money, m_osStore.HasPrice: true, IsHidden: false })
            .Where(entry => StoreUtils.IsCurrency(currency) && IsAvailableOnPlatform(entry))
            .Where(entry => StoreUtils.GetAward(entry, currency) >= Math.Max(requiredRings, 1))
            .OrderBy(entry => StoreUtils.GetAward(entry, currency)),
    ];

    static DialogContent_GeneralInfo.Type NotEnough(PaymentMethod currency)
        => currency == PaymentMethod.StarRings ? DialogContent_GeneralInfo.Type.NotEnoughVKR : DialogContent_GeneralInfo.Type.NotEnoughRings;

    void StartRingBasedPurchase(StoreEntry entry, LowCurrencyResponse lowCurrencyResponse)
    {
        PaymentMethod currency = StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: true);
        int cost = StoreUtils.GetItemCost(entry, StoreUtils.EntryType.Player);
        int missing = cost - StoreUtils.GetBalance(currency);
        if (missing > 0)
        {
            if (lowCurrencyResponse == LowCurrencyResponse.Fail || !BuyBestAvailableRingBundle(currency, missing, setAside: 0))
                FailWith(entry, NotEnough(currency));
            return;
        }
        GameAnalytics.Instance.eventnewBenefitUsed(entry, cost);
        ZVAnalytics.LogPushTagWithTimestamp("shop_purchases_ldate");

        // One save: what is only paid for here, a spin say, is handed out by whoever hears of the success.
        PropertyStore.SaveAfter(() =>
        {
            PlayerStats.Count(ShopPurchases_Total, ShopPurchases_Session, ShopPurchases_Run);
            FinaliseStoreEntryPurchase(entry, 1, NoTransaction, applyCost: true, isConsideredRewardIfCurrency: false, "Purchase wRings");
            PurchaseComplete(entry, Result.Success);
        });
    }

    /// <summary>False when no bundle can help. Else the dialog answers with "CompletePendingIAP" or "CancelPendingIAP".</summary>
    bool BuyBestAvailableRingBundle(PaymentMethod currency, int requiredRings, int setAside)
    {
        StoreEntry[] bundles = GetBestAvailableRingBundle(currency, requiredRings);
        if (bundles.Length == 0)
            return false;
        m_internalPurchase = bundles[0];
        Dialog_RequirePurchase.Display(bundles, currency, setAside);
        return true;
    }

    void Event_CompletePendingIAP(StoreEntry bundle)
    {
        if (m_internalPurchase is null || IsPaying)
            return;
        m_internalPurchase = bundle;
        StartMoneyPurchase(bundle);
    }

    /// <summary>Once the payment has begun, only its outcome can end the purchase.</summary>
    void Event_CancelPendingIAP()
    {
        if (m_internalPurchase is null || IsPaying)
            return;
        if (m_pendingPurchase is not null)
            GameAnalytics.Instance.ShopPurchaseFailed(m_pendingPurchase);
        PurchaseComplete(m_internalPurchase, Result.Fail);
    }
}
