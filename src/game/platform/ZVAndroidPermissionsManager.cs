namespace Farlane.Game;

/// <summary>Stands in: the platform's permissions. No scene holds one, so nobody asks for any.</summary>
public sealed class ZVAndroidPermissionsManager : MonoSingleton<ZVAndroidPermissionsManager>
{
    public enum AndroidPermission
    {
        WRITE_EXTERNAL_STORAGE = 9,
    }

    public void OpenPermissions()
    {
    }

    public void RequestPermission(AndroidPermission permission, Action<bool>? callback, bool requestDialogOnDecline) => callback?.Invoke(false);
}
