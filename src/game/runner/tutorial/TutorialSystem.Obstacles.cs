namespace Farlane.Game;

// Before each obstacle time runs down to a standstill, until he makes the move that gets him past it.
public sealed partial class TutorialSystem
{
    [Authored] float m_startSpeedDownDistance = 25;
    [Authored] float m_stopCompletelyDistance = 7;
    [Authored] float m_distanceToEnableControlsOnceObstaclePassed = 5;

    /// <summary>How much time is slowed, from 0 to 1, over the way from where it begins to where it stops.</summary>
    [Authored] Curve m_slowdownAndAccelerateProgression = new(new(0, 0), new(1, 1));

    readonly List<TutorialObstacle> m_obstacles = [];

    TutorialObstacle? m_currentObstacle;
    bool m_waitingForSkorrin;
    bool m_showsTapPrompt;

    /// <summary>The move for which time is running down or standing still.</summary>
    public TutorialObstacle.Move AwaitedMove => NearObstacle() is { } obstacle && IsMoveMissing(obstacle) ? obstacle.Lesson : TutorialObstacle.Move.None;

    /// <summary>The new obstacle; null when the entity joins one at the same distance, or no tutorial runs.</summary>
    public TutorialObstacle? NotifyObstacle(TrackEntity entity, float distance, string templateName, TutorialObstacle? associatedObstacle)
    {
        if (!TrackTutorialActive)
            return null;
        if (m_obstacles.Find(obstacle => obstacle.Distance == distance) is { } row)
        {
            row.Entities.Add(entity);
            return null;
        }
        m_obstacles.Add(new TutorialObstacle(entity, distance, templateName, associatedObstacle));
        return m_obstacles[^1];
    }

    public bool isWaitingForSkorrin() => isTrackTutorialEnabled() && m_waitingForSkorrin;

    /// <summary>How fast time shall go where he stands now; asked after a pause.</summary>
    public float GetCurrentTimescaleForTutorial() => AwaitedMove == TutorialObstacle.Move.None ? 1 : 1 - SlowdownBefore(m_currentObstacle!);

    public void onRewindStart()
    {
        m_waitingForSkorrin = false;
        m_requestType = DialogType.Retry;
        ForgetPassingFrom(Math.Min(getPreviousDialogStartPosition(), m_currentObstacle?.Associated?.Distance ?? float.MaxValue));
        ArmNextObstacle();
    }

    /// <summary>He will pass the last prompt again, if there was one.</summary>
    public void onRewindFinished()
    {
        GameAnalytics.s_playerDeath = false;
        m_dialogToCheck = Math.Max(0, m_dialogToCheck - 1);
    }

    void Event_OnTarget()
    {
        // Only a lesson closes the prompt again.
        if (!TrackTutorialActive)
            return;
        m_showsTapPrompt = true;
        EventDispatch.GenerateEvent("TutorialSkorrinTapBegin");
    }

    // The enemy stays on offer while he flies at it.
    void Event_AllowSkorrinInput(bool allowed) => m_waitingForSkorrin = allowed && Kestro.Tracker?.IsAttacking != true;

    void Event_SkorrinInputTriggered() => m_waitingForSkorrin = false;

    void ForgetObstacles()
    {
        m_obstacles.Clear();
        m_currentObstacle = null;
        m_waitingForSkorrin = m_showsTapPrompt = false;
    }

    void ForgetPassingFrom(float distance)
    {
        foreach (TutorialObstacle obstacle in m_obstacles)
            obstacle.Passed &= obstacle.Distance < distance;
    }

    /// <summary>Its move is locked until its prompt has come.</summary>
    void ArmNextObstacle()
    {
        m_currentObstacle = m_obstacles.Find(static obstacle => !obstacle.Passed);
        TutorialObstacle.Move lesson = m_currentObstacle?.Lesson ?? TutorialObstacle.Move.None;
        if (lesson != TutorialObstacle.Move.None)
            KeepOnFoot();
        if (lesson == TutorialObstacle.Move.Strafe)
            EnableStrafe(left: false, right: false);
    }

    TutorialObstacle? NearObstacle() =>
        TrackTutorialActive && m_cachedDistance > m_currentObstacle?.Distance - m_startSpeedDownDistance ? m_currentObstacle : null;

    void CheckObstaclesToSpeedDown()
    {
        if (NearObstacle() is not { } obstacle || Kestro.Tracker?.getPhysics() is not { } physics)
            return;
        if (IsMoveMissing(obstacle))
        {
            if (obstacle.Lesson != TutorialObstacle.Move.Strafe)
                EnableStrafe(left: false, right: false);
            m_deceleration = SlowdownBefore(obstacle);
            physics.SlowKestro(m_deceleration);
            return;
        }

        LetGoOn(obstacle, physics);
        if (m_cachedDistance <= obstacle.Distance + m_distanceToEnableControlsOnceObstaclePassed)
            return;
        EventDispatch.GenerateEvent("TutorialGestureComplete");
        EnableAllControls(true);
        obstacle.Passed = true;
        ArmNextObstacle();
        if (m_currentObstacle?.Lesson == TutorialObstacle.Move.Strike)
            GameAnalytics.Instance?.TutorialProgressSkorrinJump(m_deceleration);
        else
            physics.PauseJump(false);
    }

    bool IsMoveMissing(TutorialObstacle obstacle) => m_cachedDistance < obstacle.Distance && Kestro.Tracker is { } runner && obstacle.Lesson switch
    {
        TutorialObstacle.Move.Strafe => obstacle.Blocks(runner.getLane()),
        TutorialObstacle.Move.Jump or TutorialObstacle.Move.GapJump => !runner.isJumping(),
        TutorialObstacle.Move.Roll => !runner.IsRolling && !runner.IsAttacking,
        TutorialObstacle.Move.Dash => !SpeedBoost.IsDash,
        TutorialObstacle.Move.Strike => m_waitingForSkorrin,
        _ => false,
    };

    float SlowdownBefore(TutorialObstacle obstacle)
    {
        if (obstacle.Lesson == TutorialObstacle.Move.Strike)
            return 1;
        float progress = Utils.MapValue(obstacle.Distance - m_cachedDistance, m_startSpeedDownDistance, m_stopCompletelyDistance, 0, 1);
        return Math.Min(1, m_slowdownAndAccelerateProgression.At(progress));
    }

    void LetGoOn(TutorialObstacle obstacle, KestroPhysics physics)
    {
        if (obstacle.Lesson == TutorialObstacle.Move.GapJump)
        {
            // He stays at the top of his jump until the enemy has come up.
            physics.AccelerateKestro(1);
            physics.PauseJump(true);
            return;
        }

        physics.AccelerateKestro(1 - m_slowdownAndAccelerateProgression.At(obstacle.Distance - m_cachedDistance) / m_stopCompletelyDistance);
        if (obstacle.Lesson != TutorialObstacle.Move.Strike)
            return;
        physics.PauseJump(false);
        EnableStrafe(left: true, right: true);
        if (m_showsTapPrompt)
            EventDispatch.GenerateEvent("TutorialSkorrinTapEnd");
        m_showsTapPrompt = false;
    }
}
