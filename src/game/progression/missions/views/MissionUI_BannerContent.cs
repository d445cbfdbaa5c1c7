namespace Farlane.Game;

/// <summary>The card of one mission slot. Its owner steps it, so that the cards of a page fill their bars one after another.</summary>
public sealed partial class MissionUI_BannerContent : Component
{
    [Authored] AudioClip? m_clipSwipe;
    [Authored] AudioClip? m_clipMissionComplete;
    [Authored] AudioClip? m_clipProgressBar;

    // Real seconds: game time stands still behind the pages of a run.
    [Authored] float m_swapSpeed = 1;
    [Authored] float m_swapDelay = .5f;
    [Authored] float m_sliderCompleteSpeed = .5f;

    [Authored] public int m_missionIndex;
    [Authored] bool m_allowSkipButton = true;
    [Authored] bool m_allowCollectButton = true;
    [Authored] RefreshMirnPropertyBindings m_propertyBindingRefresh = null!;
    [Authored] CanvasGroup m_canvasGroup = null!;

    // Read by bindings.
    public string m_description = "";
    public Sprite? m_icon;
    public string m_coinAward = "";
    public string m_xpAward = "";
    public float m_progressionSliderValue;
    public string m_progressText = "";
    public bool m_completionTickActive;
    public bool m_collectButtonActive;
    public bool m_cooldownActive;
    public string m_cooldownText = "";

    State m_state;
    Transform? m_barAudio;
    float m_missionAlpha = 1;
    float m_swapAlpha = 1;

    public enum State
    {
        Inactive,
        Idle,
        Animating,
        StartingSwap,
        Swapping,
    }

    public MissionTracker.ActiveMission? Mission => MissionTracker.GetActiveMission(m_missionIndex);
    public bool m_infoActive => !m_cooldownActive;
    public bool m_isLocked => MissionUI_ProgressOverlay.AreMissionsLocked;

    /// <summary>A button, a tick or a lock stands at the end of the card, and its lines are shorter.</summary>
    public bool m_isSideTaken => m_skipButtonActive || m_completionTickActive || m_isLocked;

    /// <summary>It still shows the mission that its slot has just lost.</summary>
    public bool IsSwapping => m_state is State.StartingSwap or State.Swapping;

    public State GetState() => m_state;

    /// <summary>True while it is busy.</summary>
    public bool UpdateBanner()
    {
        if (m_state == State.Idle && Mission is { } mission && MissionUtils.GetMissionProgress(mission) > m_progressionSliderValue)
        {
            m_state = State.Animating;
            StartRoutine(FillBar(mission));
        }
        return m_state != State.Idle;
    }

    public void PopulateBanner()
    {
        if (Mission is not { } mission)
            return;
        if (!MissionTracker.InGame() && m_allowCollectButton && !mission.IsCoolingDown)
            mission.m_runTimeData.EnableFlag(MissionTracker.MissionRunTimeData.State.ViewedInMenu);
        m_description = MissionTracker.GetMissionDescriptionText(mission);
        m_icon = mission.m_spec.m_icon;
        m_coinAward = LanguageUtils.FormatNumber(mission.m_spec.m_coinsAwarded);
        m_xpAward = QVLanguage.Strings.Format("MISSION_XP_AWARD", mission.m_spec.m_xpAwarded);
        m_cooldownActive = mission.IsCoolingDown;

        // A slip can take a mission back below what was shown. In a pause nobody waits for three bars to fill one after another.
        float progress = MissionUtils.GetMissionProgress(mission);
        ShowProgress(mission, MissionTracker.InGame() ? progress : Math.Min(MissionUtils.GetMissionAnimatedProgress(mission), progress));
        UpdateCooldownInfo(mission);
        UpdateSkipButton(mission);
        m_propertyBindingRefresh.Refresh();
    }

    /// <summary>The collect button.</summary>
    public void StartSwap()
    {
        if (IsSwapping || Mission is not { IsCompleted: true } mission)
            return;
        int experience = mission.m_spec.m_xpAwarded;
        // The large button of the page may be pressed while the bar still fills.
        ShowProgress(mission, 1);
        MissionTracker.CollectMissionReward(mission);
        TopRingBarOverlay.Instance.AnimateXPChips(experience, Transform.Position);
        Audio.PlayClip(m_clipMissionComplete, false);
        BeginSwap();
    }

    /// <summary>Hides it at once, or fades it towards an opacity. Only a banner that is fully there can be pressed.</summary>
    public void FadeTo(float alpha)
    {
        const float Rate = 20;

        m_missionAlpha = alpha == 0 ? 0 : float.Lerp(m_missionAlpha, alpha, Math.Min(1, IndependantTimeDelta.Delta * Rate));
        m_canvasGroup.IsInteractable = alpha == 1;
    }

    protected override void Wake() => EventDispatch.RegisterInterests(this, "OnEventAwarded", "OnStorePurchaseCompleted");

    protected override void OnEnabled()
    {
        m_state = State.Idle;
        Shrink(0);
        PopulateBanner();
    }

    protected override void Step()
    {
        if (m_state != State.Idle || Mission is not { } mission)
            return;
        if (mission.IsCoolingDown != m_cooldownActive)
            PopulateBanner();
        UpdateCooldownInfo(mission);
        UpdateSkipButton(mission);
    }

    protected override void LateStep() => m_canvasGroup.Opacity = m_missionAlpha * m_swapAlpha;

    protected override void OnDisabled()
    {
        Interrupt();
        m_state = State.Inactive;
    }

    void Interrupt()
    {
        StopRoutines();
        Audio.Stop(ref m_barAudio);
        skipMissionPanel?.Active = false;
    }

    void ShowProgress(MissionTracker.ActiveMission mission, float progress)
    {
        m_progressionSliderValue = progress;
        m_progressText = MissionUtils.FormatProgress(mission, progress);
        m_completionTickActive = mission.IsCompleted && progress >= 1;
        m_collectButtonActive = m_completionTickActive && m_allowCollectButton && !MissionTracker.InGame();
    }

    void UpdateCooldownInfo(MissionTracker.ActiveMission mission)
    {
        if (!m_cooldownActive)
            return;

        // The overlay has stopped the tracker, which alone ends a cool-down.
        MissionTracker.Track(true);
        TimeSpan left = MissionTracker.GetNextMissionActivationTime(mission) - DCTime.GetCurrentTimeUtc();
        int minutes = (int)Math.Max(0, Math.Ceiling(left.TotalMinutes));
        m_cooldownText = QVLanguage.Strings.Format("GENERIC_TIME_MINUTES_HOURS_SHORT", $"{minutes / 60:00}", $"{minutes % 60:00}");
    }

    IEnumerator FillBar(MissionTracker.ActiveMission mission)
    {
        float from = m_progressionSliderValue;
        float to = MissionUtils.GetMissionProgress(mission);
        m_barAudio = Audio.PlayClip(m_clipProgressBar, false);
        yield return RealTime.Animate(m_sliderCompleteSpeed, t => ShowProgress(mission, float.Lerp(from, to, EaseUtilities.InOutExpo(t))));
        Audio.Stop(ref m_barAudio);
        ShowProgress(mission, to);
        mission.m_runTimeData.SetAnimatedProgress(to);
        m_state = State.Idle;
    }

    void BeginSwap()
    {
        Interrupt();
        m_state = State.StartingSwap;
        m_collectButtonActive = false;
        m_skipButtonActive = false;
        StartRoutine(Swap());
    }

    IEnumerator Swap()
    {
        yield return Wait.RealSeconds(m_swapDelay);
        m_state = State.Swapping;
        Audio.PlayClip(m_clipSwipe, false);
        yield return RealTime.Animate(m_swapSpeed, t => Shrink(EaseUtilities.InBack(t)));

        // Another reward stays where the player is about to take it.
        if (!MissionTracker.IsAnyMissionComplete())
            Object.Place = Object.Parent!.Children.Count - 1;
        PopulateBanner();
        Audio.PlayClip(m_clipSwipe, false);
        yield return RealTime.Animate(m_swapSpeed, t => Shrink(1 - EaseUtilities.OutBack(t)));
        m_state = State.Idle;
    }

    void Shrink(float share)
    {
        Transform.LocalScale = new Vector3(1 - share);
        m_swapAlpha = Math.Min(1, 1 - share);
    }
}
