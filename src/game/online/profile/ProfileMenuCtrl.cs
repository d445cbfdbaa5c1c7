namespace Farlane.Game;

/// <summary>The profile panel of the options. Name and avatar belong to the game backend, and can be changed only while logged in.</summary>
public sealed class ProfileMenuCtrl : Component
{
    static readonly Wait s_copiedTime = Wait.RealSeconds(2);

    [Authored] public TextField nameInput = null!;
    [Authored] public Text ageText = null!;
    [Authored] public Text playerIdText = null!;
    [Authored] public Image avatarImage = null!;
    [Authored] QVButton m_avatarButton = null!;
    [Authored] Text m_copyLabel = null!;

    Routine? m_copied;

    /// <summary>The last change of the name was confirmed with Enter, not by going elsewhere.</summary>
    bool m_hasEntered;

    static bool isProfileDataReady => PlayFabManager.IsLoggedIn;

    public static string SplitId(string id, char separator, int blockSize) => Dialog_PlayerID.SplitId(id, separator, blockSize);

    /// <summary>An address that is none of the built-in avatars counts as the first.</summary>
    public static int GetCurrentAvatarIndex() => Avatars.IndexOf(PlayFabManager.LoginResult?.AvatarUrl) ?? 0;

    public void Init()
    {
        nameInput.Check = (_, _, typed) => PlayerName.IsInputCharValid(typed);
        nameInput.OnDone.Add(_ => OnNameInputChanged());
        nameInput.OnEnter.Add(() => m_hasEntered = true);
        AgeGateController.Instance?.onAgeChanged += _ => OnShow();
        QVLanguageState.Changed += OnShow;
        PlayFabManager.OnInitialized += OnShow;
        PlayFabManager.OnPlayerProfileChanged += OnShow;
    }

    public void OnShow()
    {
        nameInput.IsInteractable = isProfileDataReady;
        m_avatarButton.Interactable = isProfileDataReady;
        if (Focus.Selected != nameInput.Object)
            nameInput.Content = PlayerName.Current;
        avatarImage.Sprite = Avatars.SpriteOf(isProfileDataReady ? Avatars.UrlOf(GetCurrentAvatarIndex()) : PlayFabManager.AvatarUrl);
        ageText.Content = QVLanguage.Strings.Format("SETTINGS_AGE", Math.Max(0, AgeGateController.Instance?.UserAge ?? 0));
        playerIdText.Content = GetPlayerId();
        m_copyLabel.Id = "SETTINGS_COPY";
    }

    public string GetPlayerId() => Dialog_PlayerID.FormattedId;

    public void OnCopyPlayerIdButtonClicked()
    {
        ZVPlugin.CopyToClipboard(GetPlayerId());
        m_copied?.Stop();
        m_copied = StartRoutine(ShowCopied());
    }

    public void OnEditAgeButtonClicked() => AgeGateController.Instance.ShowAgeGateDialogNow();

    public void OnChangeAvatarButtonClicked() => DialogStack.ShowDialog("Avatar Dialog");

    IEnumerator ShowCopied()
    {
        m_copyLabel.Id = "SETTINGS_COPIED";
        yield return s_copiedTime;
        m_copyLabel.Id = "SETTINGS_COPY";
    }

    void OnNameInputChanged()
    {
        m_hasEntered = false;
        if (isProfileDataReady)
            PlayerName.Change(nameInput.Content.Trim(), onDone: null, OnNameRefused);
    }

    void OnNameRefused()
    {
        nameInput.Content = PlayerName.Current;
        if (m_hasEntered && Object.ActiveInHierarchy)
            StartRoutine(TypeOn());
    }

    /// <summary>Once the player has read why, he is back in the field.</summary>
    IEnumerator TypeOn()
    {
        yield return null;
        yield return Wait.Until(() => !DialogStack.IsDialogShown);

        // The dialogs' shade still lies over the page for a frame, and would take the focus away.
        yield return null;
        Focus.Select(nameInput.Object);
    }
}
