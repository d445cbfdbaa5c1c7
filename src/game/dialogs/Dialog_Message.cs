namespace Farlane.Game;

/// <summary>The general message box. Its texts come from the caller and are shown as they stand; a second message replaces the first.</summary>
public sealed class Dialog_Message : DialogRoot
{
    [Authored] Text headerText = null!;
    [Authored] Text bodyText = null!;
    [Authored] Text yesButtonText = null!;
    [Authored] Text noButtonText = null!;
    [Authored] Image mainImage = null!;
    [Authored] QVButton yesButton = null!;
    [Authored] QVButton noButton = null!;

    Action? onYesClicked;
    Action? onNoClicked;

    /// <summary>Called when the box has closed, so that it may open the next one.</summary>
    Action? m_answer;

    public static Dialog_Message? CurrentShowingDialog { get; private set; }

    static string Ok => QVLanguage.Strings.GetString("NUMPAD_OK");

    /// <summary>Whether any dialog is open.</summary>
    public static new bool IsShowing() => DialogStack.IsDialogShown;

    /// <summary>A notice by the ids of its texts. One that answers late waits for the end of a run.</summary>
    public static void Tell(string headerId, string bodyId)
    {
        if (GameState.GetMode() == GameState.Mode.Game || !GameState.IsSettled)
            DialogQueue.Add(Open);
        else
            Open();

        void Open() => ShowMessage(QVLanguage.Strings.GetString(headerId), QVLanguage.Strings.GetString(bodyId), Assets.Load<Sprite>("ui/warning"));
    }

    /// <summary>With one button, leaving the box counts as pressing it.</summary>
    public static void ShowMessage(string header, string body, Sprite? mainSprite = null, Action? onYesClicked = null)
        => ShowDialog()?.SetDialogContent(header, body, Ok, "", mainSprite, onYesClicked, onYesClicked);

    public static void ShowMessage(string header, string body, string yesText, string noText, Action? onYesClicked, Action? onNoClicked)
        => ShowDialog()?.SetDialogContent(header, body, yesText, noText, null, onYesClicked, onNoClicked);

    public static void ShowMessageYesNo(string header, string body, Action? onYesClicked, Action? onNoClicked)
        => ShowMessage(header, body, Ok, QVLanguage.Strings.GetString("DIALOG_PUSH_PROMPT_BTN_CANCEL"), onYesClicked, onNoClicked);

    /// <summary>Closes the box without an answer.</summary>
    public static void ForceClose() => CurrentShowingDialog?.Dismiss();

    public void OnYesButtonClicked() => Answer(onYesClicked);

    public override void OnBack() => Answer(onNoClicked);

    public override void Hide()
    {
        base.Hide();
        Action? answer = m_answer;
        m_answer = null;
        answer?.Invoke();
    }

    static Dialog_Message? ShowDialog()
    {
        // One that is on its way out has its answer, and makes room.
        if (CurrentShowingDialog is { IsDismissed: true })
            CurrentShowingDialog.Close();
        return CurrentShowingDialog = DialogStack.ShowDialog("s_dialog_message")?.Need<Dialog_Message>();
    }

    void Answer(Action? answer)
    {
        m_answer = answer;
        Dismiss();
    }

    void SetDialogContent(string header, string body, string yesText, string noText, Sprite? sprite, Action? onYes, Action? onNo)
    {
        headerText.Content = header;
        bodyText.Content = body;
        yesButtonText.Content = yesText;
        noButtonText.Content = noText;
        yesButton.Object.Active = yesText != "";
        noButton.Object.Active = noText != "";
        yesButton.Need<TimeToRead>().Enabled = noText != "";
        mainImage.Sprite = sprite;
        mainImage.Object.Active = sprite is not null;
        onYesClicked = onYes;
        onNoClicked = onNo;
    }
}
