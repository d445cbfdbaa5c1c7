namespace Farlane.Game;

/// <summary>What a battle says to the player: the boss's name, the hints, the target, and the result with its bonus.</summary>
public sealed class HudContent_BossAlertsUGUI : Component
{
    // The panels' labels are bound to these.
    public string m_attackResult = "";
    public string m_score = "";

    [Authored] List<QVSlideAnimator> m_bossIntroDisplay = [];
    [Authored] List<QVSlideAnimator> m_bossOutroDisplay = [];
    [Authored] SceneObject m_dodgeDisplay = null!;
    [Authored] SceneObject m_attackPromptDisplay = null!;
    [Authored] SceneObject m_failHintDisplay = null!;
    [Authored] BossTargetReticule m_reticuleDisplay = null!;
    [Authored] LocalisedStringProperties m_textBossName = null!;
    [Authored] LocalisedStringProperties m_textBossTitle = null!;
    [Authored] List<Image> m_logoIntros = [];

    /// <summary>The part of the result that is only for a boss who is beaten.</summary>
    [Authored] SceneObject m_victoryDisplay = null!;

    /// <summary>Pops up on the boss with what a blow has earned; the HUD and its floating scores are hidden then.</summary>
    [Authored] Text m_hitPoints = null!;

    int m_bossBonusScore;
    int m_scoreOfBlow;

    static int BattleBonus => BossBattleSystem.Instance.DefaultBossScore * (int)ScoreTracker.CurrentMultiplier;

    // The result can be paused, and the options opened.
    protected override void Wake() => QVLanguageState.Changed += WriteResult;

    /// <summary>The overlay opens for each battle; what the last one was showing when it was quit is put away.</summary>
    protected override void OnEnabled()
    {
        HideHints();
        m_reticuleDisplay.Object.Active = m_hitPoints.Object.Parent!.Active = false;
        foreach (QVSlideAnimator panel in m_bossIntroDisplay.Concat(m_bossOutroDisplay))
            panel.Object.Active = false;
        EventDispatch.RegisterInterests(this,
            "OnBossBattleIntroStart", "OnBossBattleIntroEnd", "OnBossReticuleShow", "OnAttackTheBossHintPrompt", "OnAttackTheBossFailPrompt",
            "OnBossBattleOutroStart", "OnBossBattleOutroEnd", "OnBossHitScoreAwarded", "OnBossBattlePhaseStart",
            "PauseGameState", "OnKestroDeath");
    }

    protected override void Step()
    {
        if (!Boss.Instance.Exists)
            Need<OverlayRoot>(Reach.Parents).Close();
    }

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    static void SlideIn(List<QVSlideAnimator> panels)
    {
        foreach (QVSlideAnimator panel in panels)
        {
            panel.Object.Active = true;
            panel.SlideOn();
        }
    }

    static IEnumerator SlideOut(List<QVSlideAnimator> panels)
    {
        foreach (QVSlideAnimator panel in panels)
            panel.SlideOff();
        while (panels.Exists(panel => panel.IsAnimating))
            yield return null;
        foreach (QVSlideAnimator panel in panels)
            panel.Object.Active = false;
    }

    /// <summary>A hint's own clip takes it away again.</summary>
    void ShowHint(SceneObject hint, string textID)
    {
        HideHints();
        if (textID == "")
            return;
        hint.Need<LocalisedStringProperties>(Reach.AllChildren).SetLocalisationIDAndUpdateText(textID);
        hint.Active = true;
    }

    void HideHints() => m_dodgeDisplay.Active = m_attackPromptDisplay.Active = m_failHintDisplay.Active = false;

    void Event_OnBossBattleIntroStart()
    {
        m_textBossName.SetLocalisationIDAndUpdateText(BossContentManager.Instance.GetDisplayNameKey(BossState.Instance.CurrentBossName));
        m_textBossTitle.SetLocalisationIDAndUpdateText(Boss.Instance.m_titleStringID);
        foreach (Image logo in m_logoIntros)
            logo.Sprite = BossState.GetLogo() ?? logo.Sprite;
        m_bossBonusScore = 0;
        SlideIn(m_bossIntroDisplay);
    }

    void Event_OnBossBattleIntroEnd() => StartRoutine(SlideOut(m_bossIntroDisplay));

    void Event_OnBossBattlePhaseStart(int currentPhase)
    {
        if (BossPhases.TypeOf(currentPhase) == BossBattleSystem.Phase.Types.Attack1)
            ShowHint(m_dodgeDisplay, BossState.GetDodgeHintStringID());
    }

    void Event_OnAttackTheBossHintPrompt() => ShowHint(m_attackPromptDisplay, BossState.GetAttackHintStringID());

    void Event_OnAttackTheBossFailPrompt() => ShowHint(m_failHintDisplay, "BOSS_HINT_FAIL");

    void Event_OnBossReticuleShow(BossAttack.BossAttackInfo bossAttackInfo)
    {
        m_scoreOfBlow = 0;
        if (bossAttackInfo.GestureDir != CartesianDir.None)
            return;
        m_reticuleDisplay.Object.Active = true;
        m_reticuleDisplay.HitBox = bossAttackInfo.HitPoint;
        m_reticuleDisplay.PlayReticuleAnim();
    }

    /// <summary>A booster pays a second time for the same blow.</summary>
    void Event_OnBossHitScoreAwarded(int score)
    {
        m_bossBonusScore += score;
        m_scoreOfBlow += score;
        m_hitPoints.Content = "+" + LanguageUtils.FormatNumber(m_scoreOfBlow);

        SceneObject holder = m_hitPoints.Object.Parent!;
        if (Kestro.ScoreAnchor is { } anchor && Camera.Main is { } camera)
            ((RectTransform)holder.Transform).AnchoredPosition = ((RectTransform)Transform).FromScreen(camera.ToScreen(anchor.Transform.Position).AsVector2());
        holder.Active = false;
        holder.Active = true;
    }

    /// <summary>The bonus is paid also when he got away.</summary>
    void Event_OnBossBattleOutroStart()
    {
        HideHints();
        m_victoryDisplay.Active = Boss.Instance.AttackPhase().AttackSuccess;
        int bonus = BattleBonus;
        m_bossBonusScore += bonus;
        WriteResult();
        EventDispatch.GenerateEvent("OnBossBeat", bonus);
        SlideIn(m_bossOutroDisplay);
    }

    void WriteResult()
    {
        m_attackResult = QVLanguage.Strings.GetString(m_victoryDisplay.Active ? "BOSS_WIN_TEXT" : "BOSS_FAIL_TEXT");
        m_score = "+" + LanguageUtils.FormatNumber(m_bossBonusScore);
    }

    void Event_OnBossBattleOutroEnd() => StartRoutine(SlideOut(m_bossOutroDisplay));

    void Event_OnKestroDeath() => HideHints();

    void Event_PauseGameState(bool paused)
    {
        if (paused)
            HideHints();
    }
}
