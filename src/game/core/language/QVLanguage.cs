namespace Farlane.Game;

/// <summary>The player's language and its texts. Both come to be when they are first asked for.</summary>
public static class QVLanguage
{
    static QVLanguageState? s_state;

    public static QVLanguageState State => s_state ?? Start();
    public static QVLanguageStrings Strings => State.Strings;

    /// <summary>From here on labels with an id show their text.</summary>
    public static QVLanguageState Start()
    {
        s_state = new QVLanguageState();
        s_state.Show();
        Text.IsKnownId = static id => Strings.Find(id) is not null;
        return s_state;
    }
}
