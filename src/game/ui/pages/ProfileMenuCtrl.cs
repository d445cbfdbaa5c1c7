namespace Farlane.Game;

/// <summary>Stands in: the profile panel. Without a backend it has no name and no choice of face: it shows the age and an id made from the machine's.</summary>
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

    public string GetPlayerId() => string.Join('-', CRC32.Generate(Machine.Id, CRC32.Case.AsIs).ToString("X8").Chunk(IdBlock).Select(block => new string(block)));

    public void OnCopyPlayerIdButtonClicked() => ZVPlugin.CopyToClipboard(GetPlayerId());

    public void OnEditAgeButtonClicked() => AgeGateController.Instance.ShowAgeGateDialogNow();
}
