namespace Farlane.Game;

/// <summary>The catalogue: everything that the game can sell, grant or give, read from tables/store.txt.</summary>
public sealed partial class StoreContent : MonoSingleton<StoreContent>
{
    /// <summary>Rewarded with a quantity, these two give any number of rings or star rings.</summary>
    public const string DefaultRingOffer = "Single Ring Reward", DefaultStarOffer = "Single Star Reward";

    static readonly Dictionary<string, StoreEntry> s_storeEntryCache = [];
    static List<StoreEntry>? s_stockList;

    Dictionary<string, string>? m_ProductOverrides;

    public enum EntryType
    {
        Currency,
        PowerUp,
        Upgrade,
        Event,
        Character,
        Wallpaper,
        Meta,
    }

    public enum Group
    {
        Currency,
        PowerUps,
        Upgrades,
        Free,
        None,
        Characters,
        Wallpaper,
        DailyChallenge,
        DailyRewards,
    }

    public enum PaymentMethod
    {
        Rings,
        StarRings,
        Money,
        Web,
        Free,
        External,
        Mixed,
        EventLinked,
    }

    public enum Identifiers
    {
        Name,
        OsStore,
    }

    /// <summary>In the order of the pages.</summary>
    public static List<StoreEntry> StockList => s_stockList ??= StockReader.Read(Table.Read("store"));

    /// <summary>The server's replacements of one entry by another; null until its flags have come.</summary>
    public static IReadOnlyDictionary<string, string>? ProductOverridesList => Instance?.m_ProductOverrides;

    /// <summary>A switch of the debug page.</summary>
    public static bool ShowHiddenStoreItems { get; set; }

    public static StoreEntry.SupportedPlatforms GetCurrentPlatform() => StoreEntry.SupportedPlatforms.google;

    public static string FormatIdentifier(string? identifier) => (identifier ?? "").ToLowerInvariant().Replace(' ', '_');

    public static StoreEntry? GetStoreEntry(string? identifier, Identifiers idType = Identifiers.Name)
        => GetStoreEntryNoAsserts(identifier, idType, allowOveride: true);

    /// <summary>An entry that stands in for another takes its place on the pages too.</summary>
    public static StoreEntry? GetStoreEntryNoAsserts(string? identifier, Identifiers idType, bool allowOveride)
    {
        string asked = FormatIdentifier(identifier);
        string final = allowOveride ? GetStoreItemIdentifierOveride(asked) : asked;
        StoreEntry? entry = Find(final, idType);
        if (entry is not null && final != asked && Find(asked, idType) is { } replaced)
        {
            replaced.Set(StoreEntry.State.Hidden, true);
            entry.Set(StoreEntry.State.Hidden, false);
        }
        return entry;
    }

    /// <summary>Null for Kestro, who is not for sale, and until the store is up.</summary>
    public static StoreEntry? GetStoreEntryForCharacter(Characters.Type character)
        => StoreInitialised && character != Characters.Type.Kestro ? GetStoreEntry(CharacterContentManager.GetStoreID(character)) : null;

    public static StoreEntry? PickSuitableEntryForPlatform(IEnumerable<StoreEntry> storeEntries)
        => storeEntries.FirstOrDefault(IsAvailableOnPlatform);

    public static bool IsAvailableOnPlatform(StoreEntry? entry) => entry is not null && (entry.m_supportedPlatforms & GetCurrentPlatform()) != 0;

    public static bool IsAvailableOnPlatform(string storeEntryID) => IsAvailableOnPlatform(GetStoreEntry(storeEntryID));

    public static bool IsItemAvailableToBuy(StoreEntry? entry)
        => entry is not null && StoreInitialised && !OneShot_IsPurchased(entry) && IsAvailableOnPlatform(entry) && !IsOffTheShelf(entry);

    /// <summary>True for a bundle that holds nothing, or something that takes the bundle off the shelf once the player owns it.</summary>
    public static bool IsOffTheShelf(StoreEntry entry) => entry.IsBundle && (HasOwnedContent(entry) || Goods.Of(entry).IsEmptyPack);

    /// <summary>Hides what cannot be had here and now. What the player owns is only marked as purchased: another save may not own it.</summary>
    public static void ValidateEntry(StoreEntry entry)
    {
        PaymentMethod payment = StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: false);
        if (payment == PaymentMethod.Web)
            entry.Set(StoreEntry.State.Hidden, !Internet.ConnectionAvailable());
        else if (payment == PaymentMethod.External)
            ValidateExternal(entry);
        else if (payment != PaymentMethod.Free && ShowHiddenStoreItems)
            entry.Set(StoreEntry.State.Hidden, false);

        bool cannotBeDelivered = entry.m_type == EntryType.Wallpaper && !Wallpapers.CanDeliver;
        if (!IsAvailableOnPlatform(entry) || cannotBeDelivered)
            entry.Set(StoreEntry.State.Hidden, true);
        OneShot_IsPurchased(entry);
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this,
            "FeatureStateReady", "RequestStoreRefresh", "ProductStateChanged", "VideoReviveRequested", "ZavoliPlugIns_InitialisedOnGame");
        LoadEvent.RegisterInterest(this);
        IapManager.Instance.StartProcess();
    }

    static bool HasOwnedContent(StoreEntry bundle)
        => bundle.m_metaItemIds.Zip(bundle.m_ForceHideParentIfPurchased)
            .Any(content => content.Second && OneShot_IsPurchased(GetStoreEntry(content.First)));

    static void ValidateExternal(StoreEntry entry)
    {
        bool isAvailable = ObjectMonitor.CheckPlugInsAvailable(entry.m_externalPlugIn);
        entry.Set(StoreEntry.State.Hidden, !isAvailable);
        if (entry.m_externalPlugIn == ObjectMonitor.PlugIns.HalcyraNetwork)
            entry.Set(StoreEntry.State.Purchased, !isAvailable);
    }

    static string GetStoreItemIdentifierOveride(string identifier)
    {
        if (FestiveEventManager.GetEventPrizeOverideProductIdentifier(identifier) is { Length: > 0 } prize)
            identifier = FormatIdentifier(prize);
        return ProductOverridesList?.GetValueOrDefault(identifier) ?? identifier;
    }

    static StoreEntry? Find(string id, Identifiers idType)
    {
        if (id == "")
            return null;
        if (s_storeEntryCache.TryGetValue(id, out StoreEntry? cached))
            return cached;
        if (Search(id, idType) is { } entry)
            return s_storeEntryCache[id] = entry;
        return idType == Identifiers.Name ? FindForActiveCharacter(id) : null;
    }

    static StoreEntry? Search(string id, Identifiers idType)
        => PickSuitableEntryForPlatform(
            StockList.Where(entry => id == (idType == Identifiers.Name ? entry.m_identifier : StoreUtils.GetOsStoreId(entry))));

    /// <summary>"magnet" stands for the magnet of whoever is running.</summary>
    static StoreEntry? FindForActiveCharacter(string id)
    {
        string name = FormatIdentifier($"{CharacterState.Instance?.ActiveCharacter} {id}");
        StoreEntry? entry = Search(name, Identifiers.Name);

        // Asking for what does not exist is an ordinary question: many couriers are not for sale.
        if (entry is not null)
            Log.Warning("??? GetStoreEntry with active character " + name);
        return entry;
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        OneShot_LoadData(properties);
        foreach (StoreEntry entry in StockList)
            OneShot_IsPurchased(entry);
        foreach (StoreEntry entry in MoneyEntries)
            LoadCurrencyInformation(entry, properties);
        EventDispatch.GenerateEvent("RefreshCarousel");
        StorePurchases.DoRestorePurchaseCheck();

        // A save that takes another's place may sell what that one owned, and its price was never asked for.
        Event_RequestStoreRefresh();
    }

    void Event_FeatureStateReady()
    {
        if (FeatureState.Valid)
            StartRoutine(ProductOverrides_Refresh());
    }

    IEnumerator ProductOverrides_Refresh()
    {
        // What a pack holds must not change between a request and its payment.
        while (StorePurchases.IsPurchaseInProgress())
            yield return null;
        m_ProductOverrides = FeatureState.FindRoot("productoverrides")?.Properties
            .ToDictionary(property => property.Key, property => FormatIdentifier(property.Value.StringValue)) ?? [];

        // Looking a replaced entry up hides it and shows its replacement, also for those who only go through the stock.
        foreach (string replaced in m_ProductOverrides.Keys)
            GetStoreEntry(replaced);
        StoreChanges.Announce();
    }
}
