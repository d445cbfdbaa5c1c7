namespace Farlane.Game;

/// <summary>A prize in words: "1,000 rings", "2 x Head start", "Pim joins you!".</summary>
public static class PrizeSentence
{
    static QVLanguageStrings Strings => QVLanguage.Strings;

    public static string GetRewardString(Prize prize) => prize.Entry.m_type switch
    {
        StoreContent.EntryType.Currency => OfCurrency(prize),
        StoreContent.EntryType.PowerUp => OfPowerUps(prize),
        StoreContent.EntryType.Upgrade => Strings.Format("REWARD_UPGRADE", GetLocalisedEntryName(prize.Entry)),
        StoreContent.EntryType.Character => Strings.Format("REWARD_CHARACTER", GetLocalisedEntryName(prize.Entry)),
        StoreContent.EntryType.Wallpaper => Strings.GetString("REWARD_WALLPAPER"),
        _ => "",
    };

    static string GetLocalisedEntryName(StoreContent.StoreEntry storeEntry) => Strings.GetString(storeEntry.m_title);

    static string OfCurrency(Prize prize)
    {
        int rings = prize.Entry.m_awards.m_playerRings * prize.Grants;
        int stars = prize.Entry.m_awards.m_playerStars * prize.Grants;
        return (rings, stars) switch
        {
            ( > 0, > 0) => Strings.Format("REWARD_RING_AND_STAR", LanguageUtils.FormatNumber(rings), LanguageUtils.FormatNumber(stars)),
            ( > 0, _) => Strings.Format("REWARD_MULTIPLE_RING", LanguageUtils.FormatNumber(rings)),
            (_, 1) => Strings.GetString("REWARD_SINGLE_STAR"),
            _ => Strings.Format("REWARD_MULTIPLE_STAR", LanguageUtils.FormatNumber(stars)),
        };
    }

    static string OfPowerUps(Prize prize)
    {
        bool isBooster = prize.Entry.m_identifier.StartsWith("booster_", StringComparison.Ordinal);
        if (prize.Amount == 1)
            return Strings.Format(isBooster ? "REWARD_BOOSTER" : "REWARD_SINGLE_POWERUP", GetLocalisedEntryName(prize.Entry));
        return Strings.Format(isBooster ? "REWARD_BOOSTERS" : "REWARD_MULTIPLE_POWERUP", prize.Amount, GetLocalisedEntryName(prize.Entry));
    }
}
