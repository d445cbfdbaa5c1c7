namespace Farlane.Game;

/// <summary>Stands in: the badge that counts what the player could buy.</summary>
public static class StoreAffordableItems
{
    public static HashSet<StoreContent.EntryType> DisabledStoreGroups { get; } = [];

    public static void AddDisabledStoreGroup(StoreContent.EntryType type) => DisabledStoreGroups.Add(type);
}
