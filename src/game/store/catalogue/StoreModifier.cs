using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Changes the catalogue as a file of the server says: sales, prices, amounts, what is shown.</summary>
public sealed partial class StoreModifier : MonoSingleton<StoreModifier>
{
    readonly ServerConfig m_config =
        new(FileDownloader.Files.StoreModifierDefault, FileDownloader.Files.StoreModifierAB, LSONFaster.LSONFlags.AllowDuplicateRoots);

    readonly Dictionary<string, Modifier> m_modifiers = [];

    /// <summary>The entries that the last application has changed, each with the offer text and the count that it had before.</summary>
    readonly List<(StoreEntry Entry, string SellText, int PowerUpCount)> m_modified = [];
    Modifier? m_globalModifier;
    State m_state;

    [Flags]
    enum State
    {
        Ready = 1,
        Error = 2,
        ItemsModified = 8,
    }

    /// <summary>The file has come or failed; loading waits for that.</summary>
    public static bool Ready => Has(State.Ready | State.Error);

    public static bool ModificationsComplete() => Has(State.ItemsModified | State.Error);

    public static void Restart()
    {
        if (!Instance.Exists || ServerConfig.IsFrozen)
            return;
        Instance.StopRoutines();
        Instance.StartRoutine(Instance.DownloadServerFile());
    }

    /// <summary>Keys that an earlier file gave stay, unless this one gives them anew.</summary>
    public void CacheStoreModifiers(LSONFaster file)
    {
        foreach (LSONFaster.PropertySet keys in file.FindRoot("store entry") ?? Enumerable.Empty<LSONFaster.PropertySet>())
        {
            string name = FormatIdentifier(keys.GetProperty("name")?.StringValue);
            m_modifiers.TryAdd(name, new Modifier());
            m_modifiers[name].Read(keys);
        }
        if (file.FindRoot("global settings") is { } global)
            (m_globalModifier ??= new Modifier()).Read(global.Properties);
    }

    public void ModifyStockList()
    {
        // Else the factors would multiply again at every return to the menu, and a sale would never end.
        foreach ((StoreEntry entry, string sellText, int powerUpCount) in m_modified)
        {
            entry.ResetPlayerValues();
            entry.SetPayment(entry.m_basePayment);
            entry.Set(StoreEntry.State.OnSale, false);
            entry.m_offerSellText = sellText;
            entry.m_powerUpCount = powerUpCount;
        }
        m_modified.Clear();
        foreach (StoreEntry entry in StockList)
        {
            Modifier? specific = m_modifiers.GetValueOrDefault(entry.m_identifier);
            if (specific is not null || m_globalModifier is not null)
                m_modified.Add((entry, entry.m_offerSellText, entry.m_powerUpCount));
            specific?.ApplySpecific(entry);
            m_globalModifier?.ApplyGlobal(entry);
        }
        m_state |= State.ItemsModified;
        StoreChanges.Announce();
    }

    protected override void Start() => EventDispatch.RegisterInterest("OnStoreInitialised", this, EventDispatch.Priority.Highest);

    static bool Has(State flags) => Instance.Exists && (Instance.m_state & flags) != 0;

    IEnumerator DownloadServerFile()
    {
        yield return m_config.Download();
        if (!m_config.HasArrived)
        {
            m_state |= State.Error;
            yield break;
        }

        m_modifiers.Clear();
        foreach (LSONFaster file in m_config.Files)
            CacheStoreModifiers(file);
        m_state |= State.Ready;

        // A price must not change between a request and its payment.
        while (StorePurchases.IsPurchaseInProgress())
            yield return null;
        if (StoreInitialised)
            ModifyStockList();
    }

    void Event_OnStoreInitialised()
    {
        if (Has(State.Ready))
            ModifyStockList();
    }
}
