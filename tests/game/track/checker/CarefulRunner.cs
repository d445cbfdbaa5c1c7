namespace Farlane.Tests;

/// <summary>Searches a way along a course for somebody who never swipes twice within a given pause.</summary>
sealed class CarefulRunner(Course course, double pause)
{
    // A jump older than so many steps no longer reaches the first enemy over a gap.
    const int LatestLeap = 15;

    // A roll goes on while a wall to roll under is this near.
    const int UnrollView = 11;

    // A lane change in the last steps of a jump waits for the landing.
    const int LandingSteps = 5;

    static readonly LaneChange s_onGround = new(Steps: 8, OldLaneUntil: 5, NewLaneFrom: 2);
    static readonly LaneChange s_inAir = new(Steps: 6, OldLaneUntil: 3, NewLaneFrom: 1);
    static readonly LaneChange s_inRoll = new(Steps: 10, OldLaneUntil: 7, NewLaneFrom: 2);

    readonly int m_pauseTicks = (int)Math.Round(pause * Pose.StepsPerSecond * Pose.TicksOfStep);

    sealed record LaneChange(int Steps, int OldLaneUntil, int NewLaneFrom);

    readonly record struct State(int Step, Pose Pose, Track.Lane Lane, Track.Lane OldLane, LaneChange? Change = null, int ChangeAge = 0, int Wait = 0);

    public bool CanPassFrom(Track.Lane lane)
    {
        Dictionary<State, int> shortestWait = [];
        Stack<State> open = new([new State(0, Pose.Running, lane, lane)]);
        while (open.TryPop(out State state))
        {
            if (state.Step >= course.Length)
                return true;
            if (shortestWait.TryGetValue(state with { Wait = 0 }, out int wait) && wait <= state.Wait)
                continue;

            shortestWait[state with { Wait = 0 }] = state.Wait;
            foreach (State chosen in ChoicesOf(state))
                if (Advance(chosen) is { } next)
                    open.Push(next);
        }
        return false;
    }

    // Doing nothing comes last, and so is tried first.
    IEnumerable<State> ChoicesOf(State state)
    {
        if (state.Wait == 0)
            foreach (State swiped in SwipesOf(state))
                yield return swiped with { Wait = m_pauseTicks };
        yield return state;
    }

    static IEnumerable<State> SwipesOf(State state)
    {
        Pose pose = state.Pose;
        if (pose.Doing is not (Pose.Move.Jump or Pose.Move.Dive))
            yield return state with { Pose = Pose.Jump };
        if (pose.Dive is not null)
            yield return state with { Pose = pose.Dive };
        if (state.Change is not null)
            yield break;
        if (pose == Pose.Running)
            yield return state with { Pose = Pose.Roll };
        if (pose.Doing == Pose.Move.Dive || pose.Age >= Pose.StepsOfJump - LandingSteps)
            yield break;

        LaneChange change = pose.Doing switch { Pose.Move.Jump => s_inAir, Pose.Move.Roll => s_inRoll, _ => s_onGround };
        foreach (Track.Lane lane in Course.Lanes.Where(lane => Math.Abs(lane - state.Lane) == 1))
            yield return state with { Lane = lane, OldLane = state.Lane, Change = change };
    }

    /// <summary>Null when he is hit.</summary>
    State? Advance(State state)
    {
        Danger danger = DangerTo(state);
        if (danger.HasFlag(Danger.Leap))
            return state.Pose is { Doing: Pose.Move.Jump, Age: <= LatestLeap } ? LandBeyondEnemies(state.Step) : null;
        if ((danger & ~state.Pose.Survives) != 0)
            return null;

        State next = state with { Step = state.Step + 1, Pose = KeepsRolling(state) ? state.Pose : state.Pose.Next, Wait = Math.Max(0, state.Wait - state.Pose.Ticks) };
        return state.ChangeAge + 1 < state.Change?.Steps ? next with { ChangeAge = state.ChangeAge + 1 } : next with { Change = null, ChangeAge = 0, OldLane = state.Lane };
    }

    Danger DangerTo(State state)
    {
        Danger ahead = course[state.Lane, state.Step];
        if (state.Change is not { } change)
            return ahead;
        return (state.ChangeAge >= change.NewLaneFrom ? ahead : 0) | (state.ChangeAge < change.OldLaneUntil ? course[state.OldLane, state.Step] : 0);
    }

    bool KeepsRolling(State state)
        => state.Pose is { Doing: Pose.Move.Roll, Next.Doing: Pose.Move.CoolDown }
            && Enumerable.Range(state.Step - 2, UnrollView + 2).Any(step => (course[state.Lane, step] & (Danger.Medium | Danger.Tall)) != 0);

    State LandBeyondEnemies(int step)
    {
        while (course[Track.Lane.Middle, step].HasFlag(Danger.Leap))
            step++;
        return new(step + Course.StepsOfRow, Pose.Running, Track.Lane.Middle, Track.Lane.Middle);
    }
}
