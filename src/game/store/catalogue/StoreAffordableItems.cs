using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Shows a badge while the player could buy something: anything, something of one kind, or one entry.</summary>
public sealed class StoreAffordableItems : Component
{
    static readonly HashSet<EntryType> storeGroupsDisabled = [];

    [Authored] bool m_includeAllStoreItems = true;
    [Authored] EntryType m_storeType = EntryType.Character;
    [Authored] bool m_specificItem;

    /// <summary>The badge goes once the player has seen that kind's page, and comes back when a balance grows.</summary>
    [Authored] bool m_hidesWhenViewed;
    [Authored] SceneObject? m_ShouldShow;

    /// <summary>How many there are.</summary>
    [Authored] Text? m_count;

    StoreEntry? storeItem;

    public static void AddDisabledStoreGroup(EntryType type) => storeGroupsDisabled.Add(type);

    public EntryType? GetStoreEntryType() => m_includeAllStoreItems ? null : m_storeType;

    public void SetStoreItem(StoreEntry entry)
    {
        storeItem = entry;
        Refresh();
    }

    public void Refresh()
    {
        if (!StoreInitialised || !IsRunning)
            return;
        int count = m_specificItem
            ? StoreUtils.GetAffordableItemCount(storeItem, storeGroupsDisabled, m_hidesWhenViewed)
            : StoreUtils.GetAffordableItemCount(GetStoreEntryType(), storeGroupsDisabled, m_hidesWhenViewed);
        m_count?.Content = $"{count}";
        ShowChildren(count > 0);
    }

    public void ShowChildren(bool show) => m_ShouldShow?.Active = show;

    protected override void OnEnabled()
    {
        EventDispatch.RegisterInterests(this, "OnCharacterSelection", "MenuEnteringPage");
        StoreChanges.Add(Refresh);
        Refresh();
    }

    protected override void OnDisabled()
    {
        EventDispatch.UnregisterAllInterest(this);
        StoreChanges.Remove(Refresh);
    }

    void Event_OnCharacterSelection(bool isCommencing)
    {
        if (!isCommencing)
            Refresh();
    }

    // The page before it has been seen now.
    void Event_MenuEnteringPage(MenuEnums page) => Refresh();
}
