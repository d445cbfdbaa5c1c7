/*
 * Holds the dialog opened last in a static field, so callers can show, update and close it without
 * a reference of their own.
 */
namespace Farlane.Game;

/// <summary>The courier who is being downloaded, and how far that has come.</summary>
public sealed class Dialog_CharacterDownload : DownloadDialog
{
    static Dialog_CharacterDownload? s_instance;

    [Authored] Image m_characterImage = null!;
    [Authored] Text m_characterNameLabel = null!;

    public static bool CurrentlyDisplayed => s_instance is { IsShowing: true };

    public static void Display(Characters.Type characterId, Action? onCloseButton)
    {
        // Open gives null when the dialog cannot be shown; the lines below and later progress
        // calls then do nothing.
        s_instance = Open<Dialog_CharacterDownload>("Character Download Progress Dialog", onCloseButton);
        s_instance?.m_characterImage.Override = CharacterContentManager.GetUISprite(characterId);
        s_instance?.m_characterNameLabel.Content
            = QVLanguage.Strings.Format("DIALOG_CHARACTER_DOWNLOAD_BODY", CharacterContentManager.GetLocalisedName(characterId));
    }

    public static void SetDownloadProgress(float value)
    {
        // Progress that arrives before Display or after closing is dropped here.
        if (CurrentlyDisplayed)
            s_instance!.ShowProgress(value);
    }

    /// <summary>Closes this dialog, whatever lies on top of it.</summary>
    public static void CloseDialog() => s_instance?.Close();
}
