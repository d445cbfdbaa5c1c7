namespace Farlane.Game;

/// <summary>
/// Decides which way up the screen is while that is automatic, within what the device's rotation lock allows. On a desktop the
/// window's shape stands for the way the device is held, and the pages follow that shape by themselves.
/// </summary>
public sealed class ScreenOrientationManager : Component
{
    DeviceOrientation m_currentDeviceOrientation = DeviceOrientation.Portrait;
    bool m_rotationLocked;
    bool m_allowLandscape = true;
    bool m_allowPortrait = true;

    public enum DeviceOrientation
    {
        Unknown,
        Portrait,
        PortraitUpsideDown,
        LandscapeLeft,
        LandscapeRight,
        FaceUp,
        FaceDown,
    }

    /// <summary>Which way up the screen was last turned; null until it has been.</summary>
    public DeviceOrientation? ScreenOrientation { get; private set; }

    static DeviceOrientation Held => Screen.Width > Screen.Height ? DeviceOrientation.LandscapeLeft : DeviceOrientation.Portrait;

    /// <summary>Whether the device is upright by nature.</summary>
    public static bool GetNativeScreenPortrait() => Loop.Doors.Platform.Call(ZVPlugin.GlobalClass, "IsDevicePortrait") is true;

    public static bool NativeRotationLocked() => Loop.Doors.Platform.Call(ZVPlugin.GlobalClass, "IsRotationLocked") is true;

    public void GetDeviceOrientation() => m_currentDeviceOrientation = Held;

    public void UpdateRotationLock(bool lockRotation)
    {
        m_rotationLocked = lockRotation;
        if (lockRotation)
            LockRotation(m_currentDeviceOrientation);
        else
            UnlockRotation();
    }

    /// <summary>Allows only the two orientations of its kind. One that is neither upright nor wide changes nothing.</summary>
    public void LockRotation(DeviceOrientation orientation)
    {
        if (!IsPortrait(orientation) && !IsLandscape(orientation))
            return;
        m_allowPortrait = IsPortrait(orientation);
        m_allowLandscape = IsLandscape(orientation);
    }

    public void UnlockRotation()
    {
        m_allowPortrait = true;
        m_allowLandscape = true;
    }

    public void PerformRotations()
    {
        if (m_allowPortrait && IsPortrait(m_currentDeviceOrientation) || m_allowLandscape && IsLandscape(m_currentDeviceOrientation))
            ScreenOrientation = m_currentDeviceOrientation;
    }

    protected override void Start()
    {
        GetDeviceOrientation();
        UpdateRotationLock(NativeRotationLocked());
        PerformRotations();
    }

    protected override void Step()
    {
        if (Held == m_currentDeviceOrientation)
            return;
        GetDeviceOrientation();
        PerformRotations();
    }

    protected override void OnAppFocused(bool hasFocus)
    {
        GetDeviceOrientation();
        if (hasFocus && NativeRotationLocked() != m_rotationLocked)
            UpdateRotationLock(!m_rotationLocked);
    }

    static bool IsPortrait(DeviceOrientation orientation) => orientation is DeviceOrientation.Portrait or DeviceOrientation.PortraitUpsideDown;

    static bool IsLandscape(DeviceOrientation orientation) => orientation is DeviceOrientation.LandscapeLeft or DeviceOrientation.LandscapeRight;
}
