namespace Farlane.Game;

/// <summary>Lets code choose the text of the label on the same object, by id or ready-made.</summary>
public sealed class LocalisedStringProperties : Component
{
    [Authored("id")] string? m_localisationID;

    bool m_isWritten;

    Text Label => field ??= Need<Text>();

    /// <summary>Answers the id's text and leaves the label as it is.</summary>
    public string SetLocalisationID(string? id)
    {
        m_localisationID = QVStrings.PrepareIdentifier(id);
        return QVLanguage.Strings.GetString(m_localisationID);
    }

    /// <summary>The label then follows changes of the language by itself.</summary>
    public void SetLocalisationIDAndUpdateText(string? id)
    {
        string text = SetLocalisationID(id);
        if (m_localisationID is not null)
            Write(m_localisationID, text);
    }

    public void SetActiveString(string? text)
    {
        if (text is not null)
            Write("", text);
    }

    protected override void Start()
    {
        // A dialog is filled in the frame that first shows it, which is before its labels start.
        if (!m_isWritten && !string.IsNullOrEmpty(m_localisationID))
            SetLocalisationIDAndUpdateText(m_localisationID);
    }

    void Write(string id, string text)
    {
        m_isWritten = true;
        Label.Id = id;
        Label.Content = text;
    }
}
