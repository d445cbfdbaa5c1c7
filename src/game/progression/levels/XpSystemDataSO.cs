namespace Farlane.Game;

/// <summary>The table of levels, from level 1 on.</summary>
public sealed class XpSystemDataSO
{
    readonly XpLevelMetaData[] m_xpLevelMetaDatas;
    readonly int[] m_upgradeXPRewards;

    /// <summary>The experience at which each level begins.</summary>
    readonly int[] thresholds;

    public XpSystemDataSO(Table table)
    {
        m_xpLevelMetaDatas = [.. table["levels"].Rows.Select(ReadLevel)];
        m_upgradeXPRewards = table["upgrades"].GetList<int>("upgradeXPRewards");
        thresholds = new int[NumLevels];
        for (int i = 1; i < NumLevels; i++)
            thresholds[i] = thresholds[i - 1] + m_xpLevelMetaDatas[i - 1].XpToNextLevel;
    }

    public int NumLevels => m_xpLevelMetaDatas.Length;

    public int GetLevelFromXP(int xp)
    {
        int level = 1;
        while (level < NumLevels && thresholds[level] <= xp)
            level++;
        return level;
    }

    public int GetAbsoluteThreshold(int level) => thresholds[Math.Clamp(level, 1, NumLevels) - 1];

    public XpLevelMetaData? GetMetaDataForLevel(int level) => level >= 1 && level <= NumLevels ? m_xpLevelMetaDatas[level - 1] : null;

    public int GetUpgradeXPReward(int level) => m_upgradeXPRewards.ElementAtOrDefault(level);

    static XpLevelMetaData ReadLevel(TableRecord row)
        => new(row.Get<int>("xpToNextLevel"), row.Get<XpSystem.RewardType>("rewardType"), row.Get<int>("rewardAmount"));

    /// <summary>A level's reward is paid on reaching it.</summary>
    public sealed record XpLevelMetaData(int XpToNextLevel, XpSystem.RewardType RewardType, int RewardAmount);
}
