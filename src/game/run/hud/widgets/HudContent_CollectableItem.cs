namespace Farlane.Game;

/// <summary>Counts the tokens of a live event. It takes turns with the puzzle, and comes and goes with the dash meter.</summary>
public sealed class HudContent_CollectableItem : MonoSingleton<HudContent_CollectableItem>
{
    [Authored] QVSlideAnimator m_displayTrigger = null!;
    [Authored] Text m_amountLabel_Text = null!;
    [Authored] RawImage m_collectibleTexture_RawImage = null!;

    bool m_shown;

    public void Display()
    {
        // The lessons stand in its place, and no token lies on their road. The last one stays until he has landed on the next.
        if (!FestiveEventManager.IsEventRun || TutorialSystem.IsTeaching || HudContent_TutorialGestures.Instance is { IsPrompting: true })
            return;
        Span<char> label = stackalloc char[LanguageUtils.LongestNumber];
        label.TryWrite($"{EventProgress.CurrentCount}/{EventProgress.CurrentRequiredTotal}", out int length);
        m_amountLabel_Text.Write(label[..length]);
        m_collectibleTexture_RawImage.Texture = FestiveEventManager.Instance.EventPickupTexture;
        if (m_shown || !IsRunning)
            return;
        m_shown = true;
        m_displayTrigger.SlideOn();
    }

    public void Hide()
    {
        if (m_shown)
            m_displayTrigger.SlideOff();
        m_shown = false;
    }

    public void OnBossBattlePhaseStart(int currentPhase)
    {
        if (BossPhases.TypeOf(currentPhase) == BossBattleSystem.Phase.Types.Intro)
            Hide();
    }

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterests(this,
            "OnHudVisible", "EventCollectableCollected", "OnDCPieceCollected", "DCPiecesCounterHidden",
            "OnDashMeterAppearing", "OnDashMeterDisappearing");
    }

    protected override void OnDisabled() => m_shown = false;

    // At the start of a run, and after a pause or a revive.
    void Event_OnHudVisible(bool visible) => Display();

    void Event_EventCollectableCollected() => Display();

    void Event_OnDCPieceCollected(int piece) => Hide();

    void Event_DCPiecesCounterHidden() => Display();

    void Event_OnDashMeterAppearing() => Display();

    void Event_OnDashMeterDisappearing() => Hide();
}
