using System.Security.Cryptography;
using System.Text.Json;

namespace Farlane.Game;

/// <summary>
/// The cloud records that the save on this device continues: those it sent or was taken from. Such a record is only its past, however
/// much richer. The list lies in the save, so a save that was lost or put back from a copy does not mistake a later record for its own.
/// </summary>
static class OwnRecords
{
    const string Property = "OwnCloudRecords";
    const string NewAccountProperty = "CloudAccountIsNew";
    const int FingerprintBytes = 12;

    /// <summary>The device has changed to an account whose save has not met this one yet. A kill in between does not end that.</summary>
    public static bool IsAccountNew
    {
        get => PropertyStore.ActiveProperties.GetBool(NewAccountProperty);
        private set => PropertyStore.Store(NewAccountProperty, value);
    }

    public static void NoteNewAccount() => PropertyStore.SaveAfter(() => IsAccountNew = true);

    public static bool Contains(CloudStore.CloudData record)
        => (PropertyStore.ActiveProperties.GetString(Property) ?? "").Split(',').Contains(Fingerprint(record));

    public static void NoteTaken(CloudStore.CloudData record)
    {
        PropertyStore.Store(Property, Fingerprint(record));
        IsAccountNew = false;
    }

    /// <summary>An upload may fail, or arrive without an answer, so the cloud holds either record afterwards.</summary>
    public static void NoteSending(CloudStore.CloudData record, CloudStore.CloudData replaced)
    {
        PropertyStore.Store(Property, Contains(replaced) ? $"{Fingerprint(record)},{Fingerprint(replaced)}" : Fingerprint(record));
        IsAccountNew = false;
    }

    static string Fingerprint(CloudStore.CloudData record)
        => Convert.ToHexStringLower(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(record)), 0, FingerprintBytes);
}
