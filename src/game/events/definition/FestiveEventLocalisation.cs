/*
 * Finds the text for an event's dialogs by an ID made from the event's key, the kind of text and
 * whether the alternative reward is due. OwnText looks in the event's file first, and IdInGame
 * chooses the ID for the game's tables when that yields nothing. The parsed file is held in static
 * fields shared by all callers and is parsed again when the event or the language differs from the
 * last.
 */
namespace Farlane.Game;

/// <summary>An event's texts: from its own file, else from the game's tables, else those that suit any event.</summary>
public static class FestiveEventLocalisation
{
    const string DefaultKey = "DEFAULT", Unknown = "UNKNOWN";

    // One event in one language at a time.
    static Strings? s_strings;
    static FestiveEvent? s_eventLastLoaded;
    static QVLanguageState.Language s_languageLoaded;

    /// <summary>
    /// The member names become part of the IDs, so renaming one breaks the lookup of its texts.
    /// </summary>
    public enum EventStrings
    {
        TITLE,
        INTRO_TEXT,
        REMINDER_COUNT,
        SUCCESS_TEXT,
        FAILED_TEXT,
        OFFER_UPSELL,
        OFFER_LAST_CHANCE_UPSELL,
        OFFER_LAST_CHANCE_UPSELL2,
        OFFER_DECLINE,
        OFFER_DECLINE2,
        MAIN_MENU_EVENT_BUTTON,
        TIMER_OVERRIDE,
        MAIN_MENU_EVENT_BUTTON_TIMER_OVERRIDE,
    }

    public static string GetEventStringID(string? eventLocKey, EventStrings stringType, bool isAlternativeReward)
    {
        string key = string.IsNullOrEmpty(eventLocKey) ? DefaultKey : eventLocKey.ToUpperInvariant();
        // Only these two kinds have a variant: key "winter" gives "WINTER_EVENT_TITLE_ALT", but
        // "WINTER_EVENT_SUCCESS_TEXT" either way.
        bool hasVariant = isAlternativeReward && stringType is (EventStrings.TITLE or EventStrings.INTRO_TEXT);
        return $"{key}_EVENT_{stringType}{(hasVariant ? "_ALT" : "")}";
    }

    /// <summary>Empty when the file has no such text, null without a file.</summary>
    public static string? GetStringFromEventLocalisationXML(FestiveEvent? fe, string key)
    {
        if (string.IsNullOrEmpty(fe?.m_sLocalisationText))
            return null;
        if (s_eventLastLoaded != fe || s_languageLoaded != QVLanguage.State.CurrentLanguage)
            LoadXMLStrings(fe);
        // Cannot be null here: before the first load s_eventLastLoaded is null and fe is not, so
        // the load above has run.
        return s_strings!.GetString(key);
    }

    public static string GetEventDialogString(FestiveEvent fe, EventStrings stringType, params object[] injectedStrings)
        => Fill(OwnText(fe, stringType) ?? QVLanguage.Strings.GetString(IdInGame(fe, stringType)), injectedStrings);

    /// <summary>The event's own text goes to str. One of the game's goes to the object's label, and str says "UNKNOWN".</summary>
    public static void SetUguiEventDialogString(
        FestiveEvent? fe, ref string str, SceneObject uiObject, EventStrings stringType, params object[] injectedStrings)
    {
        str = Unknown;
        if (fe is null)
            return;
        if (OwnText(fe, stringType) is { } own)
            str = Fill(own, injectedStrings);
        else if (uiObject.Get<LocalisedStringProperties>() is { } label)
            label.SetActiveString(Fill(label.SetLocalisationID(IdInGame(fe, stringType)), injectedStrings));
    }

    public static bool DoesEventStringExist(FestiveEvent fe, EventStrings stringType) => OwnText(fe, stringType) is not null;

    /// <summary>
    /// Parses again unconditionally. The check in GetStringFromEventLocalisationXML does not notice
    /// a changed text of the same event, so this has to be called for that.
    /// </summary>
    public static void LoadXMLStrings(FestiveEvent fe)
    {
        s_eventLastLoaded = fe;
        s_languageLoaded = QVLanguage.State.CurrentLanguage;
        s_strings = new Strings();
        s_strings.LoadXMLStringsFile(fe.m_sLocalisationText ?? "", $"{s_languageLoaded}", Strings.Type.Primary);
    }

    static string IdOf(FestiveEvent fe, EventStrings stringType) => GetEventStringID(fe.m_sLocalisationKey, stringType, fe.WillGrantAlternativeReward);

    /// <summary>
    /// An empty text becomes null, so that callers fall back to the game's own.
    /// </summary>
    static string? OwnText(FestiveEvent fe, EventStrings stringType)
        => GetStringFromEventLocalisationXML(fe, IdOf(fe, stringType)) is { Length: > 0 } text ? text : null;

    static string IdInGame(FestiveEvent fe, EventStrings stringType)
    {
        string id = IdOf(fe, stringType);
        // When the table lacks the ID, the general one is used without "_ALT", even if the
        // alternative reward is due.
        return QVLanguage.Strings.Find(id) is null ? GetEventStringID(DefaultKey, stringType, isAlternativeReward: false) : id;
    }

    /// <summary>
    /// Without arguments the text skips string.Format, so braces in it are shown as they are and
    /// cannot throw.
    /// </summary>
    static string Fill(string text, object[] arguments) => arguments.Length == 0 ? text : string.Format(text, arguments);
}
