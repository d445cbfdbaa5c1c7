namespace Farlane.Game;

/// <summary>He hangs above the clouds and does a trick for each swipe that the player gets right, until one is wrong or late.</summary>
public sealed class MotionSpringGesturesState : MotionSpringState
{
    // The camera opens the first window when it has come round. Without one he would hang here for ever.
    const float LongestWaitForCamera = 4;

    readonly CartesianDir[] m_windowInputsRequired = DrawGestures();
    readonly float m_gestureWindowDuration = Handling.SpringGestureWindow.At(Difficulty.GetDifficultyAtKestroDistance());

    Stage m_stage = Stage.WaitingForCamera;
    float m_timeLeft = LongestWaitForCamera;
    int m_completedGestureWindows;

    enum Stage
    {
        WaitingForCamera,
        InWindow,
        AfterSuccess,
        Over,
    }

    /// <summary>The swipe that is asked for at this moment.</summary>
    public CartesianDir Wanted => m_stage == Stage.InWindow ? m_windowInputsRequired[m_completedGestureWindows] : CartesianDir.None;

    /// <summary>Opens the first window; the others follow by themselves.</summary>
    public void StartGestureWindow()
    {
        if (m_stage == Stage.WaitingForCamera)
            OpenNextWindow();
    }

    public override void Enter()
    {
        base.Enter();
        EventDispatch.GenerateEvent("MotionSpringStateEntered");
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        KeepCloudAround(tParams.CurrentTransform.Location);
        m_timeLeft -= Time.Delta;
        if (Cheats.Instance?.AutoWinDanceGames == true && m_timeLeft <= m_gestureWindowDuration / 2)
            OnGestureInput(Wanted);
        if (m_timeLeft <= 0)
            GoOn(tParams.StateMachine);
        return tParams.CurrentTransform;
    }

    public override MotionState? OnJump() => OnGestureInput(CartesianDir.Up);

    public override MotionState? OnRoll() => OnGestureInput(CartesianDir.Down);

    public override MotionState? OnStrafe(SideDirection direction) => OnGestureInput(direction == SideDirection.Left ? CartesianDir.Left : CartesianDir.Right);

    /// <summary>The first directions, shuffled so that none keeps its place.</summary>
    static CartesianDir[] DrawGestures()
    {
        CartesianDir[] gestures = [.. Enum.GetValues<CartesianDir>().SkipLast(1).Take(Handling.GesturesPerSpring)];
        for (int last = gestures.Length - 1; last > 0; last--)
        {
            int other = Chance.Below(last);
            (gestures[last], gestures[other]) = (gestures[other], gestures[last]);
        }
        return gestures;
    }

    void GoOn(MotionStateMachine machine)
    {
        if (m_stage is Stage.WaitingForCamera or Stage.AfterSuccess)
        {
            OpenNextWindow();
            return;
        }
        m_stage = Stage.Over;
        if (TrackGenerator.Instance.IsGenerated)
            machine.RequestState(new MotionSpringDescentState());
    }

    void OpenNextWindow()
    {
        if (m_completedGestureWindows == m_windowInputsRequired.Length)
        {
            (m_stage, m_timeLeft) = (Stage.Over, 0);
            EventDispatch.GenerateEvent("SpringGestureSuccess");
            return;
        }
        (m_stage, m_timeLeft) = (Stage.InWindow, m_gestureWindowDuration);
        EventDispatch.GenerateEvent("MotionSpringGestureWindowStarted", Wanted);
    }

    MotionState? OnGestureInput(CartesianDir dir)
    {
        if (m_stage != Stage.InWindow)
            return null;
        bool isRight = dir == Wanted;
        (m_stage, m_timeLeft) = (isRight ? Stage.AfterSuccess : Stage.Over, Handling.PostGestureDelay);
        if (isRight)
        {
            m_completedGestureWindows++;
            EventDispatch.GenerateEvent("OnSingleSpringGestureSuccess", dir);
        }
        else
        {
            EventDispatch.GenerateEvent("SpringGestureFailure");
        }
        EventDispatch.GenerateEvent("MotionSpringGestureWindowEnded");
        return null;
    }
}
