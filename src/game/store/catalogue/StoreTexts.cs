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

    /// <summary>For lists, where a wallpaper has to say that it is one, and the pass only its name.</summary>
    public static string ListTitle(StoreEntry entry)
        => entry.m_title_alternative == "" ? Title(entry) : QVLanguage.Strings.GetString(entry.m_title_alternative);

    /// <summary>What the entry gives, with its number: "5,000 rings", "3 x Head start".</summary>
    public static string Contents(StoreEntry entry) => Contents(Goods.Of(entry));

    public static string Contents(Goods goods) => goods.Entry switch
    {
        { m_type: EntryType.Currency } => Amounts(goods.Rings, goods.Stars),
        { m_type: EntryType.PowerUp } when goods.PowerUps > 1
            => QVLanguage.Strings.Format("REWARD_MULTIPLE_POWERUP_NEW", goods.PowerUps, Title(goods.Entry)),
        { m_type: EntryType.Meta, m_description: not "" } => Description(goods),
        _ => ListTitle(goods.Entry),
    };

    public static string Description(StoreEntry entry) => Description(Goods.Of(entry));

    static string Description(Goods goods) => goods.Entry switch
    {
        { m_type: EntryType.Character } courier when DailyRewards.Promises(courier.m_character) => QVLanguage.Strings.GetString("DAILY_REWARD_COURIER"),
        { m_description: not "" } => QVLanguage.Strings.Format(goods.Entry.m_description, goods.PowerUps),
        { m_type: EntryType.Currency } => Amounts(goods.Rings, goods.Stars),
        _ => Title(goods.Entry),
    };

    public static string BoosterEffect(PowerUps.Type booster, bool isShort)
    {
        (string id, float amount) = booster switch
        {
            PowerUps.Type.Booster_SpringBonus => ("BOOSTERS_DESC_SPRING_BOOSTER", 0),
            PowerUps.Type.Booster_EnemyComboBonus => ("BOOSTERS_DESC_COMBO_BOOSTER", 0),
            PowerUps.Type.Booster_RingStreakBonus => ("BOOSTERS_DESC_STREAK_BOOSTER", 0),
            PowerUps.Type.Booster_ScoreMultiplier => ("BOOSTERS_DESC_SCORE_BOOSTER", Boosters.ScoreMultiplier * 100),
            _ => ("BOOSTERS_DESC_GOLDEN_GROBBIT", Boosters.GoldenEnemyScoreMultipler),
        };
        return QVLanguage.Strings.Format(isShort ? id + "_SHORT" : id, amount);
    }

    /// <summary>The upgrade with which a courier comes: "Shield +2".</summary>
    public static string Talent(Characters.Type courier)
        => PowerUps.UpgradesOf(courier).FirstOrDefault(upgrade => upgrade.m_upgradeInitialLevel > 0) is { } talent
            ? $"{Title(talent)} +{talent.m_upgradeInitialLevel}"
            : "";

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
