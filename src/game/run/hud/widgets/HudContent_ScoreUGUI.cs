namespace Farlane.Game;

/// <summary>The score, its multiplier, the crown for a new best, and the sign of a zone with a bonus from the server.</summary>
public sealed class HudContent_ScoreUGUI : MonoSingleton<HudContent_ScoreUGUI>
{
    [Authored] SceneObject m_display = null!;
    [Authored] Text m_currentScoreText_Text = null!;
    [Authored] Text m_currentMultiplierText_Text = null!;
    [Authored] Animator m_multiplierAnimation = null!;
    [Authored] Animator m_highScoreAnimation = null!;
    [Authored] AudioClip? m_highScoreAudioClip;
    [Authored] Image m_zoneIndicator = null!;

    /// <summary>By zone index.</summary>
    [Authored] Sprite[] m_newZoneIndicatorImages = [];

    bool m_isMultiplierSpecial;
    bool m_isBadgeMoving;

    public void Initialise()
    {
        m_isMultiplierSpecial = false;
        m_highScoreAnimation.Object.Active = false;
        m_zoneIndicator.Object.Active = false;
        ActivateEvent(TrackGenerator.Instance.CalculateCurrentZoneIndex());
        ShowScoreUI();
    }

    public void ShowScoreUI() => m_display.Active = true;

    public void HideScoreUI() => m_display.Active = false;

    /// <summary>A spring that leads to no other zone changes nothing.</summary>
    public void ActivateEvent(int zone)
    {
        if (zone < 0 || zone >= m_newZoneIndicatorImages.Length)
            return;
        string name = TrackDatabaseAccessor.Instance.Database.Zones[zone].Name;
        m_zoneIndicator.Sprite = m_newZoneIndicatorImages[zone];
        m_zoneIndicator.Object.Active = FeatureState.GetBoolWithDefault(false, "events", name + "event");
    }

    public void OnBossBattlePhaseStart(int currentPhase)
    {
        if (BossPhases.HidesCounters(currentPhase) is { } hides)
            m_display.Active = !hides;
    }

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("MultiplierUpdate", this);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this);
        Write(score: 0, multiplier: 1);
    }

    protected override void LateStep()
    {
        if (!m_display.Active)
        {
            m_isBadgeMoving = false;
            return;
        }
        Write(ScoreTracker.CurrentScore, ScoreTracker.CurrentMultiplier);
        DisplayHighScoreIcon();
        DisplayMultiplier();
    }

    // An animator that is switched off forgets its state.
    protected override void OnDisabled() => m_isBadgeMoving = false;

    void Event_MultiplierUpdate(bool specialMultiplier) => m_isMultiplierSpecial = specialMultiplier;

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request) => ActivateEvent(request.Destination);

    void Write(long score, uint multiplier)
    {
        m_currentScoreText_Text.Write(LanguageUtils.FormatNumber(score, stackalloc char[LanguageUtils.LongestNumber]));
        m_currentMultiplierText_Text.Write(multiplier, "'x'0");
    }

    void DisplayHighScoreIcon()
    {
        if (m_highScoreAnimation.Object.Active || !ScoreTracker.HighScoreAchived)
            return;
        m_highScoreAnimation.Object.Active = true;
        m_highScoreAnimation.Trigger("highscore");
        Audio.PlayClip(m_highScoreAudioClip, loop: false);
    }

    void DisplayMultiplier()
    {
        if (m_isBadgeMoving == m_isMultiplierSpecial)
            return;
        m_isBadgeMoving = m_isMultiplierSpecial;
        m_multiplierAnimation.Trigger(m_isBadgeMoving ? "start" : "stop");
    }
}
