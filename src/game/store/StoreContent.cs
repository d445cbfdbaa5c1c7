namespace Farlane.Game;

/// <summary>Stands in: the store's catalogue, and which of the things that are sold only once the player has. It needs no shop to be up.</summary>
public sealed partial class StoreContent : MonoSingleton<StoreContent>
{
    const string OneShotProperty = "One Shot Purchases";

    static List<string> s_oneShotPurchases = [];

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

    public static bool StoreInitialised { get; private set; }

    public static bool OneShot_IsPurchased(string itemID) => s_oneShotPurchases.Contains(itemID);

    public static bool OneShot_IsPurchased(StoreEntry? entry) => entry is { IsOneShot: true } && OneShot_IsPurchased(OneShot_Identifier(entry));

    public static void OneShot_MarkPurchased(StoreEntry entry)
    {
        if (!entry.IsOneShot || OneShot_IsPurchased(entry))
            return;
        s_oneShotPurchases.Add(OneShot_Identifier(entry));
        PropertyStore.Store(OneShotProperty, string.Join(',', s_oneShotPurchases));
    }

    /// <summary>All the entries that sell one courier count as one.</summary>
    public static string OneShot_Identifier(StoreEntry entry)
        => entry.m_type == EntryType.Character ? CharacterContentManager.GetStoreID(entry.m_character) : entry.m_identifier;

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnAllAssetsLoaded", this);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
        => s_oneShotPurchases = [.. properties.GetStringWithDefault(OneShotProperty, "").Split(',', StringSplitOptions.RemoveEmptyEntries)];

    void Event_OnAllAssetsLoaded()
    {
        StoreInitialised = true;
        EventDispatch.GenerateEvent("OnStoreInitialised");
    }
}
