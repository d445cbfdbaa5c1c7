/*
 * Drives a single waiting dialog through static calls. Display comes first and resets the bar;
 * AllowProgress then opens it to ordinary SetProgress calls, and CloseDialog ends it. Before the
 * first Display the other calls do nothing.
 */
namespace Farlane.Game;

/// <summary>Shows a courier while the game changes over to the event whose prize he is.</summary>
public sealed class Dialog_CharacterEventSwitchWait : DialogRoot
{
    /// <summary>
    /// Still set after closing, which is why CurrentlyDisplayed also asks IsShowing.
    /// </summary>
    static Dialog_CharacterEventSwitchWait? s_instance;

    [Authored] Image m_characterSprite = null!;
    [Authored] Text m_characterNameLabel = null!;
    [Authored] Image m_bar = null!;

    bool m_allowProgress;

    public static bool CurrentlyDisplayed() => s_instance is { IsShowing: true };

    public static void Display(StoreContent.StoreEntry storeEntry)
    {
        s_instance = DialogStack.ShowDialog("Character Event Switch Wait Dialog")!.Need<Dialog_CharacterEventSwitchWait>();
        s_instance.m_allowProgress = false;
        s_instance.m_bar.Fill = 0;
        s_instance.m_characterSprite.Override = storeEntry.LoadSprite();
        s_instance.m_characterNameLabel.Content = QVLanguage.Strings.Format("DIALOG_EVENT_SWITCH_BODY", StoreTexts.Title(storeEntry));
    }

    public static void AllowProgress(bool state) => s_instance?.m_allowProgress = state;

    public static void SetProgress(float value, bool force)
    {
        // With force the bar moves even while progress is not allowed. A value of 1.4 fills it to
        // 1.
        if (CurrentlyDisplayed() && (force || s_instance!.m_allowProgress))
            s_instance!.m_bar.Fill = Math.Clamp(value, 0, 1);
    }

    /// <summary>Closes this dialog, whatever lies on top of it.</summary>
    public static void CloseDialog() => s_instance?.Close();
}
