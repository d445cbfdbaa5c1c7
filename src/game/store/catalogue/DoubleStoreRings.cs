namespace Farlane.Game;

/// <summary>The promotion during which the bundles of the rings page give twice as much.</summary>
public static class DoubleStoreRings
{
    public static bool DoubleRingsActive { get; set; }

    public static bool IsToBeDoubled(StoreContent.StoreEntry thisEntry)
        => DoubleRingsActive
            && thisEntry is { m_type: StoreContent.EntryType.Currency, m_group: StoreContent.Group.Currency, IsHidden: false, IsOneShot: false };
}
