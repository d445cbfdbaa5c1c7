namespace Farlane.Game;

/// <summary>Writes the device's tier, its screen and the games service's id into the text on its object.</summary>
public sealed class DebugDeviceProfile : Component
{
    const float MillimetresPerInch = 25.4f;

    public static string TierName => SupportedDevices.getAndroidDevicePower() switch
    {
        SupportedDevices.android.ultraLowEnd => "ULowEnd",
        SupportedDevices.android.lowEnd => "LowEnd",
        SupportedDevices.android.midEnd => "MidEnd",
        SupportedDevices.android.highEnd => "HighEnd",
        _ => "",
    };

    public static int DotsPerInch => (int)MathF.Round(Screen.PixelsPerMillimetre * MillimetresPerInch);

    protected override void OnEnabled()
        => Need<Text>().Content = $"{TierName}({Screen.Width}x{Screen.Height}) dpi: {DotsPerInch} Id:{Community.Instance?.SocialId}";
}
