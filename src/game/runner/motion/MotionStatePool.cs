namespace Farlane.Game;

/// <summary>
/// Keeps the states of the runner's everyday moves, so that a move allocates nothing. None is ever given back:
/// a state is free again once it is neither on the stack, nor pending, nor the lane change under way.
/// </summary>
public sealed class MotionStatePool(KestroSplineTracker runner)
{
    /// <summary>A move can follow its own kind, and a lane change can be hurried on top of that.</summary>
    const int ReadyOfEachKind = 3;

    readonly List<MotionState> m_states = [.. Enumerable.Range(0, ReadyOfEachKind).SelectMany(_ => OneOfEachKind())];

    /// <summary>A state that is as good as new. Hand it to the machine before taking another of its kind.</summary>
    public T Take<T>() where T : MotionState, new()
    {
        T state = FindFree<T>() ?? Add(new T());
        state.Reset();
        return state;
    }

    static MotionState[] OneOfEachKind() =>
    [
        new MotionJumpState(), new MotionRollState(), new MotionDiveState(), new MotionStumbleState(), new MotionSetPieceState(),
        new MotionStrafeState(), new MotionGroundStrafeState(), new MotionKnockedSidewaysState(), new MotionAttackState(), new MotionPostAttackState(),
    ];

    T? FindFree<T>() where T : MotionState
    {
        foreach (MotionState state in m_states)
            if (state.GetType() == typeof(T) && state != runner.StrafeHelper && !runner.InternalMotionState.Holds(state))
                return (T)state;
        return null;
    }

    T Add<T>(T state) where T : MotionState
    {
        m_states.Add(state);
        return state;
    }
}
