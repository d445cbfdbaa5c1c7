namespace Farlane.Game;

/// <summary>Shows today's puzzle for a moment whenever a piece is found.</summary>
public sealed class HudContent_DCPiecesUGUI : MonoSingleton<HudContent_DCPiecesUGUI>
{
    [Authored] QVSlideAnimator m_dcAnimationRoot = null!;
    [Authored] SceneObject[] m_puzzlePieces = [];
    [Authored] AudioClip? m_audio;
    [Authored] float m_displayDuration = 1;

    float m_displayTimer;
    bool m_isShowing;

    public void Display()
    {
        for (int piece = 0; piece < m_puzzlePieces.Length; piece++)
            m_puzzlePieces[piece].Active = DCs.GetPieces()[piece];
        Audio.PlayClip(m_audio, false);
        m_displayTimer = 0;
        if (m_isShowing || !IsRunning)
            return;
        m_isShowing = true;
        m_dcAnimationRoot.SlideOn();
    }

    public void Hide()
    {
        if (!m_isShowing)
            return;
        m_isShowing = false;
        m_dcAnimationRoot.SlideOff();
        EventDispatch.GenerateEvent("DCPiecesCounterHidden");
    }

    protected override void Wake()
    {
        base.Wake();

        // After the counter of tokens, which stands in the same place and makes way first.
        EventDispatch.RegisterInterest("OnDCPieceCollected", this, EventDispatch.Priority.Low);
        EventDispatch.RegisterInterest("EventCollectableCollected", this, EventDispatch.Priority.Low);
    }

    protected override void Step()
    {
        m_displayTimer += Time.Delta;
        if (m_displayTimer > m_displayDuration)
            Hide();
    }

    protected override void OnDisabled() => m_isShowing = false;

    void Event_OnDCPieceCollected(int piece) => Display();

    void Event_EventCollectableCollected() => Hide();
}
