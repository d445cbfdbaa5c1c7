using System.Globalization;
using static Farlane.Game.Dialog_CloudConflict;
using static Farlane.Game.PowerUps.Type;
using Difference = Farlane.Game.SaveGameTools.CompareProperty;

namespace Farlane.Game;

/// <summary>Says which of the two saves is worth more, and what each has more of. Worth is what its things would cost in money.</summary>
public sealed class DialogContent_CloudConflict : MonoSingleton<DialogContent_CloudConflict>
{
    const int RingsForFirstUpgrade = 800, DearestUpgradeLevel = 5, RingsForWallpaper = 5000;

    // In star rings. A free revive counts as the same number of rings as well.
    [Authored] int m_superHeadStartVKRValue = 3;
    [Authored] int m_freeReviveVKRValue = 50;
    [Authored] int m_characterAverageValue = 60;

    // What a star ring and a ring cost.
    [Authored] float m_VKRCashValue = .105333336f;
    [Authored] float GSRCashValue = .00039250002f;

    RecommendedSaveGame m_recommendedSaveGame = RecommendedSaveGame.Cloud;
    List<Difference> m_diffListCloudLocal = [];
    List<saveGameBenifit> m_generatedBenifitList_local = [];
    List<saveGameBenifit> m_generatedBenifitList_remote = [];
    string m_saveGameName = "";
    string m_saveGameDate = "";

    /// <summary>True when the cloud's save has more of anything, even if it is worth less, so that the player must choose.</summary>
    public bool BuildListsCheckIfShouldDisplay()
    {
        CheckRecommendedSaveGame();
        return m_generatedBenifitList_remote.Count > 0;
    }

    public RecommendedSaveGame CheckRecommendedSaveGame()
    {
        m_recommendedSaveGame = CalculateRecommendedSaveOption();
        m_generatedBenifitList_local = GenerateBenifitList(RecommendedSaveGame.Local);
        m_generatedBenifitList_remote = GenerateBenifitList(RecommendedSaveGame.Cloud);
        return m_recommendedSaveGame;
    }

    public RecommendedSaveGame GetRecommendedOption() => m_recommendedSaveGame;

    public List<saveGameBenifit> GetGeneratedBenefitList_Local() => m_generatedBenifitList_local;

    public List<saveGameBenifit> GetGeneratedBenefitList_Remote() => m_generatedBenifitList_remote;

    public void SetSaveDetails(string newSaveGameName, string newSaveGameDate)
    {
        m_saveGameName = newSaveGameName;
        m_saveGameDate = newSaveGameDate;
    }

    public string getSaveGameName() => m_saveGameName;

    public string getSaveGameDate() => m_saveGameDate;

    /// <summary>How many of the thing a save's text stands for. Null for what the dialog does not compare.</summary>
    static long? Amount(Difference entry, string text) => entry switch
    {
        { m_name: SaveGameTools.Couriers } => text.Count('1'),
        { m_name: StoreContent.SaveProperty_OneShots } => Wallpapers(text).Count(),
        { m_category: saveGameBenifitTypes.CharacterUpgrades } => Levels(text).Sum(),
        {
            m_category: saveGameBenifitTypes.VKR_Inventory or saveGameBenifitTypes.GSR_Inventory or saveGameBenifitTypes.PowerUps
                or saveGameBenifitTypes.Boosters or saveGameBenifitTypes.High_Score or saveGameBenifitTypes.ComboLevel,
        } => Number(text.Split(',')[0]),
        _ => null,
    };

    static IEnumerable<string> Wallpapers(string text) => text.Split(',').Where(item => item.Contains("wallpaper"));

    static IEnumerable<long> Levels(string text) => text.Split(',').Where((_, place) => place % 2 == 1).Select(Number);

    /// <summary>What cannot be read counts as nothing, and a score beyond 32 bits as the most that a row can show.</summary>
    static long Number(string text)
        => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out long number) ? Math.Min(number, int.MaxValue) : 0;

    static long getGSRValueUpgrade(long level) => RingsForFirstUpgrade << (int)(Math.Clamp(level, 1, DearestUpgradeLevel) - 1);

    /// <summary>How much of it one save has that the other lacks. Of two with three couriers each, either may have one that the other has not.</summary>
    static int Lead(Difference entry, string own, string other)
    {
        long? lead = entry switch
        {
            { m_name: SaveGameTools.Couriers } => own.Where((mark, courier) => mark == '1' && other.ElementAtOrDefault(courier) != '1').Count(),
            { m_name: StoreContent.SaveProperty_OneShots } => Wallpapers(own).Except(Wallpapers(other)).Count(),
            { m_category: saveGameBenifitTypes.CharacterUpgrades }
                => Levels(own).Select((level, courier) => Math.Max(level - Levels(other).ElementAtOrDefault(courier), 0)).Sum(),
            _ => Amount(entry, own) - Amount(entry, other),
        };
        return (int)Math.Clamp(lead ?? 0, 0, int.MaxValue);
    }

    static void MarkAdvantage(Difference entry)
    {
        entry.m_valueRelevantToPlayer1 = Lead(entry, entry.m_value1, entry.m_value2);
        entry.m_valueRelevantToPlayer2 = Lead(entry, entry.m_value2, entry.m_value1);
        if (entry.m_valueRelevantToPlayer1 != entry.m_valueRelevantToPlayer2)
            entry.m_recommendedFlag = entry.m_valueRelevantToPlayer1 > entry.m_valueRelevantToPlayer2 ? RecommendedSaveGame.Cloud : RecommendedSaveGame.Local;
    }

    /// <summary>A tie keeps the local save.</summary>
    RecommendedSaveGame CalculateRecommendedSaveOption()
    {
        PropertyStore.CollectFromOwners();
        SaveGameTools.GetDiffCloudToLocal(ref m_diffListCloudLocal);
        m_diffListCloudLocal.ForEach(MarkAdvantage);
        return Worth(entry => entry.m_value2) >= Worth(entry => entry.m_value1) ? RecommendedSaveGame.Local : RecommendedSaveGame.Cloud;
    }

    float Worth(Func<Difference, string> side)
        => m_VKRCashValue * m_diffListCloudLocal.Sum(entry => CalculateVKR(entry, side(entry)))
            + GSRCashValue * m_diffListCloudLocal.Sum(entry => CalculateGSR(entry, side(entry)));

    long CalculateVKR(Difference entry, string text) => (Amount(entry, text) ?? 0) * entry.m_name switch
    {
        SaveGameTools.StarRings => 1,
        nameof(SuperHeadStart) => m_superHeadStartVKRValue,
        nameof(FreeRevive) or nameof(DoubleRing) => m_freeReviveVKRValue,
        SaveGameTools.Couriers => m_characterAverageValue,
        _ => 0,
    };

    long CalculateGSR(Difference entry, string text)
        => entry.m_category == saveGameBenifitTypes.CharacterUpgrades
            ? Levels(text).Sum(getGSRValueUpgrade)
            : (Amount(entry, text) ?? 0) * RingsForOne(entry.m_name);

    int RingsForOne(string name) => name switch
    {
        SaveGameTools.BankedRings => 1,
        nameof(FreeRevive) or nameof(DoubleRing) => m_freeReviveVKRValue,
        nameof(Booster_SpringBonus) => 175,
        nameof(Booster_EnemyComboBonus) => 300,
        nameof(Booster_RingStreakBonus) => 225,
        nameof(Booster_ScoreMultiplier) => 375,
        nameof(Booster_GoldenEnemy) => 400,
        StoreContent.SaveProperty_OneShots => RingsForWallpaper,
        _ => 0,
    };

    /// <summary>One row for each text. Free revives and double rings have none of their own, and count as boosters.</summary>
    List<saveGameBenifit> GenerateBenifitList(RecommendedSaveGame side) =>
    [
        .. from entry in m_diffListCloudLocal
           let lead = side == RecommendedSaveGame.Cloud ? entry.m_valueRelevantToPlayer1 : entry.m_valueRelevantToPlayer2
           where lead > 0
           group (Entry: entry, Lead: (long)lead) by entry.m_localisationID ?? "BOOSTERS_HELP_TITLE" into row
           let first = row.First().Entry
           select new saveGameBenifit(first.m_name, first.m_category, row.Key, first.m_textureName, row.Sum(difference => difference.Lead)),
    ];
}
