using System.Globalization;

namespace Farlane.Game;

/// <summary>Everything that costs real money: the prices, one payment at a time, and restores.</summary>
public sealed partial class IapManager : MonoSingleton<IapManager>
{
    readonly Dictionary<string, StoreInventory> listStoreInventories = [];
    readonly Dictionary<StorePluginHandle.StorePluginType, IStoreHandle> listOptionStoreHandle = [];
    TransactionBackup transactionBackup = null!;
    State currentState;
    bool isQueriedAllProducts;

    public enum State
    {
        None = 0,
        Initializing = 1,
        OptionalStoreInit = 2,
        QueryInventory = 3,

        /// <summary>Idle: the only state in which a payment is taken.</summary>
        Initialized = 4,
        InitializedWithError = 5,
        CreateBackup = 6,
        CreateTransaction = 7,
        NativeIapCheck = 8,
        CloseTransaction = 10,
    }

    public enum StoreInventoryState
    {
        None,
        Fetching,
        Comnplete,
        Error,
    }

    /// <summary>At a start that may be an earlier payment's.</summary>
    public bool IsClosingTransaction => currentState == State.CloseTransaction;

    static MotraIAPHandler Handler => MotraIAPHandler.Instance;

    public void StartProcess()
    {
        transactionBackup = new TransactionBackup();
        currentState = State.Initializing;
        Handler.InitializePurchasing(StoreContent.StockList, listStoreInventories);
        StartRoutine(InitProcess());
    }

    /// <summary>Also true when billing could not start: nobody must wait for prices then.</summary>
    public bool IsQueriedAllProducts() => isQueriedAllProducts;

    public void AddOptionalStoreHandle(IStoreHandle storeHandle) => listOptionStoreHandle.TryAdd(storeHandle.GetCurrentStorePluginType(), storeHandle);

    public StoreInventory? GetStoreEntryBySku(string sku) => listStoreInventories.GetValueOrDefault(sku);

    public ProductStateCode GetProductInfo(string productId, out string? price, out string? currencyCode, out string? numericalPrice)
    {
        price = currencyCode = numericalPrice = null;
        if (currentState is State.None or State.Initializing or State.QueryInventory)
            return ProductStateCode.ProductInfoFetching;
        StoreInventory? inventory = GetStoreEntryBySku(productId);
        if (currentState == State.InitializedWithError || inventory is null or { CurrentState: StoreInventoryState.Error })
            return ProductStateCode.ProductInfoError;
        if (inventory.CurrentState != StoreInventoryState.Comnplete)
            return ProductStateCode.ProductInfoFetching;
        price = inventory.CurrentPrice;
        currencyCode = inventory.CurrentCode;
        numericalPrice = inventory.CurrentNumberPrice;
        return ProductStateCode.ProductInfoDone;
    }

    /// <summary>Takes over what the platform's store says of the product now.</summary>
    public void QueryProduct(string productId)
    {
        if (GetStoreEntryBySku(productId) is not { } inventory || Handler.Find(productId) is not { } product)
            return;
        inventory.CurrentState = product.IsAvailable ? StoreInventoryState.Comnplete : StoreInventoryState.Error;
        inventory.CurrentCode = product.CurrencyCode;
        inventory.CurrentPrice = product.PriceText;
        inventory.CurrentNumberPrice = product.Price.ToString(CultureInfo.InvariantCulture);
    }

    IEnumerator InitProcess()
    {
        // At least a frame: the optional handles register when they start.
        do
            yield return null;
        while (!Handler.IsInitialized() && !Handler.HasFailed);

        currentState = Handler.HasFailed ? State.InitializedWithError : State.OptionalStoreInit;
        foreach (IStoreHandle handle in listOptionStoreHandle.Values.ToArray())
            if (currentState == State.OptionalStoreInit)
                yield return InitHandle(handle);
        if (currentState == State.OptionalStoreInit)
            queryInventory();
        isQueriedAllProducts = true;
        if (Handler.HasFailed)
        {
            // Rings buy without it meanwhile.
            yield return Wait.Until(Handler.IsInitialized);
            queryInventory();
            StoreContent.RefreshStoreState(forceReset: true);
        }
        if (currentState == State.Initialized)
            yield return ResumeInterruptedPayments();
    }

    IEnumerator InitHandle(IStoreHandle handle)
    {
        string? error = null;
        handle.Init(answer => error = answer ?? "");
        while (error is null)
            yield return null;
        if (error != "")
            currentState = State.InitializedWithError;
    }

    /// <summary>A product that was withdrawn does not stop the others from being sold.</summary>
    void queryInventory()
    {
        foreach (string productId in listStoreInventories.Keys)
            QueryProduct(productId);
        bool canSell = Handler.Products.Count == 0 || Handler.Products.Any(product => product.IsAvailable);
        currentState = canSell ? State.Initialized : State.InitializedWithError;
    }

    public sealed class StoreInventory
    {
        public string CurrentPrice = "";
        public string CurrentCode = "";
        public string CurrentNumberPrice = "";
        public StoreInventoryState CurrentState;
    }
}
