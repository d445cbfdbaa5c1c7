namespace Farlane.Game;

/// <summary>Remembers which badges the player has looked at, and forgets it all when a balance grows: more may be within reach then.</summary>
public sealed class NotificationManager : MonoSingleton<NotificationManager>
{
    const string DataStoragePropertyStoreContent = "Notification Manager State StoreContent";
    const string DataStoragePropertyUpgrades = "Notification Manager State Upgrades";
    const string DataStoragePropertyGeneric = "Notification Manager State Generic";

    static readonly List<StoreContent.EntryType> s_data = [];
    static readonly List<Characters.Type> s_upgradeData = [];
    static readonly List<string> s_genericData = [];
    static bool s_isDirty, s_initialized;

    /// <summary>What <see cref="ExternalmarkNotificationAsViewed"/> marks.</summary>
    [Authored] public StoreContent.EntryType m_storeType = StoreContent.EntryType.Character;

    /// <summary>Upgrades are marked for each courier separately.</summary>
    public static bool IsNotificationMarked(StoreContent.EntryType? entryType = null) => entryType switch
    {
        null => true,
        StoreContent.EntryType.Upgrade => s_upgradeData.Contains(Carousel.FrontCharacter),
        { } type => s_data.Contains(type),
    };

    public static bool IsNotificationMarked(string key) => s_genericData.Contains(key);

    public static void MarkNotificationAsViewed(StoreContent.EntryType entryType)
    {
        if (entryType == StoreContent.EntryType.Upgrade)
            Mark(s_upgradeData, Carousel.FrontCharacter);
        else
            Mark(s_data, entryType);
    }

    /// <summary>The id must hold no comma.</summary>
    public static void MarkNotificationAsViewed(string type) => Mark(s_genericData, type);

    /// <summary>Called for every star ring found on the road too, where a needless save would make the run stutter.</summary>
    public static void ResetNotificationsViewed()
    {
        if (s_data.Count + s_upgradeData.Count + s_genericData.Count == 0)
            return;
        s_data.Clear();
        s_upgradeData.Clear();
        s_genericData.Clear();
        s_isDirty = true;
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    public void ExternalmarkNotificationAsViewed() => MarkNotificationAsViewed(m_storeType);

    protected override void Wake()
    {
        base.Wake();
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.StoreContent);
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
    }

    static void Mark<T>(List<T> viewed, T item)
    {
        if (viewed.Contains(item))
            return;
        viewed.Add(item);
        s_isDirty = true;
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static IEnumerable<int> Numbers(string[] parts)
    {
        foreach (string part in parts)
            if (int.TryParse(part, out int number))
                yield return number;
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        if (s_initialized)
            return;
        s_initialized = true;
        s_data.AddRange(Numbers(properties.GetList(DataStoragePropertyStoreContent)).Select(number => (StoreContent.EntryType)number));
        s_upgradeData.AddRange(Numbers(properties.GetList(DataStoragePropertyUpgrades)).Select(number => (Characters.Type)number));
        s_genericData.AddRange(properties.GetList(DataStoragePropertyGeneric));
    }

    void Event_OnGameDataSaveRequest()
    {
        if (!s_isDirty)
            return;
        s_isDirty = false;
        PropertyStore.Store(DataStoragePropertyStoreContent, string.Join(',', s_data.Select(type => (int)type)));
        PropertyStore.Store(DataStoragePropertyUpgrades, string.Join(',', s_upgradeData.Select(character => (int)character)));
        PropertyStore.Store(DataStoragePropertyGeneric, string.Join(',', s_genericData));
    }
}
