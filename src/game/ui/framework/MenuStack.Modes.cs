namespace Farlane.Game;

// Which page opens when the game enters a mode.
public sealed partial class MenuStack
{
    static MenuEnums s_requestedStartPageEnum;

    [Authored] MenuEnums m_defaultStartPageEnum = MenuEnums.menu_main;
    [Authored] MenuEnums m_defaultGamePageEnum = MenuEnums.menu_pause;
    [Authored] MenuEnums m_missionPageEnum = MenuEnums.menu_missions;
    [Authored] MenuEnums m_dailyRewardsPageEnum = MenuEnums.menu_daily_rewards;
    [Authored] MenuEnums m_countDownPageEnum = MenuEnums.menu_count_down;

    /// <summary>The count-down waits for the player to come back.</summary>
    public static bool appPaused => App.IsAway || JXAds.IsShowingAdvert();

    /// <summary>The menu was entered on a page that something was due on, not on its usual one.</summary>
    public static bool IsForcedPagedInsteadOfDefault { get; set; }

    /// <summary>The page that the next entry into the menu or the pause menu opens, once.</summary>
    public static MenuEnums RequestPageEnum
    {
        set => s_requestedStartPageEnum = value;
    }

    /// <summary>Days that seem missed may have been played on another device, so a new week waits for the cloud.</summary>
    internal static bool IsDailyRewardDue
        => !TutorialSystem.IsTeaching
            && PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) > 1
            && DailyRewards.IsRewardDue()
            && !(DailyRewards.IsSkippedDay() && Community.IsCloudAwaited);

    public static void SetForcedPageTrue() => IsForcedPagedInsteadOfDefault = true;

    public MenuEnums GetDefaultPageEnums(GameState.Mode forMode)
    {
        if (s_requestedStartPageEnum != MenuEnums.none)
            return s_requestedStartPageEnum;
        return forMode == GameState.Mode.PauseMenu ? m_defaultGamePageEnum : m_defaultStartPageEnum;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, "StartGameState", "DisableGameState", "OnAllAssetsLoaded", "MainMenuActive", "Missions_BlockUI");
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode == GameState.Mode.Game)
        {
            m_pendingPage = null;
            CloseMenuSystem(hideBackground: true);
            return;
        }
        MenuEnums usual = GetDefaultPageEnums(mode);
        bool isRequested = s_requestedStartPageEnum != MenuEnums.none;
        s_requestedStartPageEnum = MenuEnums.none;
        // Asking grants a free spin that has come due.
        WheelOfFortuneSettings.Instance?.GetSecondsRemaining();
        List<MenuEnums> due = DuePages(mode);
        if (due.Count > 0)
            OpenOver(usual, due);
        else
            Open(usual, isRequested);
    }

    void Event_DisableGameState() => CloseMenuSystem(hideBackground: false);

    void Event_OnAllAssetsLoaded() => InitialiseBlackBackground();

    void Event_MainMenuActive() => IsForcedPagedInsteadOfDefault = false;

    /// <summary>The last is seen first.</summary>
    List<MenuEnums> DuePages(GameState.Mode mode)
    {
        List<MenuEnums> due = [];
        if (mode == GameState.Mode.Menu && MissionTracker.IsAnyMissionComplete())
            due.Add(m_missionPageEnum);
        if (mode != GameState.Mode.PauseMenu && IsDailyRewardDue)
            due.Add(m_dailyRewardsPageEnum);
        due.RemoveAll(page => MenuSceneRegistrar.GetMenuRootFromEnum(page) is null);
        return due;
    }

    void OpenOver(MenuEnums usual, List<MenuEnums> due)
    {
        foreach (MenuEnums below in due.SkipLast(1).Prepend(usual))
            MenuStackSafetyPush(below);
        IsForcedPagedInsteadOfDefault = true;
        MoveToPage(due[^1], transitionPathInReverse: false, replaceCurrentPage: false);
    }

    void Open(MenuEnums page, bool isRequested)
    {
        // A page that lies on the stack already comes anew, without what lay above it.
        if (MenuSceneRegistrar.GetMenuRootFromEnum(page) is { } root && PopDownTo(root))
            m_menuStack.Remove(root);
        if (isRequested && page == m_countDownPageEnum)
            StartRoutine(CountDownWhenBack());
        else
            MoveToPage(page, transitionPathInReverse: false, replaceCurrentPage: isRequested);
    }

    IEnumerator CountDownWhenBack()
    {
        do
            yield return null;
        while (appPaused);
        MoveToPage(m_countDownPageEnum, transitionPathInReverse: false, replaceCurrentPage: false);
    }
}
