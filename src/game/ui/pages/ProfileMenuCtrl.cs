namespace Farlane.Game;

/// <summary>Stands in: the profile panel. Without a backend it has no name and no choice of face: it shows the age and the id.</summary>
public sealed class ProfileMenuCtrl : Component
{
    const int IdBlock = 4;

    [Authored] public Text ageText = null!;
    [Authored] public Text playerIdText = null!;

    public void Init()
    {
        AgeGateController.Instance?.onAgeChanged += _ => OnShow();
        QVLanguageState.Changed += OnShow;
    }

    public void OnShow()
    {
        ageText.Content = QVLanguage.Strings.Format("SETTINGS_AGE", Math.Max(0, AgeGateController.Instance?.UserAge ?? 0));
        playerIdText.Content = GetPlayerId();
    }

    public string GetPlayerId() => string.Join('-', (API.Instance?.PlayerId ?? "").Chunk(IdBlock).Select(block => new string(block)));

    public void OnCopyPlayerIdButtonClicked() => ZVPlugin.CopyToClipboard(GetPlayerId());

    public void OnEditAgeButtonClicked() => AgeGateController.Instance.ShowAgeGateDialogNow();
}
