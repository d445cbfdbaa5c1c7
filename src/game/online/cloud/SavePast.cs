using System.Security.Cryptography;
using System.Text.Json;
using Values = System.Collections.Generic.IEnumerable<Farlane.Game.SaveGameTools.eProperty>;

namespace Farlane.Game;

/// <summary>
/// What the save held at each upload, newest first, and which device sent it. The list goes along with the save, on the device and into
/// the cloud. So a player is asked which of two saves to keep only when neither has gone on from the other.
/// </summary>
static class SavePast
{
    const string Property = "CloudPast";
    const string NewAccountProperty = "CloudAccountIsNew", BestScoreProperty = "BestScoreIsAnothers";
    const int FingerprintBytes = 12, LongestList = 100;

    /// <summary>Before the fingerprint of a save that the player has given up for this one, and before the time of its upload.</summary>
    const char GivenUpMark = '!';

    /// <summary>Between a fingerprint and the device.</summary>
    const char DeviceMark = '@';

    /// <summary>These change by themselves, on a later day, when a mission is read again or when a later version opens the save.</summary>
    static readonly string[] s_restless =
    [
        SaveGameTools.ActiveMissions, MissionTracker.VersionProperty, WheelWinnings.LastSpinProperty,
        DailyRewards.LastReceivedProperty, DailyRewards.NextIndexProperty, DailyRewards.CompletedProperty,
        PowerUpsInventory.addPowerupsFromAllCharactersFlag, PowerUpsInventory.averageDashPowerupsFlag, PowerUpsInventory.powerupsXPAwardedFlag,
    ];

    /// <summary>The device has changed to an account whose save has not met this one yet. A kill in between does not end that.</summary>
    public static bool IsAccountNew
    {
        get => PropertyStore.ActiveProperties.GetBool(NewAccountProperty);
        private set => PropertyStore.Store(NewAccountProperty, value);
    }

    /// <summary>
    /// The best score in the save may be that of the player before. An account without a save takes over the one on the device, so this
    /// lasts until the player says that he wants that one.
    /// </summary>
    public static bool IsBestScoreAnothers
    {
        get => PropertyStore.ActiveProperties.GetBool(BestScoreProperty);
        private set => PropertyStore.Store(BestScoreProperty, value);
    }

    static string Own => PropertyStore.ActiveProperties.GetString(Property) ?? "";

    public static void NoteNewAccount() => PropertyStore.SaveAfter(() => IsAccountNew = IsBestScoreAnothers = true);

    /// <summary>
    /// The save on this device has gone on from the record, however much richer that is, or was kept in its place. An upload that failed
    /// does not undo that choice, but the opposite one on another device does.
    /// </summary>
    public static bool Contains(CloudStore.CloudData record)
    {
        string[] own = Fingerprints(Own);
        return own.Contains(Fingerprint(record.MainValue)) || own.Contains($"{GivenUpMark}{record.TimeStamp}");
    }

    /// <summary>
    /// Another device has gone on from these values. Where this one did, its disk has lost what came after, and may still owe some of it.
    /// </summary>
    public static bool IsContinued(Values values, CloudStore.CloudData record)
        => record.Device != Machine.Id && Fingerprints(record.Past).Contains(Fingerprint(values));

    /// <summary>The record says that this device has these values, be they its own upload or another device's since.</summary>
    public static bool IsHeldHere(Values values, CloudStore.CloudData record)
        => record.Past?.Split(',').Contains(Entry(values, Machine.Id)) == true;

    /// <summary>The player has kept the record's save, on another device, in place of one that this device has gone on from.</summary>
    public static bool IsGivenUpFor(CloudStore.CloudData record)
        => Fingerprints(record.Past).Intersect(Fingerprints(Own).Select(fingerprint => GivenUpMark + fingerprint)).Any();

    /// <summary>The player keeps the save on this device in place of the record's.</summary>
    public static void GiveUp(CloudStore.CloudData record)
    {
        IsBestScoreAnothers = false;
        string past = Prepend($"{GivenUpMark}{record.TimeStamp}", Own);
        PropertyStore.Store(Property, Prepend(GivenUpMark + Entry(record.MainValue, record.Device), past));
    }

    /// <summary>
    /// Where this save has gone on from the record, other devices may have noted there that they hold it, or what was given up for it. What
    /// was sent from here since stays the newest: it may still arrive.
    /// </summary>
    public static void Join(CloudStore.CloudData record)
    {
        string[] own = Own.Split(',');
        int place = Array.IndexOf(Fingerprints(Own), Fingerprint(record.MainValue));
        if (place >= 0)
            PropertyStore.Store(Property, Shorten(string.Join(',', [.. own.Take(place), record.Past, .. own])));
    }

    /// <summary>For a record that this device is about to send.</summary>
    public static string With(Values values) => Prepend(Entry(values, Machine.Id), Own);

    /// <summary>The record was taken from the cloud, or is about to be sent. That may fail, or arrive without an answer.</summary>
    public static void Note(CloudStore.CloudData record)
    {
        PropertyStore.Store(Property, Prepend(Entry(record.MainValue, record.Device), record.Past ?? ""));
        IsAccountNew = false;
    }

    /// <summary>For a save of which one file is lost: it has gone on from nothing that the cloud holds.</summary>
    public static void Forget()
    {
        if (Own != "")
            PropertyStore.Store(Property, "");
    }

    static string Prepend(string entry, string past) => Shorten($"{entry},{past}");

    /// <summary>The last entry of each device stays however old it is: that is what a device holds which lies in a drawer meanwhile.</summary>
    static string Shorten(string past)
    {
        string[] entries = [.. past.Split(',', StringSplitOptions.RemoveEmptyEntries).Distinct()];
        return string.Join(',', entries.Take(LongestList).Union(entries.DistinctBy(DeviceOf)));
    }

    static (bool IsGivenUp, string? Device) DeviceOf(string entry) => (entry[0] == GivenUpMark, entry.Split(DeviceMark).ElementAtOrDefault(1));

    static string Entry(Values values, string? device) => $"{Fingerprint(values)}{DeviceMark}{device}";

    static string[] Fingerprints(string? past) => past is null ? [] : [.. past.Split(',').Select(entry => entry.Split(DeviceMark)[0])];

    /// <summary>
    /// A later version may save more values or in another order, and bring more couriers. A save in which those are still at their start is
    /// the same.
    /// </summary>
    static string Fingerprint(Values values)
    {
        string? couriers = values.FirstOrDefault(value => value.m_name == SaveGameTools.Couriers)?.m_value;
        int known = (couriers?.LastIndexOf('1') ?? -1) + 1;
        byte[] text = JsonSerializer.SerializeToUtf8Bytes(values
            .Where(value => !s_restless.Contains(value.m_name))
            .Select(value => value with { m_value = UpToCourier(known, value) })
            .Where(value => value.m_value != "False" && value.m_value.Any(letter => letter is not ('0' or ',')))
            .OrderBy(value => value.m_name, StringComparer.Ordinal));
        return Convert.ToHexStringLower(SHA256.HashData(text), 0, FingerprintBytes);
    }

    /// <summary>Ownership has a letter for each courier, and a power-up two numbers.</summary>
    static string UpToCourier(int count, SaveGameTools.eProperty value)
    {
        if (value.m_name == SaveGameTools.Couriers)
            return value.m_value[..count];
        bool isPowerUp = PowerUps.Stocked.Any(kind => $"{kind}" == value.m_name);
        return isPowerUp ? string.Join(',', value.m_value.Split(',').Take(2 * count)) : value.m_value;
    }
}
