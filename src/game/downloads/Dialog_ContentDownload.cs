namespace Farlane.Game;

/// <summary>How far the download of a courier's content set has come.</summary>
public sealed class Dialog_ContentDownload : DownloadDialog
{
    static Dialog_ContentDownload? s_instance;

    public static bool CurrentlyDisplayed => s_instance is { IsShowing: true };

    public static void Display(Action? onCloseButton) => s_instance = Open<Dialog_ContentDownload>("Content Download Progress Dialog", onCloseButton);

    public static void SetDownloadProgress(float value)
    {
        if (CurrentlyDisplayed)
            s_instance!.ShowProgress(value);
    }

    /// <summary>Closes this dialog, whatever lies on top of it.</summary>
    public static void CloseDialog() => s_instance?.Close();
}
