namespace Farlane.Game;

/// <summary>Describes a device to pretend to be. The game does not read it: its tier comes from the setting "deviceTier".</summary>
public sealed class DeviceEmulation : Component
{
    const int NewestIosTier = 4096;
    const int FastWindowsPhone = 4;

    public enum DeviceType
    {
        iOS,
        Android,
        Windows,
    }

    [Authored] public bool Emulate { get; private set; }
    [Authored] public DeviceType deviceType { get; private set; }
    [Authored] public int iOSDevice { get; private set; } = NewestIosTier;
    [Authored] public SupportedDevices.android androidDevice { get; private set; } = SupportedDevices.android.highEnd;
    [Authored] public int windowsDevice { get; private set; } = FastWindowsPhone;
}
