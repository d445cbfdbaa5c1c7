namespace Farlane.Game;

/// <summary>Whether the player counts as a paying one, and whether a purchase has ended the adverts.</summary>
public sealed class PaidUser : Component
{
    public static bool Paid { get; private set; } = true;

    public static bool RemovedAds { get; private set; }

    /// <summary>Reaches the disk with the next save.</summary>
    public static void RemoveAds()
    {
        if (RemovedAds)
            return;
        RemovedAds = true;
        EventDispatch.GenerateEvent("OnRemovedAds");
    }

    public static void Reset()
    {
        Paid = false;
        RemovedAds = false;
        Event_OnGameDataSaveRequest();
    }

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
    }

    static void Event_OnGameDataSaveRequest()
    {
        PropertyStore.CheckOrCreate(ref PropertyStore.characterSave.paidUser);
        PropertyStore.characterSave.paidUser.paidUser = Paid;
        PropertyStore.characterSave.paidUser.removedAds = RemovedAds;
    }

    /// <summary>A save from before this record belongs to somebody who bought the game when it still cost money.</summary>
    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        if (PropertyStore.characterSave.paidUser is { } record)
        {
            Paid = record.paidUser;
            RemovedAds = record.removedAds;
            return;
        }
        RingStorageSave rings = PropertyStore.characterSave.ringStorage;
        Paid = rings.GetTotalBankedRings() > 0
            || rings.GettotalStarRings() > 0
            || PlayerStats.GetStat(PlayerStats.StatNames.TimePlayed_Total) > 0
            || PlayerStats.GetLongStat(PlayerStats.LongStatNames.Score_Run_Best) > 0;
    }
}
