namespace Farlane.Game;

/// <summary>Says why the game wants to write a picture, after the player has refused it.</summary>
public sealed class Dialog_StoragePermission : MonoSingleton<Dialog_StoragePermission>
{
    static bool m_openAppSettings;

    [Authored] Text m_buttonLabel = null!;

    /// <summary>With <paramref name="openAppSettings"/> the platform will not ask again, and only its settings can help.</summary>
    public static void Display(bool openAppSettings)
    {
        m_openAppSettings = openAppSettings;
        DialogStack.ShowDialog("Storage Permission Dialog");
    }

    public void OpenAppSettings()
    {
        if (ZVAndroidPermissionsManager.Instance is not { } permissions)
            return;
        if (m_openAppSettings)
            permissions.OpenPermissions();
        else
            permissions.RequestPermission(ZVAndroidPermissionsManager.AndroidPermission.WRITE_EXTERNAL_STORAGE, null, true);
    }

    protected override void OnEnabled()
        => m_buttonLabel.Id = m_openAppSettings ? "DIALOG_STORAGE_PERMISSION_BTN_SETTINGS" : "DIALOG_STORAGE_PERMISSION_BTN_RETRY";
}
