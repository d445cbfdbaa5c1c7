namespace Farlane.Game;

/// <summary>The pool of ring sequences: most for the track's templates, the last few for lost rings.</summary>
public sealed class RingGenerator : Component
{
    const int ReservedSequences = 3;

    [Authored] int m_maximumSequenceList = 5;

    RingSequence[] m_ringSequences = [];
    int m_reservedSequences;

    [Authored] public int MaximumSequenceLength { get; set; } = 20;

    /// <summary>How high rings hang above the road.</summary>
    [Authored] public float RingHeightOffset { get; set; } = .8f;

    public ReadOnlySpan<RingSequence> GetSequences() => m_ringSequences;

    /// <summary>The same one until it holds a ring; null when all are in use.</summary>
    public RingSequence? GetFreeSequence()
    {
        RingSequence? free = Array.Find(m_ringSequences, static sequence => sequence.IsIdleGameplaySequence);
        free?.Reset();
        return free;
    }

    public RingSequence? GetReservedSequence() => m_reservedSequences < ReservedSequences ? m_ringSequences[m_maximumSequenceList + m_reservedSequences++] : null;

    public void ClearAllRings()
    {
        foreach (RingSequence sequence in m_ringSequences)
            sequence.Reset();
    }

    protected override void Wake()
    {
        m_ringSequences =
        [
            .. Enumerable.Range(0, m_maximumSequenceList + ReservedSequences)
                .Select(i => new RingSequence(MaximumSequenceLength, reserved: i >= m_maximumSequenceList)),
        ];
        EventDispatch.RegisterInterest("ResetGameState", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this);
    }

    protected override void Step()
    {
        if (Kestro.Tracker is not { } runner)
            return;
        foreach (RingSequence sequence in m_ringSequences)
            sequence.Update(runner.TrackPosition);
    }

    void Event_ResetGameState(GameState.Mode nextState) => ClearAllRings();

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request) => ClearAllRings();
}
