namespace Farlane.Game;

/// <summary>Targets of achievements that differ on some platforms.</summary>
public sealed class AchievementValuesOverride : Component
{
    [Authored] List<Achievement> m_achievements = [];

    [Flags]
    public enum Platform
    {
        none = 0,
        iOS = 1,
        Windows = 2,
        Google = 4,
        Amazon = 8,
        AmazonVesper = 16,
    }

    /// <summary>Null where the table's value holds.</summary>
    public int? GetNewNeededValue(AchievementsManager.Types achievementID, Platform achievementPlatform)
        => m_achievements.Find(entry => entry.AchievementID == achievementID && (entry.Platform & achievementPlatform) != 0)?.NewNeededValue;

    public sealed class Achievement
    {
        [Authored] public AchievementsManager.Types AchievementID { get; set; }
        [Authored] public Platform Platform { get; set; }
        [Authored] public int NewNeededValue { get; set; }
    }
}
