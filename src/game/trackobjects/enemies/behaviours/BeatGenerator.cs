namespace Farlane.Game;

/// <summary>The beat to which all patrolling enemies step, with a warning shortly before each.</summary>
public sealed class BeatGenerator : Component
{
    static BeatGenerator? s_instance;

    [Authored] float m_beatInterval = 2;
    [Authored] float m_preBeatDuration = .5f;

    float m_timer;
    bool m_beatThisFrame, m_preBeatThisFrame;

    public static BeatGenerator? instance() => s_instance;

    public bool beatThisFrame() => m_beatThisFrame;

    public bool prebeatThisFrame() => m_preBeatThisFrame;

    public void reset() => (m_timer, m_beatThisFrame, m_preBeatThisFrame) = (0, false, false);

    protected override void Wake() => s_instance = this;

    protected override void Start() => EventDispatch.RegisterInterest("OnNewGameStarted", this);

    protected override void Step()
    {
        float before = m_timer, preBeat = m_beatInterval - m_preBeatDuration;
        m_timer += Time.Delta;
        m_preBeatThisFrame = before < preBeat && preBeat <= m_timer;
        m_beatThisFrame = m_timer >= m_beatInterval;
        if (m_beatThisFrame)
            m_timer = 0;
    }

    void Event_OnNewGameStarted() => reset();
}
