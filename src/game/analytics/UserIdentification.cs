namespace Farlane.Game;

/// <summary>The user's id as the platform knows it. The platform may take a while to have one.</summary>
public sealed class UserIdentification : Component
{
    static readonly Wait s_pollInterval = Wait.Seconds(1);
    static string? s_playerId;

    public static string Current => string.IsNullOrEmpty(s_playerId) ? "id_not_received" : s_playerId;

    /// <summary>A new key for a play session each time it is read.</summary>
    public static string Generate => GenerateUniqueIdentifier();

    public static string GenerateUniqueIdentifier()
    {
        string now = $"{Time.UtcNow}".Replace('/', '-').Replace(' ', '-').Replace(':', '-');
        string seconds = $"{(float)Time.RealNow}".Replace('.', '-');
        string culture = QVLanguageState.CultureInfoIDs[BitOperations.TrailingZeroCount((int)QVLanguage.State.CurrentLanguage)];
        return $"{Current}-{now}-{seconds}-{Platform.Name[..2]}-{culture}".ToUpperInvariant();
    }

    /// <summary>Null while the platform has none.</summary>
    public static string? CurrentDeviceIdentifier() => Loop.Doors.Platform.Call(ZVPlugin.GlobalClass, "GetDeviceID") as string;

    /// <summary>A new one is not stored.</summary>
    public static string FindOrGenerateSemiUniqueID()
    {
        if (Preferences.Text("SUFallbackPID") is { } kept)
            return kept.ToLowerInvariant();
        var bytes = new byte[8];
        new Random((int)(long)(Time.RealNow * 100_000)).NextBytes(bytes);
        return $"{Convert.ToHexStringLower(bytes)}{Time.UtcNow.ToLocalTime().ToBinary():x2}";
    }

    protected override void Start() => StartRoutine(QueryPlayerIdOverTime());

    static IEnumerator QueryPlayerIdOverTime()
    {
        while ((s_playerId = CurrentDeviceIdentifier()) is null)
            yield return s_pollInterval;
        EventDispatch.GenerateEvent("OnUserID");
    }
}
