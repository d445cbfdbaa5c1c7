namespace Farlane.Game;

/// <summary>Deletes the player's data once YES has been typed. When the server has not deleted it, the dialog says so and stays.</summary>
public sealed class Dialog_DeleteDataUser : DialogRoot
{
    public const string idDialog = "confirm delete data user";
    public const string idDialogInfo = "delete data user";

    const string ConfirmingWord = "YES";
    const string CloudSaveKey = "d";

    [Authored] TextField inputConfirm = null!;
    [Authored] QVButton qvBtnDelete = null!;
    [Authored] SceneObject m_busy = null!;
    [Authored] SceneObject m_failure = null!;

    bool m_isDeleting;

    bool CanDelete => inputConfirm.Content == ConfirmingWord && !m_isDeleting;

    protected override void Start()
    {
        base.Start();

        // Enter deletes nothing. The next word takes the place of a wrong one.
        inputConfirm.OnEnter.Add(() => Focus.Select(inputConfirm.Object));
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        inputConfirm.Content = "";
        m_failure.Active = false;
        checkConfirm();
    }

    protected override void Step()
    {
        // Else the field would take the stroke to stop the typing, and the dialog would need a second one.
        if (Input.IsPressed(Key.Escape) && Focus.Selected == inputConfirm.Object)
            Focus.Select(null);
        base.Step();
    }

    public void checkConfirm()
    {
        inputConfirm.Content = inputConfirm.Content.ToUpperInvariant();
        qvBtnDelete.Interactable = CanDelete;
        m_busy.Active = m_isDeleting;
    }

    public void DeleteDataUser()
    {
        if (!CanDelete)
        {
            Log.Warning("Input is Null or Wrong");
            return;
        }
        m_isDeleting = true;
        m_failure.Active = false;
        checkConfirm();
        API.Instance.CloudDeleteData(CloudSaveKey, (code, _, localCopy) => OnDeleteAnswered(code, isDeviceWiped: localCopy is not null));
    }

    // Only now: in the frame of its opening the dialog is not on the screen yet, and would lose the focus.
    void DialogPushed() => Focus.Select(inputConfirm.Object);

    void OnDeleteAnswered(int code, bool isDeviceWiped)
    {
        Log.Info($"Delete id {code}");
        m_isDeleting = false;
        if (code == 0)
            Finish(isDeviceWiped);
        else if (IsShowing && !IsDismissed)
            ShowFailure();
        else
            DialogQueue.Add(ReopenWithFailure);
    }

    void Finish(bool isDeviceWiped)
    {
        Close();

        // The backend client wipes only a device that had a copy of the cloud save, but the player was promised both.
        if (!isDeviceWiped)
            LocalWipe.Run(this);
    }

    void ShowFailure()
    {
        m_failure.Active = true;
        checkConfirm();
    }

    void ReopenWithFailure()
    {
        DialogStack.ShowDialog(idDialog);
        ShowFailure();
    }
}
