namespace Farlane.Game;

/// <summary>Stands in: which way up the screen is.</summary>
public static class ScreenOrientationManager
{
    public static bool GetNativeScreenPortrait() => Loop.Doors.Platform.Call(ZVPlugin.GlobalClass, "IsDevicePortrait") is true;
}
