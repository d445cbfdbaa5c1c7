namespace Farlane.Game;

public static partial class Utils
{
    /// <summary>Seconds since 1970 on the device's clock.</summary>
    public static double UtcTimestamp => (Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime FromTimestamp(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);

    public static string Sign(string key, IReadOnlyDictionary<string, string> data, IEnumerable<string> signFields)
        => Signature.OfForm(key, data, signFields);

    public static bool Verify(string key, string verifiedString, string? signature) => Signature.Match(Signature.Of(key, verifiedString), signature);
}
