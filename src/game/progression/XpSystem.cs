namespace Farlane.Game;

/// <summary>Stands in: the player's experience and level. It keeps them, but neither pays nor celebrates a new level yet.</summary>
public sealed class XpSystem : MonoSingleton<XpSystem>
{
    const string XpProperty = "xpAmount";

    readonly XpSystemDataSO xpSystemData = new(Table.Read("levels"));

    int m_xpAmount;

    public enum RewardType
    {
        Rings,
        VornRings,
    }

    public static int XpAmount => Instance.m_xpAmount;

    public static int GetCurrentLevel() => Instance.Exists ? GetLevelFromXPAmount(XpAmount) : 1;

    public static int GetLevelFromXPAmount(int amount) => Instance.xpSystemData.GetLevelFromXP(amount);

    public static int GetAbsoluteThresholdForLevel(int level) => Instance.xpSystemData.GetAbsoluteThreshold(level);

    public static XpSystemDataSO.XpLevelMetaData? GetLevelMetaData(int level) => Instance.xpSystemData.GetMetaDataForLevel(level);

    /// <summary>The share of the present level that is done; 0 at the last one.</summary>
    public static float GetProgress()
    {
        int level = GetCurrentLevel();
        return level >= Instance.xpSystemData.NumLevels ? 0 : (XpAmount - GetAbsoluteThresholdForLevel(level)) / (float)GetLevelMetaData(level)!.XpToNextLevel;
    }

    public static int GetXPRewardForUpgrade(int level) => Instance.Exists ? Instance.xpSystemData.GetUpgradeXPReward(level) : 0;

    public static void AwardXp(int xpToAward, bool skipLevelUpSequence) => Instance?.m_xpAmount += xpToAward;

    protected override void Wake()
    {
        base.Wake();
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties) => m_xpAmount = Math.Max(0, properties.GetInt(XpProperty));

    void Event_OnGameDataSaveRequest() => PropertyStore.Store(XpProperty, m_xpAmount);
}
