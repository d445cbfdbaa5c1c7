using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>How an entry is offered, and which upgrades can be had for a video these three hours.</summary>
public static class StorePopulator
{
    public const int MaxVideoUpgrades = 2;

    const string UpgradeRewardedAdIds = "UpgradeRewardedAdIds";
    const string CooldownProperty = "UpgradeRewardedAdCooldownProperty";
    const int HoursBetweenPicks = 3;

    [Flags]
    public enum Display
    {
        None = 0,

        /// <summary>The entry is shown as it is also while the store is busy.</summary>
        IgnoreTimeOut = 1,
        UpdateDownload = 2,
    }

    public enum PurchaseOptions
    {
        Available,
        Unavailable,
        Purchased,
        Pending,
        Downloading,
        ComingSoon,
    }

    static string[] ActiveRewardedUpgrades
    {
        get => PropertyStore.ActiveProperties.GetList(UpgradeRewardedAdIds);
        set => PropertyStore.Store(UpgradeRewardedAdIds, string.Join(',', value));
    }

    static DateTime NextAdRefresh
    {
        get
        {
            // The two top bits say which kind of time it is.
            long ticks = PropertyStore.ActiveProperties.GetLong(CooldownProperty) & (long.MaxValue >> 1);
            return ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks) : DateTime.MinValue;
        }
        set => PropertyStore.Store(CooldownProperty, value.ToBinary());
    }

    public static PurchaseOptions DeterminePurchaseOption(StoreEntry? storeItem, Display displayFlags, bool ignoreHiddenState = false)
    {
        if (storeItem is null || storeItem.IsHidden && !ignoreHiddenState)
            return PurchaseOptions.Unavailable;
        PurchaseOptions option = OptionOfShown(storeItem, displayFlags);
        bool isEventLinked = StoreUtils.GetItemPaymentMethod(storeItem, nextUpgrade: true) == PaymentMethod.EventLinked;
        return option == PurchaseOptions.Available && isEventLinked ? PurchaseOptions.Unavailable : option;
    }

    /// <summary>For an entry that is on the screen, whether or not it should be.</summary>
    public static PurchaseOptions OptionOfShown(StoreEntry entry, Display displayFlags)
    {
        if (entry.Has(StoreEntry.State.Downloading))
            return PurchaseOptions.Downloading;
        if (StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: true) == PaymentMethod.Money && !entry.m_osStore.HasPrice)
            return PurchaseOptions.Unavailable;
        if ((displayFlags & Display.IgnoreTimeOut) == 0 && StoreUtils.IsStoreActive())
            return PurchaseOptions.Pending;
        return IsPurchased(entry) || StoreUtils.IsFullyUpgraded(entry) ? PurchaseOptions.Purchased : PurchaseOptions.Available;
    }

    public static List<StoreEntry> GetRewardedVideoUpgrades()
    {
        if (!StoreUtils.IsVideoAdAvailable())
            return [];
        DateTime now = DCTime.GetCurrentTimeUtc();
        if (now > NextAdRefresh || DCTime.IsDatedAhead(NextAdRefresh, TimeSpan.FromHours(HoursBetweenPicks)))
        {
            ActiveRewardedUpgrades = PickVideoUpgrades();
            NextAdRefresh = now.AddHours(HoursBetweenPicks);
        }
        return [.. ActiveRewardedUpgrades.Select(name => GetStoreEntry(name)).OfType<StoreEntry>().Where(AllowsVideo)];
    }

    /// <summary>Marks those that a video pays for now, so that they count as within reach, and no others.</summary>
    public static void MarkRewardedVideoUpgrades()
    {
        List<StoreEntry> offered = GetRewardedVideoUpgrades();
        foreach (StoreEntry entry in StockList)
            if (entry.m_type == EntryType.Upgrade)
                entry.Set(StoreEntry.State.RewardedAd, offered.Contains(entry));
    }

    /// <summary>The mark goes at once: the tip after a run sells upgrades too, and would take one video after another.</summary>
    public static void ConsumeRewardedVideoUpgrade(StoreEntry storeEntry)
    {
        ActiveRewardedUpgrades = [.. ActiveRewardedUpgrades.Where(name => name != storeEntry.m_identifier)];
        storeEntry.Set(StoreEntry.State.RewardedAd, false);
    }

    static string[] PickVideoUpgrades() =>
    [
        .. StockList
            .Where(entry => CharacterState.CharacterUnlocked(entry.m_character) && AllowsVideo(entry))
            .OrderBy(_ => Chance.Share)
            .Take(MaxVideoUpgrades)
            .Select(entry => entry.m_identifier),
    ];

    static bool AllowsVideo(StoreEntry entry) => StoreUtils.GetAllowedVideoRewardForUpgrade(entry, nextUpgrade: true, entry.m_character);
}
