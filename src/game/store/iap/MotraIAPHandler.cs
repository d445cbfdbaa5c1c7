using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Talks to the platform's store for the <see cref="IapManager"/>: products, one purchase at a time, restores.</summary>
public sealed class MotraIAPHandler : MonoSingleton<MotraIAPHandler>, IPurchasingListener
{
    const string Undefined = "undefined";

    /// <summary>The price of each subscription, as its button says it.</summary>
    public readonly Dictionary<string, string> listItemSubscription = [];
    public readonly Dictionary<string, InfoSubscription> listItemsSubscribed = [];

    IPurchasingController? m_StoreController;
    IPurchasingExtensions? m_StoreExtensionProvider;

    string? productIdToBuy;
    Func<StoreProduct, bool>? callbackSuccess;
    Action<PurchaseFailure>? callbackFail;

    /// <summary>Set while a restore runs; takes the product's id and its order id.</summary>
    Action<string, string>? m_callback_restorePurchaseItem;

    /// <summary>There is no store on this platform, or it did not start.</summary>
    public bool HasFailed { get; private set; }

    public IReadOnlyList<StoreProduct> Products => m_StoreController?.Products ?? [];

    public static bool IsTestStore => Service is { IsTestStore: true };

    static IPurchasing? Service => Loop.Doors.Platform.Sdk<IPurchasing>();

    public bool IsInitialized() => m_StoreController is not null;

    public void InitializePurchasing(List<StoreEntry> listStoreEntries, Dictionary<string, IapManager.StoreInventory> listStoreInventories)
    {
        if (IsInitialized())
            return;
        List<ProductDefinition> products = [];
        foreach (StoreEntry entry in listStoreEntries.Where(entry => entry.m_paymentBack == PaymentMethod.Money))
            if (listStoreInventories.TryAdd(entry.GetSkuId(), new IapManager.StoreInventory()))
                products.Add(new ProductDefinition(entry.GetSkuId(), KindOf(entry)));
        if (Service is null)
            OnInitializeFailed("Unavailable");
        else
            Service.Initialise(products, this);
    }

    public void OnInitialized(IPurchasingController controller, IPurchasingExtensions extensions)
    {
        Log.Info("IAP OnInitialized: PASS");
        m_StoreController = controller;
        m_StoreExtensionProvider = extensions;
        ReadSubscriptions();
    }

    public void OnInitializeFailed(string reason)
    {
        Log.Info("IAP OnInitializeFailed InitializationFailureReason:" + reason);
        HasFailed = true;
    }

    public StoreProduct? Find(string productId) => Products.FirstOrDefault(product => product.Id == productId);

    public decimal GetLocalizedPrice(string productId) => FindOrReport(productId)?.Price ?? 0;

    public string GetIsoCurrencyCode(string productId) => FindOrReport(productId)?.CurrencyCode ?? Undefined;

    public string GetTransactionId(string productId) => FindOrReport(productId)?.TransactionId ?? Undefined;

    /// <param name="success">Answers whether the order is written down.</param>
    public void BuyProductID(string productId, Func<StoreProduct, bool> success, Action<PurchaseFailure> fail)
    {
        if (Find(productId) is not { IsAvailable: true } product)
        {
            Log.Info(IsInitialized()
                ? "BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase"
                : "BuyProductID FAIL. Not initialized.");
            fail(PurchaseFailure.Unavailable);
            return;
        }
        productIdToBuy = productId;
        callbackSuccess = success;
        callbackFail = fail;
        Log.Info($"Purchasing product asychronously: '{productId}'");
        m_StoreController!.Buy(product);
    }

    /// <summary>An order that nobody has taken over, or that a full disk has refused, stays unacknowledged: it is delivered or refunded later.</summary>
    public PurchaseProcessing ProcessPurchase(StoreProduct args)
    {
        Log.Info($"IAP ProcessPurchase ::{args.Id} {args.TransactionId}");
        bool isTaken = false;
        if (args.Id == productIdToBuy)
        {
            Log.Info($"ProcessPurchase: PASS. Product: '{args.Id}'");
            isTaken = callbackSuccess!(args);
            resetCallback();
        }
        m_callback_restorePurchaseItem?.Invoke(args.Id, args.TransactionId);
        return isTaken ? PurchaseProcessing.Complete : PurchaseProcessing.Pending;
    }

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailure reason)
    {
        Log.Info($"OnPurchaseFailed: FAIL. Product: '{product.StoreSpecificId}', PurchaseFailureReason: {reason}");
        if (reason == PurchaseFailure.DuplicateTransaction)
            ProcessPurchase(product);
        else if (product.Id == productIdToBuy)
        {
            callbackFail!(reason);
            resetCallback();
        }
    }

    /// <summary>Acknowledges the order, if it is still the product's last one.</summary>
    public void Confirm(string productId, string orderId)
    {
        if (Find(productId) is { Receipt: not "" } product && product.TransactionId == orderId)
            m_StoreController!.Confirm(product);
    }

    public void RestorePurchases(Action<bool> finished, Action<string, string> item)
    {
        Log.Info("RestorePurchases action");
        if (m_StoreExtensionProvider is null)
        {
            Log.Info("RestorePurchases FAIL. Not initialized.");
            finished(false);
            return;
        }
        m_callback_restorePurchaseItem = item;
        m_StoreExtensionProvider.Restore(success => OnTransactionsRestored(success, finished));
        LogAvailableItems();
    }

    public void ReadSubscriptions()
    {
        foreach (StoreProduct product in Products.Where(product => product.Kind == ProductKind.Subscription))
        {
            if (product.IsAvailable)
                listItemSubscription[product.Id] = product.PriceText;
            string? introductoryText = m_StoreExtensionProvider!.ProductTexts.GetValueOrDefault(product.StoreSpecificId);
            if (Service!.ReadSubscription(product, introductoryText) is { } info)
                listItemsSubscribed[product.Id] = Describe(info);
            else
                listItemsSubscribed.Remove(product.Id);
        }
    }

    /// <summary>Asks the store which subscriptions were renewed and which have ended. Without an answer they stay as they are.</summary>
    public void RefreshSubscriptions() => m_StoreExtensionProvider?.Restore(success =>
    {
        if (success)
            ReadSubscriptions();
    });

    static ProductKind KindOf(StoreEntry entry)
    {
        if (entry.Has(StoreEntry.State.Subscription))
            return ProductKind.Subscription;
        return entry.IsOneShot ? ProductKind.NonConsumable : ProductKind.Consumable;
    }

    static InfoSubscription Describe(SubscriptionInfo info) => new()
    {
        isSubscribed = true,
        lastDateSubscription = info.PurchaseDate,
        lastExpireDateSubscription = info.ExpireDate,
        introductoryPrice = info.IntroductoryPrice,
    };

    StoreProduct? FindOrReport(string productId)
    {
        StoreProduct? product = Find(productId);
        if (product is null && IsInitialized())
            Log.Error("Motra IAP: product not found: " + productId);
        return product;
    }

    /// <summary>Receipts are secrets, so only their lengths are told.</summary>
    void LogAvailableItems()
    {
        Log.Info("introductory_info_dict:" + string.Join(", ", m_StoreExtensionProvider!.ProductTexts));
        Log.Info("Available items:");
        foreach (StoreProduct item in Products.Where(product => product.IsAvailable))
        {
            Log.Info(string.Join(" - ", item.Title, item.CurrencyCode, item.Price, item.PriceText, item.TransactionId));
            Log.Info("item.definition.type: " + item.Kind);
            Log.Info("item.receipt: " + item.Receipt.Length);
            if (item.Receipt == "")
                Log.Info("the product should have a valid receipt");
            else if (item.Kind != ProductKind.Subscription)
                Log.Info("the product is not a subscription product");
        }
    }

    void OnTransactionsRestored(bool success, Action<bool> finished)
    {
        m_callback_restorePurchaseItem = null;
        ReadSubscriptions();
        Log.Info("Finish Transactions restored: " + success);
        finished(success);
    }

    void resetCallback()
    {
        productIdToBuy = null;
        callbackSuccess = null;
        callbackFail = null;
    }
}
