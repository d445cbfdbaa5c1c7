using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Shows one entry of the store in the widget below it, and keeps that up to date.</summary>
public sealed class StoreMonitor : Component
{
    [Authored] public bool m_isMainMenu;
    [Authored] string m_storeEntryID = "";

    /// <summary>When set, an entry that this platform lacks is not shown; with google among them, the alternate is shown instead.</summary>
    [Authored] StoreEntry.SupportedPlatforms m_PlatformOveride;
    [Authored] string m_alternateStoreEntryID = "";

    /// <summary>Without a name, any entry that is for sale.</summary>
    [Authored] bool m_randomiseEntry;
    [Authored] bool m_updateDownloadDisplay;

    public StoreEntry? Entry { get; private set; }

    public string EntryID
    {
        get => m_storeEntryID;
        set
        {
            m_randomiseEntry = false;
            m_storeEntryID = value;
            InitialiseEntry();
        }
    }

    public void InitialiseEntry()
    {
        if (!StoreInitialised)
            return;
        if (m_storeEntryID != "")
            Entry = FindNamedEntry();
        else if (m_randomiseEntry)
            Entry = StockList.OrderBy(_ => Chance.Share).FirstOrDefault(IsForSale);
        PopulateEntry();
    }

    public void PopulateEntry()
    {
        if (Entry is null)
            return;
        bool showsDownload = m_isMainMenu || m_updateDownloadDisplay;
        Get<StoreEntryController>(Reach.AllChildren)?
            .PopulateEntry(Entry, showsDownload ? StorePopulator.Display.UpdateDownload : StorePopulator.Display.IgnoreTimeOut);
    }

    protected override void OnEnabled()
    {
        EventDispatch.RegisterInterest("OnStoreInitialised", this);
        StoreChanges.Add(PopulateEntry);
        InitialiseEntry();
    }

    protected override void OnDisabled()
    {
        EventDispatch.UnregisterAllInterest(this);
        StoreChanges.Remove(PopulateEntry);
    }

    static bool IsForSale(StoreEntry entry)
    {
        ValidateEntry(entry);
        return entry.m_type != EntryType.Event && !entry.Has(StoreEntry.State.Purchased | StoreEntry.State.Hidden) && !IsOffTheShelf(entry);
    }

    StoreEntry? FindNamedEntry()
    {
        StoreEntry? entry = GetStoreEntry(m_storeEntryID);
        if (IsAvailableOnPlatform(entry) || m_PlatformOveride == 0)
            return entry;
        return m_PlatformOveride.HasFlag(GetCurrentPlatform()) ? GetStoreEntry(m_alternateStoreEntryID) : null;
    }

    void Event_OnStoreInitialised() => InitialiseEntry();
}
