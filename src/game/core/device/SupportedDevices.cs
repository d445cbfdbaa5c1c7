namespace Farlane.Game;

public static class SupportedDevices
{
    static android? s_tier;

#pragma warning disable CS8981 // Named for the platform, as the settings and the debug pages write it.
    /// <summary>The tiers of machines, weakest first.</summary>
    [Flags]
    public enum android
    {
        unsupported = 1,
        ultraLowEnd = 2,
        lowEnd = 4,
        midEnd = 8,
        highEnd = 16,
    }

    /// <summary>A desktop counts as the best tier unless "deviceTier" of the settings names another.</summary>
    public static android getAndroidDevicePower()
        => s_tier ??= Enum.TryParse(GameSettings.Text("deviceTier"), ignoreCase: true, out android tier) && Enum.IsDefined(tier) ? tier : android.highEnd;
}
