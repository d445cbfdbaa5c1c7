using Language = Farlane.Game.QVLanguageState.Language;

namespace Farlane.Game;

/// <summary>A notice from the operator. Title and body come in the flags, as "english=Hello;french=Bonjour".</summary>
public sealed class Dialog_ServerMessage : DialogRoot
{
    const string ServerMessageTitlesProperty = "servermessagetitles", ServerMessageBodiesProperty = "servermessagebodies";

    [Authored] Text m_titleLabel = null!;
    [Authored] Text m_bodyLabel = null!;
    [Authored] DialogTriggerController m_controller = null!;
    [Authored] ScrollView m_draggableParent = null!;

    string[] m_titles = [];
    string[] m_bodies = [];

    /// <summary>The translation for the player's language; else the English one, US English first.</summary>
    public static string Translate(IEnumerable<string> multiLanguageWord)
    {
        string? english = null, usEnglish = null;
        foreach (string translation in multiLanguageWord)
        {
            if (translation.Split('=', 2) is not [var written, var text])
                continue;
            string name = written.Trim().ToLowerInvariant();
            if (name == "english")
                english = text;
            else if (name == "english_us")
                usEnglish = text;
            if (LanguageNamed(name).Equals(QVLanguage.State.CurrentLanguage.ToString(), StringComparison.OrdinalIgnoreCase))
                return text;
        }
        return usEnglish ?? english ?? "Not available";
    }

    /// <summary>One translation alone does not count: that is how a missing text reads.</summary>
    public bool FeatureStateTextReady() => m_titles.Length > 1 && m_titles.Length == m_bodies.Length;

    public bool ValidToDisplay() => FeatureStateTextReady();

    public bool Display()
    {
        if (!DialogStack.IsInitialized() || !FeatureStateTextReady())
            return false;
        m_titleLabel.Content = Translate(m_titles);
        m_bodyLabel.Content = Translate(m_bodies);
        DialogStack.ShowDialog("Server Message Dialog");
        StartRoutine(Reposition());
        return true;
    }

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("FeatureStateReady", this);
    }

    static string LanguageNamed(string name) => name switch
    {
        "english" => nameof(Language.English_US),
        "portuguese" => nameof(Language.Portuguese_Brazil),
        "chinese_traditional" => nameof(Language.Chinese_Traditional),
        _ when name.Contains("chinese") => nameof(Language.Chinese_Simplified),
        _ => name,
    };

    string[] Read(string property)
        => FeatureState.GetStringWithDefault("", m_controller.StateRoot, property).Replace("|n", "\n").Replace("|q", "'").Split(';');

    /// <summary>Back to the first line, once the new text has been laid out.</summary>
    IEnumerator Reposition()
    {
        yield return Wait.Frames(2);
        m_draggableParent.Place = Vector2.UnitY;
    }

    void Event_FeatureStateReady()
    {
        if (!FeatureState.Valid)
            return;
        m_titles = Read(ServerMessageTitlesProperty);
        m_bodies = Read(ServerMessageBodiesProperty);
    }
}
