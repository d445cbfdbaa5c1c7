using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>How pages and dialogs put the store's entries into words.</summary>
public static class StoreTexts
{
    /// <summary>The title of a currency may hold its amount.</summary>
    public static string Title(StoreEntry entry)
    {
        if (entry.m_type != EntryType.Currency)
            return QVLanguage.Strings.GetString(entry.m_title);
        int amount = entry.m_awards.m_baseRings > 0 ? entry.m_awards.m_baseRings : entry.m_awards.m_baseStars;
        return QVLanguage.Strings.Format(entry.m_title, LanguageUtils.FormatNumber(amount));
    }

    /// <summary>For lists, where a wallpaper has to say that it is one.</summary>
    public static string ListTitle(StoreEntry entry)
        => entry is { m_type: EntryType.Wallpaper, m_title_alternative: not "" }
            ? QVLanguage.Strings.GetString(entry.m_title_alternative)
            : Title(entry);

    public static string Description(StoreEntry entry)
        => entry.m_description == ""
            ? Amounts(entry.m_awards.m_playerRings, entry.m_awards.m_playerStars)
            : QVLanguage.Strings.GetString(entry.m_description);

    /// <summary>"5,000 rings". Raised amounts are more than the usual ones, and say so.</summary>
    public static string Amounts(int rings, int stars, bool isRaised = false)
    {
        string ringText = LanguageUtils.FormatNumber(rings);
        string starText = LanguageUtils.FormatNumber(stars);
        string ending = isRaised ? "NOW" : "NEW";
        return (rings, stars) switch
        {
            ( > 0, 0) => QVLanguage.Strings.Format("STORE_BUNDLE_DESCRIPTION_RINGS_" + ending, ringText),
            (0, > 0) => QVLanguage.Strings.Format("STORE_BUNDLE_DESCRIPTION_STARS_" + ending, starText),
            _ => QVLanguage.Strings.Format("STORE_BUNDLE_DESCRIPTION_RINGS_AND_STARS_" + ending, ringText, starText),
        };
    }
}
