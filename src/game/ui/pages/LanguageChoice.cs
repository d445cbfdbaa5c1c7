namespace Farlane.Game;

/// <summary>A button for each language, in its own name and script, so that a player who cannot read the present one finds theirs.</summary>
public sealed class LanguageChoice : Component
{
    /// <summary>An inactive button with a label; the copies stand beside it.</summary>
    [Authored] QVButton m_pattern = null!;
    [Authored] Sprite m_chosenFace = null!;
    [Authored] CallbackList m_onChosen = new();

    readonly Dictionary<QVLanguageState.Language, QVButton> m_buttons = [];

    protected override void Wake()
    {
        foreach (QVLanguageState.Language language in Enum.GetValues<QVLanguageState.Language>())
            m_buttons[language] = MakeButton(language);
    }

    protected override void OnEnabled() => MarkChosen();

    QVButton MakeButton(QVLanguageState.Language language)
    {
        (string name, string face) = QVLanguageState.OwnNameOf(language);
        SceneObject copy = m_pattern.Object.Copy(m_pattern.Object.Parent);
        copy.Name = language.ToString();
        Text label = copy.Need<Text>(Reach.AllChildren);
        label.Content = name;
        label.Font = Assets.Load<Font>(face);
        QVButton button = copy.Need<QVButton>();
        button.OnClick.Add(() => Choose(language));
        copy.Active = true;
        return button;
    }

    void Choose(QVLanguageState.Language language)
    {
        QVLanguage.State.ForceCurrentLanguage(language);
        MarkChosen();
        m_onChosen.Run();
    }

    void MarkChosen()
    {
        foreach ((QVLanguageState.Language language, QVButton button) in m_buttons)
        {
            button.IsMain = language == QVLanguage.State.CurrentLanguage;
            button.Need<Image>().Sprite = button.IsMain ? m_chosenFace : m_pattern.Need<Image>().Sprite;
        }
    }
}
