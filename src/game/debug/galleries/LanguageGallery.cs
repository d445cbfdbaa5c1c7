namespace Farlane.Game;

/// <summary>One text of the tables in every language at once, each in its own face.</summary>
public sealed class LanguageGallery : Component
{
    /// <summary>Has the texts "Name" and "Words".</summary>
    [Authored] SceneObject m_row = null!;
    [Authored] string m_id = "";

    readonly List<SceneObject> m_rows = [];

    static QVLanguageState.Language[] Languages => Enum.GetValues<QVLanguageState.Language>();

    /// <summary>Makes the next or the last language the player's.</summary>
    public static void Turn(int by)
    {
        QVLanguageState.Language[] all = Languages;
        QVLanguage.State.ForceCurrentLanguage(all[(Array.IndexOf(all, QVLanguage.State.CurrentLanguage) + by + all.Length) % all.Length]);
    }

    public void Show(string id)
    {
        m_rows.ForEach(row => row.Destroy());
        m_rows.Clear();
        foreach (QVLanguageState.Language _ in Languages)
        {
            (string name, string face) = QVLanguageState.OwnNameOf(QVLanguage.State.CurrentLanguage);
            SceneObject row = m_row.Copy(m_row.Parent);
            row.Active = true;
            Write(row.Find("Name")!, name, face);
            Write(row.Find("Words")!, QVLanguage.Strings.GetString(id), face);
            m_rows.Add(row);
            Turn(1);
        }
    }

    protected override void Start() => Show(m_id);

    static void Write(SceneObject label, string words, string face)
    {
        Text text = label.Need<Text>();
        (text.Content, text.Font) = (words, Assets.Load<Font>(face));
    }
}
