namespace Farlane.Game;

/// <summary>
/// The results. The score counts up, the game is saved, a ground fades in behind which the next track is built,
/// and when that stands the ground fades out and the buttons come alive.
/// </summary>
public sealed partial class GameOverScreen : MenuRoot
{
    const float NotchOffset = 100;

    static bool m_requiresGameOverProcess = true;

    [Authored] AudioClip? m_audioPanelShown;

    /// <summary>Makes room for a banner that a notch has pushed down.</summary>
    [Authored] RectTransform m_UIRootTrans = null!;

    /// <summary>Covers the world while the track is built anew.</summary>
    [Authored] Image m_TargetImage = null!;

    /// <summary>Seconds of one fade.</summary>
    [Authored] float m_duration = 1;

    [Authored] RingsDoublerButtonContent ringsDoublerButtonContent = null!;

    // Read by bindings.
    public string m_boostSlotsUsed => MenuBoosters.SlotsUsed;
    public bool m_enableMenuButtons;

    /// <summary>Nothing stands in the place of the buttons yet.</summary>
    public bool m_showMenuButtonsSpacer = true;

    /// <summary>Play again will lead through the boosters, and their button says so.</summary>
    public bool m_showFTUE;
    public bool m_showingAdBanner;
    public bool m_showShareVideo;

    bool m_isNotch;
    float m_loweredBy;
    Routine? m_fade;

    /// <summary>The player has seen the results of the last run, so other pages lead back to them.</summary>
    public static bool HasBeenSeen => !m_requiresGameOverProcess;

    /// <summary>The page is up and its count is over.</summary>
    public static bool EndGameActiveAndFinished { get; private set; }

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "OnTrackGenerationComplete", "OnLeaderboardPopulated", "UpdateAdDoubleRings");
    }

    public override void Show(object? parameters)
    {
        Log.Info("[GameOver] [Show]");
        bool isFirstShowing = m_requiresGameOverProcess;
        m_requiresGameOverProcess = m_enableMenuButtons = false;
        m_showMenuButtonsSpacer = true;
        if (isFirstShowing)
            DisplayCacheScoreContent();
        CarryBoostersOver();
        OfferTicket();
        base.Show(parameters);

        // A pause has closed the store for the rest of the run.
        TopRingBarOverlay.Instance.StoreButtonsEnabled = true;
        Play(m_audioPanelShown);
        TellServices();
        MakeRoomForBanner();
        EventDispatch.GenerateEvent("GameOverFlowBegin");
        if (isFirstShowing)
            StartRoutine(GameOverFlow());
        else
            ShowAgain();
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;

        // The live event may end while the page is open.
        m_showEventTicket &= Tickets.IsTicketedEventActive;
    }

    public override void Hide()
    {
        base.Hide();

        // Else it would tick on over the next page.
        m_doubling?.Stop();
        EndGameActiveAndFinished = false;
        JXBannerAdManager.CloseBannerAd(isLarge: false);
    }

    public override bool IsBackButtonAllowed() => false;

    public override void AnswerBackKey()
    {
        if (!m_enableMenuButtons)
            return;
        QVUIEffectManager.Instance?.PlayAudioClip(QVAudioTypes.Neutral);
        MenuTriggers.Instance.Trigger_QuitGame();
        EndFlow();
    }

    public void Trigger_RequestStartGame()
    {
        m_enableMenuButtons = false;
        MenuTriggers.Instance.Trigger_GameOverRestartGame();
        EndFlow();
    }

    public void Trigger_RunComplete()
    {
        MenuTriggers.Instance.Trigger_GoHome();
        EndFlow();
    }

    public void Trigger_ShareVideo() => Dialog_VideoRecorderPrompt.Display();

    public void Trigger_IsNotch() => m_isNotch = true;

    public void Trigger_PressWatchAdButton() => ringsDoublerButtonContent.Trigger_RewardedVideo();

    static void EndFlow() => EventDispatch.GenerateEvent("GameOverFlowEnd");

    static void Play(AudioClip? clip) => UISoundEffectManager.Instance.PlayAudioClip(clip);

    /// <summary>The choice of the last run stands for the next one.</summary>
    void CarryBoostersOver()
    {
        for (int slot = 0; slot < Boosters.BoostersSlots; slot++)
            if (Boosters.GetSelectedBoosters[slot] is var kind and not Boosters.None)
                MenuBoosters.RequestBoosterForSlot(slot, MenuBoosters.GetIntent(slot), (PowerUps.Type)kind);
        m_showFTUE = !MenuBoosters.FirstTimeHandHoldingDone;
        m_showShareVideo = VideoRecorder.Useable;
    }

    void TellServices()
    {
        LeaderboardManager.Instance.ReportScore((int)Math.Min(ScoreTracker.CurrentScore, int.MaxValue));
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.GameOver);
        m_showingAdBanner = JXBannerAdManager.ShowOrLoad(isLarge: false);
        if (m_showingAdBanner)
            Log.Info("[GameOver] [Showing Ads]");
    }

    void MakeRoomForBanner()
    {
        if (Screen.SafeArea.High.Y < Screen.Height)
            Trigger_IsNotch();
        float lowered = m_isNotch && m_showingAdBanner ? NotchOffset : 0;
        m_UIRootTrans.OffsetMax += Vector2.UnitY * (m_loweredBy - lowered);
        m_loweredBy = lowered;
    }

    IEnumerator GameOverFlow()
    {
        GameAnalytics.Instance.FtueRunFinished();
        if (ScoreTracker.CurrentScore > HudContent_FriendDisplay.TopFriend?.Score)
            StarRingsRewards.Reward(StarRingsRewards.Reason.FirstLeaderboard);
        Cover(0);
        yield return CountScoreUp();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        CloudStorage.Sync();

        // Whoever closes the game here finds the run on his other device.
        Community.ReSyncData();
        EndGameActiveAndFinished = IsShowing;
        if (IsShowing)
            EventDispatch.GenerateEvent("OnLeaderboardPopulated");
        if (!m_enableMenuButtons)
            Fade(to: 1);
    }

    /// <summary>Back from another page. A track that was finished meanwhile has told nobody, and Play and Home cope with one that never was.</summary>
    void ShowAgain()
    {
        EndGameActiveAndFinished = m_countUp.IsOver;

        // In the options the player may have chosen a language that groups digits in another way.
        WriteScore();
        SetRingsText(m_rings);
        if (TrackGenerator.Instance.IsGenerated)
            FadeOut();
    }

    void FadeOut()
    {
        Fade(to: 0);
        m_enableMenuButtons = true;
        m_showMenuButtonsSpacer = false;
        Need<TimeToRead>().Begin();
    }

    void Fade(float to)
    {
        m_fade?.Stop();
        m_fade = StartRoutine(FadeGround(to));
    }

    IEnumerator FadeGround(float to)
    {
        float from = m_TargetImage.Colour.A;
        for (float share = 0; share < 1; share += IndependantTimeDelta.Delta / m_duration)
        {
            Cover(float.Lerp(from, to, share));
            yield return null;
        }
        Cover(to);
        yield return null;
        if (to > from && IsShowing)
            MenuTriggers.Instance.Trigger_TrackReset();
    }

    void Cover(float opacity) => m_TargetImage.Colour = m_TargetImage.Colour with { A = opacity };

    void Event_OnTrackGenerationComplete()
    {
        if (!IsShowing || MenuTriggers.Instance.IsPreparing)
            return;
        FadeOut();
        Play(m_audioPanelShown);
    }

    void Event_OnNewGameStarted()
    {
        StopRoutines();
        m_requiresGameOverProcess = true;
    }

    void Event_OnLeaderboardPopulated() => EventDispatch.GenerateEvent("RequestDialog", "targetedoffer");
}
