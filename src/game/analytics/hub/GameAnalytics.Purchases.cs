/*
 * Reports completed, cancelled and failed purchases, and the player's response to a targeted
 * offer. A completed purchase first passes through GetPurchaseAnalyticsData, which joins the
 * purchase with player, device and price, and NewInAppPurchaseCompleted sends the result only when
 * there is one. The other methods fill their records straight from the store entry and their
 * arguments.
 */
using static Farlane.Game.AnalyticMetaData;

namespace Farlane.Game;

// Purchases for money, and the offers that lead to them.
public sealed partial class GameAnalytics
{
    /// <summary>
    /// The quantity arrives as text and is passed on unchanged to the record.
    /// </summary>
    public void NewInAppPurchaseCompleted(Purchase purchase, TransactionBackup.StoreType storeType, string quatily)
    {
        if (GetPurchaseAnalyticsData(purchase, storeType, quatily) is { } data)
            Send(to => to.ShopPurchaseSuccess, data);
    }

    /// <summary>Null when the purchase cannot be read: the player must get the goods whether or not it is reported.</summary>
    public ShopPurchaseSuccessData? GetPurchaseAnalyticsData(Purchase purchase, TransactionBackup.StoreType storeType, string quantityItems)
    {
        // The guard spans the whole reading, the price lookup included. A fault at any point gives
        // null and a line in the log, so a caller does not receive a half-filled record.
        try
        {
            var data = new ShopPurchaseSuccessData
            {
                PlayerID = PlayerId,
                order_id = purchase.OrderId,
                package_name = purchase.PackageName,
                sku = purchase.Sku,
                purchase_time = $"{purchase.PurchaseTime}",
                purchase_state = $"{purchase.PurchaseState}",
                token = purchase.Token,
                receipt = purchase.Receipt,
                signature = purchase.Signature,
                app_version = VersionIdentifiers.Current,
                device_model = Machine.Model,
                device_os = Machine.System,
                device_id = API.Instance?.DeviceId,
                user_id = PlayerId,
                device_time = $"{Time.UtcNow}",
                country_id = Country,
                iap_source = SourceOf(storeType),
                itemType = purchase.ItemType,
                quantity = quantityItems,
                purchaseLongDate = purchase.PurchaseLongDate,
            };
            // The three price values come last because they are out arguments, which need the
            // record to exist already. They must remain fields, since a property cannot be passed
            // as out. A purchase without a Sku is looked up under empty text.
            IapManager.Instance.GetProductInfo(purchase.Sku ?? "", out data.price, out data.currency_code, out data.numerical_price);
            return data;
        }
        catch (Exception fault)
        {
            Log.Error($"Read Data: {fault.Message}");
            return null;
        }
    }

    /// <summary>The player has cancelled.</summary>
    public void ShopPurchaseFailed(StoreContent.StoreEntry storeEntry) => Send(to => to.ShopPurchaseFailed, new ShopPurchaseFailData
    {
        ItemType = $"{storeEntry.m_type}",
        ItemID = storeEntry.m_identifier,
        PurchaseLocation = $"{s_currentLocation}",
        Currency = $"{StoreUtils.GetItemPaymentMethod(storeEntry, false)}",
        Price = CostOf(storeEntry, 0),
    });

    /// <summary>
    /// Currency and price are the player's own values from the platform store, whereas
    /// ShopPurchaseFailed reports the payment method and the cost that CostOf gives. The name of
    /// the error code becomes the reason.
    /// </summary>
    public void InAppPurchaseFailed(StoreContent.StoreEntry storeEntry, string itemID, bool internalPurchase, PaymentErrorCode errorCode)
        => Send(to => to.InAppPurchaseFail, new InAppPurchaseFailData
        {
            Currency = storeEntry.m_osStore.m_playerCurrencyCode,
            Price = storeEntry.m_osStore.m_playerNumericalPrice,
            ProductID = itemID,
            Reason = $"{errorCode}",
            AutoIAP = $"{internalPurchase}",
        });

    /// <summary>
    /// The game version and the test cohort are read here at the time of the call; the caller
    /// supplies the remaining values as finished text.
    /// </summary>
    public void TargetedOfferAction(string setId, string itemId, string response, string offerImpressions)
        => Send(to => to.TargetedOfferAction, new TargetedOfferActionData
        {
            SetID = setId,
            GameVersion = VersionIdentifiers.Current,
            CohortID = $"{ABTesting.Cohort}",
            ItemID = itemId,
            Response = response,
            OfferImpressions = offerImpressions,
        });

    /// <summary>
    /// These texts go out as iap_source, so a change here changes the reported data. A store type
    /// without an arm gives empty text, and the purchase is still reported.
    /// </summary>
    static string SourceOf(TransactionBackup.StoreType storeType) => storeType switch
    {
        TransactionBackup.StoreType.Google => "GooglePay",
        TransactionBackup.StoreType.Apple => "ApplePay",
        TransactionBackup.StoreType.PayTm => "paytm",
        _ => "",
    };
}
