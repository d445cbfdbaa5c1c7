using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Fills the dialog of the starter pack with what the pack holds.</summary>
public sealed class StarterPackContent : StorePromoContentBase
{
    [Authored] Text m_awardedAmountRingsText = null!;
    [Authored] Text m_awardedAmountStarsText = null!;
    [Authored] Text m_awardedAmountBoostersText = null!;

    static List<StoreEntry> Contents => GetStoreEntry(StorePromoManager.StarterBundleId) is { } pack ? StoreUtils.BuildBundleChildItemList(pack) : [];

    public static int GetAwardedRings() => Contents.Sum(item => item.m_awards.m_playerRings);

    public static int GetAwardedStars() => Contents.Sum(item => item.m_awards.m_playerStars);

    public static int GetAwardedBoosters() => Contents.Where(item => item.m_type == EntryType.PowerUp).Sum(item => item.m_powerUpCount);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        StoreChanges.Add(UpdateContent);
    }

    protected override void OnDisabled() => StoreChanges.Remove(UpdateContent);

    protected override void UpdateContent()
    {
        Write(m_awardedAmountRingsText, "STORE_PROMO_STARTER_RINGS", GetAwardedRings());
        Write(m_awardedAmountStarsText, "STORE_PROMO_STARTER_VKR", GetAwardedStars());
        Write(m_awardedAmountBoostersText, "STORE_PROMO_STARTER_BOOSTERS", GetAwardedBoosters());
    }

    static void Write(Text line, string formatId, int amount) => line.Content = QVLanguage.Strings.Format(formatId, LanguageUtils.FormatNumber(amount));
}
