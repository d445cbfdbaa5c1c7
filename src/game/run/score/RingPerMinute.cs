namespace Farlane.Game;

/// <summary>How fast the run gathers rings, held and banked ones alike.</summary>
public sealed class RingPerMinute : Component
{
    float m_currentRunningTime;

    /// <summary>Between two runs, that of the last one.</summary>
    public static float Current { get; set; }

    protected override void Start() => EventDispatch.RegisterInterest("OnNewGameStarted", this);

    protected override void Step()
    {
        if (GameState.GetMode() != GameState.Mode.Game)
            return;
        m_currentRunningTime += Time.Delta;
        float minutes = m_currentRunningTime / 60;
        Current = minutes > 0 ? (RingStorage.RunBankedRings + RingStorage.HeldRings) / minutes : 0;
    }

    void Event_OnNewGameStarted() => m_currentRunningTime = 0;
}
