namespace Farlane.Game;

// When the store is up, and what the platform asks for the entries that cost money.
public sealed partial class StoreContent
{
    readonly Dictionary<string, ProductInfo> m_UniqueProductInfo = [];
    State m_state;
    bool m_refreshStoreOnResume = true;
    bool m_internetAvailable;
    bool m_hasInternetStatusChanged;

    [Flags]
    enum State
    {
        StoreInitialised = 1,
        UpdateStoreState = 2,
        StoreUpdateRequested = 4,
        InitialUpdateDone = 8,
    }

    public static bool StoreInitialised => Instance.Exists && Instance.Has(State.StoreInitialised);

    static IEnumerable<StoreEntry> MoneyEntries
        => StockList.Where(entry => StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: false) == PaymentMethod.Money);

    static bool IsStorePageShown
        => MenuStack.Instance.Exists && MenuStack.GetCurrentPageEnum() is MenuEnums.menu_store_upgrades or MenuEnums.menu_store_rings
            or MenuEnums.menu_store_power_ups or MenuEnums.menu_store_characters;

    /// <summary>The first prices are still on their way.</summary>
    public static bool ProcessingStoreEntries() => Instance.Has(State.UpdateStoreState) && !Instance.Has(State.InitialUpdateDone);

    public static void RefreshStoreState(bool forceReset = false)
    {
        if (forceReset || !StoreUtils.IsStoreActive())
            Instance.ResetOsStoreState(informTitle: true);
    }

    /// <summary>Fetches the prices anew; when that is under way, once more after it.</summary>
    public void ResetOsStoreState(bool informTitle)
    {
        if (Has(State.UpdateStoreState))
        {
            m_state |= State.StoreUpdateRequested;
            return;
        }
        m_state |= State.UpdateStoreState;
        StartRoutine(UpdateOsState());
        if (informTitle)
            EventDispatch.GenerateEvent("OnStoreUpdateStarted");
    }

    protected override void Step()
    {
        if (!m_hasInternetStatusChanged || !IsStorePageShown || StoreUtils.IsStoreActive())
            return;
        Log.Info("Call here to ResetProductInfo");
        m_hasInternetStatusChanged = false;
        ResetOsStoreState(informTitle: false);
    }

    protected override void OnAppPaused(bool isPaused)
    {
        if (isPaused)
            return;
        m_hasInternetStatusChanged |= m_internetAvailable != Internet.ConnectionAvailable();
        m_internetAvailable = Internet.ConnectionAvailable();
        if (m_refreshStoreOnResume && !StoreUtils.IsStoreActive())
            ResetOsStoreState(informTitle: false);
        m_refreshStoreOnResume = true;
    }

    static string CurrencyProperty(StoreEntry entry) => $"{entry.GetSkuId()}CurrencyData";

    static void SaveCurrencyInformation(StoreEntry entry)
        => PropertyStore.Store(CurrencyProperty(entry), $"{entry.m_osStore.m_playerCurrencyCode}!{entry.m_osStore.m_playerNumericalPrice}");

    static void LoadCurrencyInformation(StoreEntry entry, ActiveProperties properties)
    {
        if (properties.GetString(CurrencyProperty(entry))?.Split('!') is not [string code, string price])
            return;
        if (entry.m_osStore.m_playerCurrencyCode == "")
            entry.m_osStore.m_playerCurrencyCode = code;
        if (entry.m_osStore.m_playerNumericalPrice == "")
            entry.m_osStore.m_playerNumericalPrice = price;
    }

    bool Has(State flag) => (m_state & flag) != 0;

    IEnumerator UpdateOsState()
    {
        MaintainUniqueProductInfo();

        // At least a frame, so that the end is never announced before the start.
        do
            yield return null;
        while (!IapManager.Instance.IsQueriedAllProducts());

        Log.Info("IAP update all product info");
        foreach (ProductInfo product in m_UniqueProductInfo.Values)
            product.Refresh();
        UpdateEntriesWithProductInfo();
        bool isAskedAgain = Has(State.StoreUpdateRequested);
        m_state = (m_state | State.InitialUpdateDone) & ~(State.UpdateStoreState | State.StoreUpdateRequested);
        if (isAskedAgain)
            ResetOsStoreState(informTitle: false);
        else
            EventDispatch.GenerateEvent("OnStoreUpdateFinished");
    }

    void MaintainUniqueProductInfo()
    {
        foreach (StoreEntry entry in MoneyEntries)
        {
            string productId = StoreUtils.GetOsStoreId(entry);
            m_UniqueProductInfo.TryAdd(productId, new ProductInfo(productId));
            entry.m_osStore.m_baseState = entry.m_osStore.m_playerState = ProductStateCode.ProductInfoNone;
        }
    }

    void UpdateEntriesWithProductInfo()
    {
        foreach (StoreEntry entry in MoneyEntries)
            m_UniqueProductInfo.GetValueOrDefault(StoreUtils.GetOsStoreId(entry))?.CopyTo(entry);
    }

    void Event_ZavoliPlugIns_InitialisedOnGame()
    {
        ResetOsStoreState(informTitle: true);
        m_state |= State.StoreInitialised;
        EventDispatch.GenerateEvent("OnStoreInitialised");
    }

    void Event_RequestStoreRefresh()
    {
        if (StoreInitialised)
            ResetOsStoreState(informTitle: true);
    }

    void Event_ProductStateChanged(string productID)
    {
        if (!m_UniqueProductInfo.TryGetValue(productID, out ProductInfo? product))
        {
            Log.Warning("Received product changed info without asking for it: " + productID);
            return;
        }
        IapManager.Instance.QueryProduct(productID);
        product.Refresh();
        UpdateEntriesWithProductInfo();
    }

    /// <summary>The video takes the game out of the foreground; coming back from it is no reason to fetch prices.</summary>
    void Event_VideoReviveRequested(bool failed) => m_refreshStoreOnResume &= failed;

    sealed class ProductInfo(string productID)
    {
        ProductStateCode m_stateCode;
        string? m_price, m_currencyCode, m_numericalPrice;

        public void Refresh()
            => m_stateCode = IapManager.Instance.GetProductInfo(productID, out m_price, out m_currencyCode, out m_numericalPrice);

        public void CopyTo(StoreEntry entry)
        {
            StoreEntry.OSStore store = entry.m_osStore;
            store.m_baseState = store.m_playerState = m_stateCode;
            store.m_basePrice = store.m_playerPrice = m_price ?? "";
            store.m_baseCurrencyCode = store.m_playerCurrencyCode = m_currencyCode ?? "";
            store.m_baseNumericalPrice = store.m_playerNumericalPrice = m_numericalPrice ?? "";
            if (m_stateCode == ProductStateCode.ProductInfoDone)
                SaveCurrencyInformation(entry);
        }
    }
}
