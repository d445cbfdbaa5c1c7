namespace Farlane.Game;

/// <summary>The stack of what the runner is doing. The top state moves him; those below wait for it to end.</summary>
public sealed class MotionStateMachine(MotionState firstState)
{
    public Stack<MotionState> StateStack { get; } = new(4);
    public MotionState? PendingState { get; private set; } = firstState;
    public MotionState? CurrentState => StateStack.TryPeek(out MotionState? top) ? top : null;
    public bool HasActiveState => StateStack.Count > 0;

    public bool Holds(MotionState state) => state == PendingState || StateStack.Contains(state);

    /// <summary>The first request wins.</summary>
    public void RequestState(MotionState? newState) => PendingState ??= newState;

    /// <summary>For what must not be lost: deaths, springs, set pieces.</summary>
    public void ForceState(MotionState? newState) => PendingState = newState ?? PendingState;

    public void Update()
    {
        ActivatePendingState();
        CurrentState?.Execute();
    }

    public void ActivatePendingState()
    {
        if (PendingState is not { } next)
            return;
        if (CurrentState is { } interrupted)
        {
            MotionState.InterruptCode answer = interrupted.OnInterrupt(this, next);
            interrupted.Exit();
            if (answer == MotionState.InterruptCode.KillMe)
                RemoveTopState();
        }

        // Those who hear of its entry find it on top already, and may ask for the next one.
        PendingState = null;
        StateStack.Push(next);
        next.Enter();
    }

    /// <summary>Ends the top state. The one below is entered again, unless another is about to cover it.</summary>
    public void PopTopState()
    {
        if (CurrentState is { } ended)
        {
            ended.Exit();
            RemoveTopState();
        }
        if (PendingState is null)
            CurrentState?.Enter();
    }

    public void ShutDown()
    {
        CurrentState?.Exit();
        while (HasActiveState)
            RemoveTopState();
    }

    void RemoveTopState() => EventDispatch.UnregisterAllInterest(StateStack.Pop());
}
