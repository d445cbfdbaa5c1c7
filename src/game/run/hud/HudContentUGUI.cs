namespace Farlane.Game;

/// <summary>The root of the HUD: opens and closes the overlays that go with it, and tells the widgets what happens in the run.</summary>
public sealed class HudContentUGUI : MonoSingleton<HudContentUGUI>
{
    [Authored] string m_preRunContentOverlayID = "s_overlay_pre_run";
    [Authored] string m_ringBankingContentOverlayID = "s_overlay_ring_banking";
    [Authored] string m_bossBattleContentOverlayID = "s_overlay_boss_battle";
    [Authored] string m_tutorialGesturesOverlayID = "s_overlay_ftue_gestures";
    [Authored] string m_danceGesturesOverlayID = "s_overlay_dance_gestures";
    [Authored] string m_dashReadyOverlayID = "s_overlay_dash_ready";
    [Authored] Text m_vornRing_Text = null!;

    readonly List<OverlayRoot> m_companions = [];

    static OverlaySystem Overlays => OverlaySystem.Instance;

    /// <summary>One that is missing is told once, and the HUD does without it.</summary>
    public void InitialiseOverlays()
    {
        if (m_companions.Count > 0)
            return;
        string[] identifiers =
        [
            m_preRunContentOverlayID, m_ringBankingContentOverlayID, m_bossBattleContentOverlayID, m_tutorialGesturesOverlayID,
            m_danceGesturesOverlayID, m_dashReadyOverlayID,
        ];
        foreach (string identifier in identifiers)
            if (Overlays.FindOverlayRoot(identifier) is { } overlay)
                m_companions.Add(overlay);
            else
                Log.Warning($"The HUD has no overlay {identifier}");
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this,
            "OnAllAssetsLoaded", "DisableGameState", "PrepareHudNewGame", "OnSpringStart", "OnSpringDescent", "OnSpringEnd",
            "OnBossBattlePhaseStart", "OnPowerUpDisplayDone", "OnKestroDeath", "HeadStartActivated", "PauseGameState");

        // After the widgets that choose their pictures for the run.
        EventDispatch.RegisterInterest("OnNewGameStarted", this, EventDispatch.Priority.Low);
    }

    protected override void LateStep() => m_vornRing_Text.Write(LanguageUtils.FormatNumber(RingStorage.TotalStarRings, stackalloc char[LanguageUtils.LongestNumber]));

    void Event_OnAllAssetsLoaded() => StartRoutine(PreparePictures());

    void Event_DisableGameState() => HideCompanions();

    void Event_OnNewGameStarted()
    {
        StartRoutine(PreparePictures());
        HideCompanions();
        Overlays.ShowOverlay(TutorialSystem.IsTeaching ? m_tutorialGesturesOverlayID : m_preRunContentOverlayID);
    }

    void Event_PrepareHudNewGame()
    {
        HudContent_PowerUpsUGUI.Instance?.Initialise();
        HudContent_DashMeterUGUI.Instance?.Initialise(HudContent_PowerUpsUGUI.Instance?.PowerUpsAvailable == true);
        HudContent_Revives.Instance?.Initialise();
        HudContent_RingsHeldUGUI.Instance?.Initialise();
        HudContent_ScoreUGUI.Instance?.Initialise();
        HudContent_FloatingScore.Instance?.Initialise();
    }

    void Event_OnSpringStart(SpringTV.Type springType)
    {
        HudContent_DashMeterUGUI.Instance?.OnSpringStart();
        HudContent_FriendDisplay.Instance?.OnSpringStart();
        HudContent_RingsHeldUGUI.Instance?.PrepareRingsToBank();
        HudContent_TutorialGestures.Instance?.OnSpringStart();
        if (springType == SpringTV.Type.BossEnd)
            return;
        Overlays.ShowOverlay(m_ringBankingContentOverlayID);
        Overlays.ShowOverlay(m_danceGesturesOverlayID);
    }

    void Event_OnSpringDescent(float descentTime)
    {
        HudContent_DashMeterUGUI.Instance?.OnSpringDescent();
        HudContent_TutorialGestures.Instance?.OnSpringDescent();
        Overlays.HideOverlay(m_ringBankingContentOverlayID);
        Overlays.HideOverlay(m_danceGesturesOverlayID);
    }

    void Event_OnSpringEnd()
    {
        HudContent_DashMeterUGUI.Instance?.OnSpringEnd();
        HudContent_FriendDisplay.Instance?.OnSpringEnd();
        HudContent_TutorialGestures.Instance?.OnSpringEnd();
    }

    void Event_OnBossBattlePhaseStart(int currentPhase)
    {
        HudContent_DashMeterUGUI.Instance?.OnBossBattlePhaseStart(currentPhase);
        HudContent_RingsHeldUGUI.Instance?.OnBossBattlePhaseStart(currentPhase);
        HudContent_ScoreUGUI.Instance?.OnBossBattlePhaseStart(currentPhase);
        HudContent_MissionCompleteUGUI.Instance?.OnBossBattlePhaseStart(currentPhase);
        HudContent_CollectableItem.Instance?.OnBossBattlePhaseStart(currentPhase);
        if (BossPhases.IsFight(currentPhase) == true)
            Overlays.ShowOverlay(m_bossBattleContentOverlayID);
    }

    void Event_OnPowerUpDisplayDone() => HudContent_DashMeterUGUI.Instance?.OnPowerUpDisplayDone();

    void Event_OnKestroDeath() => HudContent_PowerUpsUGUI.Instance?.Hide();

    void Event_HeadStartActivated(bool isSuper) => HudContent_PowerUpsUGUI.Instance?.Hide();

    /// <summary>The overlays stay open, to go on where they were, but nothing of them lies over the pages.</summary>
    void Event_PauseGameState(bool paused)
    {
        foreach (OverlayRoot overlay in m_companions)
            (overlay.PageCanvasGroup.Opacity, overlay.PageCanvasGroup.TakesPointers) = (paused ? 0 : 1, !paused);
        HudContent_RingBanking.Instance?.PauseGameState(paused);
        HudContent_TutorialGestures.Instance?.PauseGameState(paused);
    }

    void HideCompanions()
    {
        foreach (OverlayRoot overlay in m_companions)
            Overlays.HideOverlay(overlay);
    }

    /// <summary>Behind the loading screen, and again as a run begins, since the atlas may have begun a new sheet. One canvas a frame.</summary>
    IEnumerator PreparePictures()
    {
        InitialiseOverlays();
        Need<Canvas>().Prepare();
        foreach (OverlayRoot overlay in m_companions)
        {
            yield return null;
            overlay.Need<Canvas>().Prepare();
        }
    }
}
