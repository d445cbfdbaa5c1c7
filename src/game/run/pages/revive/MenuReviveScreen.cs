namespace Farlane.Game;

/// <summary>After a fall: go on for free, for star rings or for a video. Its buttons answer over the bus, and <see cref="GameOverState"/> acts on that.</summary>
public sealed partial class MenuReviveScreen : MenuRoot
{
    static MenuReviveScreen? s_instance;

    [Authored] MissionLine m_mission = null!;
    [Authored] CanvasGroup m_offers = null!;
    [Authored] SceneObject m_busy = null!;
    [Authored] QVButton m_endRun = null!;

    // Read by bindings.
    public bool m_showMissions;
    public bool m_ShowReviveFree;
    public bool m_ShowReviveVKR;
    public bool m_ShowReviveVideo;
    public string m_vkrCount = "";
    public bool m_showingAd;
    public bool m_canPay;
    public bool m_isEndMain;

    /// <summary>Behind an advert it would shine through while the page fades away.</summary>
    public bool m_showHeart => !m_showingAd;

    State m_state;
    bool m_VideoReviveRequested;

    [Flags]
    public enum State
    {
        AdShown = 1,
        FreeReviveUsed = 2,
        Active = 4,
        Finished = 16,
        ShowingAdRevive = 32,
    }

    public static bool Valid => s_instance.Exists;

    /// <summary>The player has answered, and the page is on its way out.</summary>
    public static bool SuccessfulEnd => Valid && s_instance!.m_state.HasFlag(State.Finished);

    /// <summary>The offers stand, and neither a dialog, a purchase nor a video has the player's attention.</summary>
    public bool IsWaitingForAnswer => IsShowing && m_state.HasFlag(State.Active) && !m_VideoReviveRequested && !DialogStack.IsDialogShown && !StoreUtils.IsStoreActive();

    public static void AdReviveUsed() => s_instance?.m_state |= State.AdShown;

    protected override void Start()
    {
        base.Start();
        s_instance = this;
        EventDispatch.RegisterInterest("OnContinueGameOk", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnContinueGameCancel", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this, "VideoReviveRequested", "VideoReviveVideoFail", "OnNewGameStarted");
    }

    public override void Show(object? parameters)
    {
        m_VideoReviveRequested = false;
        m_vkrCount = LanguageUtils.FormatNumber(RingStorage.TotalStarRings);
        ShowScreenContent();
        ShowClosestMission();
        base.Show(parameters);
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.Revive);
        m_showingAd = JXBannerAdManager.ShowOrLoad(isLarge: true);
    }

    protected override void Step()
    {
        // A dialog or a video takes the banner away.
        m_showingAd &= JXBannerAdManager.IsShowingAdvert();
        ShowPayment();
    }

    public override void Hide()
    {
        base.Hide();
        HideScreenContent(SuccessfulEnd);
        JXBannerAdManager.CloseBannerAd(isLarge: true);
    }

    public override bool IsBackButtonAllowed() => false;

    public override void AnswerBackKey()
    {
        if (IsWaitingForAnswer)
            m_endRun.Submit();
    }

    public void ShowScreenContent()
    {
        m_ShowReviveFree = ShouldFreeReviveShow();
        m_ShowReviveVKR = ShouldVKRReviveShow(m_ShowReviveFree);
        m_ShowReviveVideo = Internet.ConnectionAvailable() && ShouldAdReviveShow(m_ShowReviveFree);
        m_canPay = m_ShowReviveVKR && RingStorage.TotalStarRings >= ReviveCost;
        m_isEndMain = !(m_canPay || m_ShowReviveFree || m_ShowReviveVideo);
        m_state = m_state & ~(State.Finished | State.ShowingAdRevive) | State.Active;
        if (m_ShowReviveVideo)
            m_state |= State.AdShown | State.ShowingAdRevive;
    }

    public void HideScreenContent(bool endingProcess)
    {
        m_ShowReviveFree = m_ShowReviveVKR = m_ShowReviveVideo = false;
        if (endingProcess)
            m_state = m_state & ~State.Active | State.Finished;
    }

    public void ContinueGameOver() => EventDispatch.GenerateEvent("OnContinueGameCancel");

    public void SendAnalytics_NewReviveScreenShown(bool isPaidReviveUsed)
    {
        string freeKind = m_ShowReviveFree ? "IAP" : m_ShowReviveVideo ? "Video" : "None";
        GameAnalytics.Instance.NewReviveScreenShown(isPaidReviveUsed, "None", "None", 0, m_ShowReviveFree || m_ShowReviveVideo, freeKind);
    }

    /// <summary>Until a payment is answered, the busy sign stands in the place of the offers.</summary>
    void ShowPayment()
    {
        bool isWaiting = (StorePurchases.IsPurchaseInProgress() || m_VideoReviveRequested) && !DialogStack.IsDialogShown;
        m_busy.Active = isWaiting;
        m_offers.IsInteractable = !isWaiting;
        m_offers.Opacity = isWaiting ? 0 : 1;
    }

    void Event_OnContinueGameOk(bool free)
    {
        if (!GameState.Instance.GameOver.IsOpen)
            return;
        if (free)
            m_state |= State.FreeReviveUsed;
        else
            SendAnalytics_NewReviveScreenShown(isPaidReviveUsed: true);
        m_VideoReviveRequested = false;
        m_maxRevivesCount++;
        PreviousReviveCost = ReviveCost;
        HideScreenContent(endingProcess: true);
        EventDispatch.GenerateEvent("PauseGameState", false);
    }

    void Event_OnContinueGameCancel()
    {
        if (!m_state.HasFlag(State.Active))
            return;
        SendAnalytics_NewReviveScreenShown(isPaidReviveUsed: false);
        HideScreenContent(endingProcess: true);
    }

    void Event_VideoReviveRequested(bool failed)
    {
        m_VideoReviveRequested = !failed;
        if (failed)
            ShowScreenContent();
        else
            HideScreenContent(endingProcess: false);
    }

    void Event_VideoReviveVideoFail() => ContinueGameOver();

    void Event_OnNewGameStarted()
    {
        m_state = 0;
        PreviousReviveCost = m_maxRevivesCount = 0;
    }
}
