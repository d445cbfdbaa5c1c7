namespace Farlane.Game;

/// <summary>The rings that the runner holds. On a spring the count runs down, as they go to the bank.</summary>
public sealed class HudContent_RingsHeldUGUI : MonoSingleton<HudContent_RingsHeldUGUI>
{
    /// <summary>With each gain the ring beside the count leaps to this much more than its size.</summary>
    const float Leap = .24f, SecondsOfLeap = .22f;

    [Authored] Text m_ringsHeld_Text = null!;
    [Authored] Transform m_ring = null!;
    [Authored] QVSlideAnimator m_displayAnim = null!;

    /// <summary>The count of star rings, which a boss battle does without.</summary>
    [Authored] RectTransform m_showRedRings_RectTransform = null!;
    [Authored] float m_bankingTallyDuration = 1.25f;

    Tally m_banking;
    int m_lastShown;
    float m_leapLeft;
    bool m_bossBattleActive;

    public void Initialise()
    {
        (m_banking, m_bossBattleActive) = (default, false);
        m_showRedRings_RectTransform.Object.Active = true;
        Display();
    }

    public void Display() => m_displayAnim.SlideOn();

    public void Hide() => m_displayAnim.SlideOff();

    public void PrepareRingsToBank() => m_banking = new Tally(RingStorage.HeldRings, Target: 0, RingStorage.HeldRings / m_bankingTallyDuration);

    public void OnBossBattlePhaseStart(int currentPhase)
    {
        if (BossPhases.HidesCounters(currentPhase) is not { } hides)
            return;
        m_bossBattleActive = hides;
        if (hides)
        {
            Hide();
            return;
        }
        m_showRedRings_RectTransform.Object.Active = BossPhases.IsFight(currentPhase) == false;
        Display();
    }

    protected override void Wake()
    {
        base.Wake();
        m_ringsHeld_Text.Write(0);
    }

    protected override void OnEnabled()
    {
        if (!m_bossBattleActive)
            Display();
    }

    protected override void LateStep()
    {
        m_banking.Advance();
        int shown = m_banking.IsMoving ? m_banking.Shown : RingStorage.HeldRings;
        m_ringsHeld_Text.Write(LanguageUtils.FormatNumber(shown, stackalloc char[LanguageUtils.LongestNumber]));
        LeapAt(shown);
    }

    void LeapAt(int shown)
    {
        bool isGain = shown > m_lastShown;
        m_lastShown = shown;
        if (!isGain && m_leapLeft == 0)
            return;
        m_leapLeft = isGain ? 1 : Math.Max(0, m_leapLeft - Time.Delta / SecondsOfLeap);
        m_ring.LocalScale = new Vector3(1 + Leap * m_leapLeft * m_leapLeft);
    }
}
