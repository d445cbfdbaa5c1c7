namespace Farlane.Game;

/// <summary>The three missions, the level, the way to the next one and the multiplier, on the missions pages and in the pause.</summary>
public sealed class MissionUI_ProgressOverlay : OverlayRoot
{
    const float DimmedAlpha = .5f;

    static MissionUI_ProgressOverlay s_instance = null!;

    [Authored] float m_newLevelBounceScale = 1;
    [Authored] float m_newLevelBounceSpeed = 10;
    [Authored] float m_newLevelBounceDecay = .4f;
    [Authored] float m_currentLevelStartSize = 1;
    [Authored] Text m_costOfHome = null!;

    // Read by bindings.
    public string m_currentLevel = "";
    public string m_nextLevel = "";
    public Vector3 m_currentLevelScale = Vector3.One;
    public bool m_multiplierActive;
    public string m_multiplierText = "";
    public bool m_atMaxLevel;
    public string m_footnote = "";
    public bool m_UIActive = true;

    /// <summary>The page's button answers Enter, except while a card asks its question or holds a reward that the button does not take.</summary>
    public bool m_isPageMain = true;

    MissionUI_BannerContent[] m_missionBanners = [];
    PageButtons m_buttons;
    int m_shownLevel;
    bool m_bannerUIBlocked;

    enum PageButtons
    {
        Close,
        Next,
        QuitResume,
    }

    /// <summary>Skips need a video, and are for missions that count.</summary>
    public static bool OffersSkips
        => !MissionTracker.InGame() && !MissionTracker.IsFTUETrackingDisabled() && Internet.ConnectionAvailable() && !FeatureSupport.IsLowEndDevice();

    /// <summary>Before the first runs nothing counts. Lessons that are asked for again are soon over.</summary>
    public static bool AreMissionsLocked => MissionTracker.IsFTUETrackingDisabled() && TutorialSystem.instance()?.IsReplay != true;

    // The top bar's own: two bars beside each other must not differ.
    public float m_progressSliderValue => TopRingBarOverlay.Instance.progressFillAmount;
    public string m_progressText => TopRingBarOverlay.Instance.progressSummary;

    public bool IsAskingToSkip => m_missionBanners.Any(banner => banner.IsAskingToSkip);

    public bool m_showX => m_buttons == PageButtons.Close;
    public bool m_showNext => m_buttons == PageButtons.Next;
    public bool m_showQuitResume => m_buttons == PageButtons.QuitResume;
    public string m_nextId => MissionTracker.GetNumCompletedActiveMissions() switch
    {
        0 => GameOverScreen.HasBeenSeen ? "NUMPAD_OK" : "MENU_NEXT",
        1 => "BUTTON_TAKE",
        _ => "BUTTON_TAKE_ALL",
    };

    public static MissionUI_ProgressOverlay GetInstance() => s_instance;

    public void SetXUI() => m_buttons = PageButtons.Close;

    public void SetNextUI() => m_buttons = PageButtons.Next;

    public void SetQuitResumeUI()
    {
        m_buttons = PageButtons.QuitResume;
        if (ScoreTracker.HighScoreAchived)
            m_costOfHome.Id = "PAUSE_HOME_INFO_RECORD";
        else
            m_costOfHome.Id = DCs.HasPiecesOfRun ? "PAUSE_HOME_INFO_PIECES" : "PAUSE_HOME_INFO";
    }

    public override void Show(object? parameters)
    {
        OverlaySystem.Instance.HideOverlay(MissionUI_ToastOverlay.Name);
        MissionTracker.Track(false);
        m_currentLevelScale = new Vector3(m_currentLevelStartSize);

        // Behind a run the hidden top bar may still hold an old level: a run that starts puts its celebration off.
        if (!TopRingBarOverlay.Instance.IsShowing)
            TopRingBarOverlay.Instance.UpdateBindingSources(allowAnimation: false, force: true);
        PopulateProgress();
        UpdateFootnote();
        base.Show(parameters);
        ArrangeBanners(isOpening: true);
        JXBannerAdManager.ShowBannerAdBottom();
    }

    public override void Hide()
    {
        StopRoutines();
        BlockBannerInput(false);
        EventDispatch.GenerateEvent("SaveDataModify");
        MissionTracker.Track(true);
        base.Hide();
        JXBannerAdManager.HideBannerAdBottom();
    }

    public void BlockBannerInput(bool isBlocked)
    {
        m_bannerUIBlocked = isBlocked;
        AnnounceBlock();
    }

    public bool IsUIBlocked() => m_bannerUIBlocked;

    public void WithdrawQuestion() => Array.ForEach(m_missionBanners, banner => banner.WithdrawQuestion());

    /// <summary>The large button after a run. Many press nothing else, and would leave their rewards behind run after run.</summary>
    public void Trigger_TakeAllOrNext()
    {
        if (MissionTracker.IsAnyMissionComplete())
            Array.ForEach(m_missionBanners, banner => banner.StartSwap());
        else
            MenuStack.MoveToPage(MenuEnums.menu_game_over, false);
    }

    public void QuitButtonPressed()
    {
        MenuTriggers.Instance.Trigger_QuitMidGame();

        // A lesson that waits for its gesture would go on waiting in the menu.
        if (TutorialSystem.IsTeaching)
            EventDispatch.GenerateEvent("TutorialGestureComplete");
    }

    protected override void Wake()
    {
        base.Wake();
        s_instance = this;
        m_missionBanners = Object.GetAll<MissionUI_BannerContent>(Reach.AllChildren).ToArray();
        for (int slot = 0; slot < m_missionBanners.Length; slot++)
            m_missionBanners[slot].m_missionIndex = slot;
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;

        // Stops at the first that is busy: the ones after it wait their turn.
        if (!m_missionBanners.Any(banner => banner.UpdateBanner()))
            m_bannerUIBlocked = false;
        ArrangeBanners();
        if (XpSystem.GetCurrentLevel() != m_shownLevel && !XpSystem.IsRewardOwed && !DialogStack.IsDialogShown)
            StartRoutine(BounceNewLevel());
        UpdateFootnote();
        AnnounceBlock();
    }

    void PopulateProgress()
    {
        m_shownLevel = XpSystem.GetCurrentLevel();
        m_currentLevel = $"{m_shownLevel}";
        m_nextLevel = XpSystem.GetNextLevelMetaData() is null ? QVLanguage.Strings.GetString("MULTIPLIER_MAX") : $"{m_shownLevel + 1}";

        // Levels go on where the multiplier stays. At its last step it shows both its number and the mark.
        int cap = ScoreTracker.MaxMultiplier;
        m_multiplierActive = m_shownLevel <= cap;
        m_multiplierText = $"x{Math.Min(m_shownLevel, cap)}";
        m_atMaxLevel = m_shownLevel >= cap;
    }

    void UpdateFootnote()
    {
        if (AreMissionsLocked)
            m_footnote = QVLanguage.Strings.GetString("MISSION_LOCKED_INFO");
        else if (OffersSkips && (IsAskingToSkip || !MissionTracker.SkipAvailable()))
            m_footnote = QVLanguage.Strings.Format("MISSION_SKIP_INFO", MissionTracker.SkipCooldown);
        else
            m_footnote = "";
    }

    /// <summary>Slots that cool down stand last, and only the one whose mission comes first is seen.</summary>
    void ArrangeBanners(bool isOpening = false)
    {
        MissionUI_BannerContent[] waiting =
        [
            .. m_missionBanners
                .Where(banner => banner.m_cooldownActive)
                .OrderBy(banner => MissionTracker.GetNextMissionActivationTime(banner.Mission!)),
        ];

        // But a reward that the player is about to take does not move.
        int place = m_missionBanners.Length - waiting.Length;
        if (isOpening || !m_missionBanners.Any(banner => banner.m_completionTickActive))
            foreach (MissionUI_BannerContent banner in waiting)
                banner.Object.Place = place++;

        bool isAnyAsking = IsAskingToSkip;
        m_isPageMain = !isAnyAsking && (m_showNext || !m_missionBanners.Any(banner => banner.m_collectButtonActive));
        foreach (MissionUI_BannerContent banner in m_missionBanners)
            if (Array.IndexOf(waiting, banner) > 0)
                banner.FadeTo(0);
            else
                banner.FadeTo(isAnyAsking && !banner.IsAskingToSkip ? DimmedAlpha : 1);
    }

    void AnnounceBlock()
    {
        if (m_UIActive != IsUIBlocked())
            return;
        m_UIActive = !IsUIBlocked();
        EventDispatch.GenerateEvent("Missions_BlockUI", !m_UIActive);
        TopRingBarOverlay.Instance.StoreButtonsEnabled = m_UIActive;
        TopRingBarOverlay.Instance.SettingsButtonEnabled = m_UIActive;
    }

    IEnumerator BounceNewLevel()
    {
        PopulateProgress();
        float seconds = m_newLevelBounceScale / m_newLevelBounceDecay;
        yield return RealTime.Animate(seconds, t =>
        {
            float bounce = m_newLevelBounceScale * (1 - t);
            float size = m_currentLevelStartSize + bounce + bounce * MathF.Sin(m_newLevelBounceSpeed * seconds * t);
            m_currentLevelScale = new Vector3(size, size, 1);
        });
    }
}
