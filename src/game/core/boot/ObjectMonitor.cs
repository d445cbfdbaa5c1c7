namespace Farlane.Game;

/// <summary>Takes its object out of the game when what the object is there for is missing.</summary>
public sealed class ObjectMonitor : Component
{
    [Authored] PlugIns m_requiredPlugIns;
    [Authored] AgeRestriction.RestrictedFeature m_ageGateFeature;
    [Authored] bool m_requiresVideoRecording;

    /// <summary>The store's sections to which the object leads.</summary>
    [Authored] List<StoreContent.EntryType> m_storeSections = [];

    /// <summary>Switches the object off and does not destroy it.</summary>
    [Authored] bool m_hides;

    [Flags]
    public enum PlugIns
    {
        MoreGames = 1,
        Social = 2,
        Offers = 4,
        Videos = 8,
        HalcyraNetwork = 16,
    }

    bool IsNeeded
        => CheckPlugInsAvailable(m_requiredPlugIns)
            && !AgeRestriction.IsRestricted(m_ageGateFeature)
            && (!m_requiresVideoRecording || VideoRecorder.Supported && VideoRecorder.Enabled);

    /// <summary>No desktop is part of the publisher's network, and the store would offer its entries.</summary>
    public static bool CheckPlugInsAvailable(PlugIns requiredPlugIns)
        => (requiredPlugIns & PlugIns.HalcyraNetwork) == 0
            && ((requiredPlugIns & PlugIns.Social) == 0 || Community.GamesService is not null);

    protected override void Step()
    {
        // The player's age is in the save.
        if (!PropertyStore.IsSaveGameLoaded())
            return;
        Enabled = false;
        if (IsNeeded)
            return;
        m_storeSections.ForEach(StoreAffordableItems.AddDisabledStoreGroup);
        if (m_hides)
            Object.Active = false;
        else
            Object.Destroy();
    }
}
