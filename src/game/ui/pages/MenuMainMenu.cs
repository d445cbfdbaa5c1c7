namespace Farlane.Game;

/// <summary>The first page: doors to all others with their badges, and the chores that are due whenever the player comes home.</summary>
public sealed class MenuMainMenu : MenuRoot
{
    /// <summary>One of them runs a frame after each refresh: the first while the player is new.</summary>
    [Authored] public CallbackList ListEventTrue = new();
    [Authored] public CallbackList ListEventFalse = new();
    [Authored] public CallbackList<string> onUnreadMailChanged = new();

    /// <summary>Its parent is the badge.</summary>
    [Authored] public Text unreadMailText = null!;
    [Authored] public FreeRingsButtonContent freeRingsButtonContent = null!;
    [Authored] public QVButton offerButton = null!;

    // Read by bindings.
    public bool m_FirstRun;
    public string m_highScoreText = "";

    /// <summary>The score is this week's, which begins at 0 on Monday.</summary>
    public bool m_isWeekKnown;
    public int m_scoreMultiplier = 1;
    public bool m_missionRewardAvailable;
    public bool m_characterUpgradesAvailable;
    public string m_availableCharacterUpgrades = "";
    public string m_availableMissionRewards = "";
    public bool m_newMissionsAvailable;
    public bool m_showFTUEMissionCallout;

    /// <summary>The leaderboard has just written the score: the next showing keeps it.</summary>
    public bool m_isUpdateScoreText;

    readonly TimeBasedAlerts m_timeBasedAlerts = new(everySeconds: 60);
    int m_weekScore;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static MenuMainMenu Instance { get; private set; } = null!;

    public string MultiplierText { get; private set; } = "";

    static bool IsWeekReachable => Internet.ConnectionAvailable()
        && (LeaderboardManager.Instance.PlayerRankInfoes[LeaderboardManager.Weekly] is not null || !LeaderboardManager.Instance.IsUnreachable(LeaderboardManager.Weekly));

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
    }

    protected override void Start()
    {
        base.Start();
        OnUnReadMailChanged(MailboxManager.Instance.UnreadMailCount);
        MailboxManager.Instance.onUnreadMailChanged += OnUnReadMailChanged;
        MailboxManager.Instance.onInboxLoaded += CheckUnreadNotification;
        DialogStack.OnDialogClosed += OnDialogClosed;
        JXAdsCallbacks.onAdDisplayedEvent += OnAdDisplayed;
        StoreChanges.Add(OnStoreChanged);
        EventDispatch.RegisterInterest("OnMissionComplete", this);
    }

    public override void Show(object? parameters)
    {
        EventDispatch.GenerateEvent("RefreshCarousel");
        base.Show(parameters);
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.MainMenu);
        EventDispatch.GenerateEvent("MainMenuActive");
        TellServices();
        ShowDueOffer();
        GameAnalytics.SetPurchaseLocation(GameAnalytics.PurchaseLocations.MainMenu);
        StopRoutines();
        UpdateTututorialSystemUi();
        MailboxManager.Instance.CheckLoadData();
        RefreshScore();
        CheckUnreadNotification();
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        m_timeBasedAlerts.RefreshWhenDue();

        // The week may end while the page is open.
        if (m_isWeekKnown && (!IsWeekReachable || LeaderboardManager.Instance.GetHighScoreWeek() != m_weekScore))
            updateHighLeaderboardWeekScore(0);
    }

    protected override void OnAppFocused(bool hasFocus)
    {
        if (hasFocus)
            RefreshAllAlerts();
    }

    /// <summary>A new player is not shown the store yet.</summary>
    public void UpdateTututorialSystemUi()
    {
        m_FirstRun = !MenuBoosters.FirstTimeHandHoldingDone || TutorialSystem.IsTeaching;
        TopRingBarOverlay.Instance?.StoreButtonsEnabled = !m_FirstRun;
        m_scoreMultiplier = XpSystem.GetCurrentLevel();
        MultiplierText = $"x{Math.Min(m_scoreMultiplier, ScoreTracker.MaxMultiplier)}";
        RefreshAllAlerts();
        StartRoutine(RunNextFrame(m_FirstRun ? ListEventTrue : ListEventFalse));
    }

    /// <summary>Without the board nobody knows this week's best score, and the player would read 0: then it is the best of all.</summary>
    public void updateHighLeaderboardWeekScore(long score)
    {
        m_isWeekKnown = IsWeekReachable;
        m_weekScore = LeaderboardManager.Instance.GetHighScoreWeek();
        long known = m_isWeekKnown ? m_weekScore : ScoreTracker.HighScore;
        m_highScoreText = LanguageUtils.FormatNumber(Math.Max(score, known));
    }

    public void RefreshAllAlerts()
    {
        if (IsHidden)
            return;
        RefreshTimeBasedAlerts();
        m_missionRewardAvailable = MissionTracker.IsAnyMissionComplete();
        int unviewed = MissionTracker.GetNumberOfUnviewedMissions();
        m_availableMissionRewards = unviewed.ToString();
        m_newMissionsAvailable = unviewed > 0 && !MissionTracker.IsFTUETrackingDisabled();
        DetermineCharacterUpgradeCount();
        m_showFTUEMissionCallout = MissionTracker.ShowRewardCollectionTooltip();
    }

    public void RefreshTimeBasedAlerts() => m_timeBasedAlerts.Refresh();

    public void DetermineCharacterUpgradeCount()
    {
        StorePopulator.MarkRewardedVideoUpgrades();
        int upgrades = Enum.GetValues<Characters.Type>()
            .Where(character => character != Characters.Type.NoCharacter && CharacterState.CharacterUnlocked(character))
            .Sum(PowerUps.AvailableUpgradesForCharacter);
        m_characterUpgradesAvailable = upgrades > 0;
        m_availableCharacterUpgrades = upgrades.ToString();
    }

    public void CheckOfferButtonVisible() => offerButton.Object.Active = OfferState.CanDisplayAll();

    public void CheckUnreadNotification()
    {
        if (IsShowing && MailboxManager.Instance.GetUnreadNotification() is not null)
            DialogQueue.Add(ShowUnreadNotification);
    }

    public void Trigger_PressWatchAdButton()
    {
        freeRingsButtonContent.Trigger_RewardedVideo();
        GameAnalytics.Instance.WatchAdsFreeCoin();
    }

    public void OnOfferButtonClicked()
    {
        if (OfferState.CanDisplayAll())
            OfferState.RegisterDisplay();
    }

    static void TellServices()
    {
        Community.Instance.OnMainmenuShow();
        CloudStorage.Sync();
        EventDispatch.GenerateEvent("MainMenuCloudSync");
        ZVAnalytics.UpdatePushTags();
    }

    static IEnumerator RunNextFrame(CallbackList callbacks)
    {
        yield return null;
        callbacks.Run();
    }

    void ShowDueOffer()
    {
        if (OfferState.IsAutoDisplay() && OfferState.CanDisplay())
            OfferState.RegisterDisplay();
        else
            OfferState.DisplayInterval();
        CheckOfferButtonVisible();
    }

    /// <summary>
    /// Looks again, because the mail may have been read or the page left while it waited for its turn. A gift can be taken once, so it stays
    /// in the mailbox as long as the save that would get it may be given up.
    /// </summary>
    void ShowUnreadNotification()
    {
        if (IsShowing && !Community.IsConflictPostponed && MailboxManager.Instance.GetUnreadNotification() is { } gift)
            Dialog_MessageGift.Display(gift);
    }

    void RefreshScore()
    {
        // Before the load, which takes an unreachable board for reachable until it fails.
        if (!m_isUpdateScoreText)
            updateHighLeaderboardWeekScore(0);
        m_isUpdateScoreText = false;
        LeaderboardManager.Instance.GetLeaderboardsInfo();
    }

    void OnUnReadMailChanged(int value)
    {
        unreadMailText.Content = value > 0 ? value.ToString() : "";
        unreadMailText.Object.Parent!.Active = value > 0;
        onUnreadMailChanged.Run(unreadMailText.Content);
    }

    void OnStoreChanged()
    {
        if (IsHidden)
            return;
        DetermineCharacterUpgradeCount();
        CheckOfferButtonVisible();
    }

    void OnAdDisplayed(JXAds.SDKNetwork network, JXAds.AdType advertType)
    {
        if (advertType == JXAds.AdType.CrossPromotion)
            JXAdsCallbacks.onAdDisplayedEvent -= OnAdDisplayed;
    }

    void OnDialogClosed(DialogRoot dialog)
    {
        if (DialogStack.IsDialogShown)
            return;
        CheckUnreadNotification();
        CheckOfferButtonVisible();
    }

    /// <summary>A purchase in a dialog over this page can complete one.</summary>
    void Event_OnMissionComplete(MissionTracker.ActiveMission mission) => RefreshAllAlerts();
}
