namespace Farlane.Game;

/// <summary>Stands in: the bar of a download, which nothing needs yet.</summary>
public static class Dialog_CharacterDownload
{
    public static void Display(Characters.Type characterId, Action onCloseButton) { }
    public static void SetDownloadProgress(float value) { }
    public static void CloseDialog() { }
}
