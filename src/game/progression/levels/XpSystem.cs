namespace Farlane.Game;

/// <summary>The player's experience and level. A new level is paid when its dialog can be shown; until then the save holds what is owed.</summary>
public sealed class XpSystem : MonoSingleton<XpSystem>
{
    internal const string XpProperty = "xpAmount";
    internal const string OwedRingsProperty = "xpOwedRings";
    internal const string OwedStarsProperty = "xpOwedStarRings";

    readonly XpSystemDataSO xpSystemData = new(Table.Read("levels"));

    int m_xpAmount;
    int m_owedRings;
    int m_owedStars;
    bool m_mainMenuSeen;
    bool m_isNewHighScore;
    Routine? m_celebration;

    public enum RewardType
    {
        Rings,

        /// <summary>Star rings.</summary>
        VornRings,
    }

    public static int XpAmount => Instance.m_xpAmount;
    public static bool IsRewardOwed => Instance.m_owedRings > 0 || Instance.m_owedStars > 0;

    public static int GetCurrentLevel() => Instance.Exists ? GetLevelFromXPAmount(XpAmount) : 1;

    public static int GetLevelFromXPAmount(int amount) => Instance.xpSystemData.GetLevelFromXP(amount);

    public static int GetAbsoluteThresholdForLevel(int level) => Instance.xpSystemData.GetAbsoluteThreshold(level);

    public static XpSystemDataSO.XpLevelMetaData? GetLevelMetaData(int level) => Instance.xpSystemData.GetMetaDataForLevel(level);

    public static XpSystemDataSO.XpLevelMetaData? GetNextLevelMetaData() => GetLevelMetaData(GetCurrentLevel() + 1);

    /// <summary>The share of the present level that is done; 0 at the last one.</summary>
    public static float GetProgress()
    {
        if (GetNextLevelMetaData() is null)
            return 0;
        int level = GetCurrentLevel();
        return (XpAmount - GetAbsoluteThresholdForLevel(level)) / (float)GetLevelMetaData(level)!.XpToNextLevel;
    }

    public static int GetXPRewardForUpgrade(int level) => Instance.Exists ? Instance.xpSystemData.GetUpgradeXPReward(level) : 0;

    public static void AwardXp(int xpToAward, bool skipLevelUpSequence) => Instance?.Award(xpToAward, skipLevelUpSequence);

    protected override void Wake()
    {
        base.Wake();
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest", "MainMenuActive", "NewHighScore");
    }

    void Award(int experience, bool isSilent)
    {
        // Added to the stored amount: the inventory converts old upgrades to experience before this has been loaded.
        int before = PropertyStore.ActiveProperties?.GetInt(XpProperty) ?? m_xpAmount;
        m_xpAmount = before + experience;
        PropertyStore.Store(XpProperty, m_xpAmount);

        int oldLevel = GetLevelFromXPAmount(before);
        int level = GetCurrentLevel();
        if (level != oldLevel)
            Log.Info($"XP Level Increased to: {level}");
        if (level != oldLevel && !isSilent)
            LevelUp(oldLevel, level);
        GameAnalytics.Instance?.OnLevelUp($"{level}", (int)(GetProgress() * 100));
    }

    void LevelUp(int oldLevel, int newLevel)
    {
        EventDispatch.GenerateEvent("OnXpLevelIncreased");
        for (int level = oldLevel + 1; level <= newLevel; level++)
        {
            XpSystemDataSO.XpLevelMetaData row = GetLevelMetaData(level)!;
            Owed(row.RewardType) += row.RewardAmount;
        }
        if (!IsRewardOwed)
            return;
        TopRingBarOverlay.Instance.isLevelingUp = true;
        CelebrateWhenOwed();
    }

    ref int Owed(RewardType type) => ref type == RewardType.Rings ? ref m_owedRings : ref m_owedStars;

    void CelebrateWhenOwed()
    {
        if (IsRewardOwed && m_celebration is not { IsRunning: true })
            m_celebration = StartRoutine(Celebrate());
    }

    IEnumerator Celebrate()
    {
        TopRingBarOverlay bar = TopRingBarOverlay.Instance;
        yield return null;
        while (bar.isLevelingUp && bar.IsShowing)
            yield return null;
        bar.isLevelingUp = false;
        DialogQueue.Add(() => Pay(RewardType.Rings, "xp_level_up_reward_rings"));
        DialogQueue.Add(() => Pay(RewardType.VornRings, "xp_level_up_reward_vkr"));
    }

    void Pay(RewardType type, string storeEntry)
    {
        int amount = Owed(type);
        if (amount < 1)
            return;
        PropertyStore.SaveAfter(() =>
        {
            Owed(type) = 0;
            Prize.Named(storeEntry, amount).GrantQuietly(DialogContent_PlayerReward.Reason.XpLevelUp, "Level Up - XP");
        });
        DialogStack.ShowDialog("Level Up Dialog")?.Need<Dialog_LevelUp>().SetRewardAmount(GetCurrentLevel(), amount, type == RewardType.VornRings);
    }

    /// <summary>When he has left the main menu before its turn, it comes on his return.</summary>
    void CelebrateHighScore()
    {
        if (!m_isNewHighScore || MenuStack.GetCurrentPageEnum() != MenuEnums.menu_main)
            return;
        m_isNewHighScore = false;
        DialogStack.ShowDialog("Dialog_New_High_Score");
    }

    void Event_NewHighScore()
    {
        Log.Info("Got NewHighScore");

        // A newcomer's first score has beaten nothing.
        m_isNewHighScore = TutorialSystem.instance()?.isTutorialFinished() == true;
    }

    void Event_MainMenuActive()
    {
        if (m_mainMenuSeen && m_isNewHighScore)
            DialogQueue.Add(CelebrateHighScore);
        m_mainMenuSeen = true;
        CelebrateWhenOwed();
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        m_xpAmount = Math.Max(0, properties.GetInt(XpProperty));
        m_owedRings = Math.Max(0, properties.GetInt(OwedRingsProperty));
        m_owedStars = Math.Max(0, properties.GetInt(OwedStarsProperty));

        // Another device's save may have taken the place of the one that holds the record.
        m_isNewHighScore = false;
    }

    void Event_OnGameDataSaveRequest()
    {
        PropertyStore.Store(XpProperty, m_xpAmount);
        PropertyStore.Store(OwedRingsProperty, m_owedRings);
        PropertyStore.Store(OwedStarsProperty, m_owedStars);
    }
}
