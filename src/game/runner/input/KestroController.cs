namespace Farlane.Game;

/// <summary>Turns swipes, taps and keys into messages to the runner's object, as far as the tutorial permits them.</summary>
public sealed class KestroController : Component
{
    /// <summary>Gets a copy of every message, to show it to a developer.</summary>
    [Authored] public SceneObject? m_labelGestureOutputDebug;

    readonly SimpleGestureMonitor m_simpleGestureMonitor = new();

    Command m_commands;

    // By keys that have come down in a count-down and are still held.
    Command m_awaited;
    bool m_jumpPermitted = true;
    bool m_rollPermitted = true;
    bool m_strafeLeftPermitted = true;
    bool m_strafeRightPermitted = true;
    bool m_autoJumpActive;

    // A gap enemy is on offer: any move strikes it.
    bool m_bSkorrinInputAllowed;

    [Flags]
    enum Command
    {
        None = 0,
        Left = 1,
        Right = 2,
        Roll = 4,
        Jump = 8,
        Tap = 16,
        FakeTap = 32,
    }

    static Vector2 ScreenCentre => new(Screen.Width / 2, Screen.Height / 2);

    public void EnableControls() => Enabled = true;

    public void DisableControls() => Enabled = false;

    public void resetControls() => m_commands = Command.None;

    /// <summary>For each frame of a count-down: a key that comes down meanwhile, and is still held when the run goes on, makes its move then.</summary>
    public void AwaitMoves() => m_awaited = (m_awaited | ReadMoves(Input.IsPressed)) & ReadMoves(Input.IsHeld);

    public void allowJump() => m_jumpPermitted = true;

    public void disallowJump() => m_jumpPermitted = false;

    public void allowRoll() => m_rollPermitted = true;

    public void disallowRoll() => m_rollPermitted = false;

    public void allowStrafeLeft() => m_strafeLeftPermitted = true;

    public void disallowStrafeLeft() => m_strafeLeftPermitted = false;

    public void allowStrafeRight() => m_strafeRightPermitted = true;

    public void disallowStrafeRight() => m_strafeRightPermitted = false;

    public void activateAutoJump() => m_autoJumpActive = true;

    public void deactivateAutoJump() => m_autoJumpActive = false;

    public bool isAutoJumpActive() => m_autoJumpActive;

    public void SendSkorrinInput()
    {
        Send("Tap", ScreenCentre);
        EventDispatch.GenerateEvent("SkorrinInputTriggered");
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("ResetGameState", this);
        EventDispatch.RegisterInterest("StartGameState", this);
        EventDispatch.RegisterInterest("ControlsDialogShown", this);
        EventDispatch.RegisterInterest("ControlsDialogDismissed", this);
        EventDispatch.RegisterInterest("AllowSkorrinInput", this);
    }

    protected override void Step()
    {
        Note(ReadMoves(Input.IsPressed) | ReadTap(), TutorialSystem.ControlType.Keyboard);
        Note(ReadGestures(), DetectClickOrTap.PlayerPressedPlayWithMouse ? TutorialSystem.ControlType.Mouse : TutorialSystem.ControlType.TouchOrUnknown);

        bool hasStrafed = Move();
        if (Has(Command.Tap))
            SendTap(new Vector2(m_simpleGestureMonitor.getTapX(), m_simpleGestureMonitor.getTapY()));
        if (Has(Command.FakeTap))
            SendFakeTap();

        // One move a frame; but of two keys struck together, the jump or roll follows in the next.
        m_commands &= hasStrafed ? Command.Jump | Command.Roll : Command.None;
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    static Command ReadMoves(Func<Key, bool> isGiven) =>
        If(isGiven(Key.Left) || isGiven(Key.A), Command.Left)
        | If(isGiven(Key.Right) || isGiven(Key.D), Command.Right)
        | If(isGiven(Key.Down) || isGiven(Key.S), Command.Roll)
        | If(isGiven(Key.Up) || isGiven(Key.W), Command.Jump);

    static Command ReadTap() => If(Input.IsPressed(Key.Space) || Input.IsPressed(Key.RightControl), Command.FakeTap);

    static Command If(bool isGiven, Command command) => isGiven ? command : Command.None;

    void Event_ResetGameState(GameState.Mode mode)
    {
        m_jumpPermitted = m_rollPermitted = true;
        EnableControls();
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        m_simpleGestureMonitor.reset();
        resetControls();
        // In the air, one wrong gesture may lose a battle.
        if (Kestro.Tracker is { IsSpringJumping: false })
            m_commands |= m_awaited;
        m_awaited = Command.None;
        m_bSkorrinInputAllowed = false;
    }

    void Event_ControlsDialogShown() => DisableControls();

    void Event_ControlsDialogDismissed() => EnableControls();

    void Event_AllowSkorrinInput(bool allowed) => m_bSkorrinInputAllowed = allowed;

    Command ReadGestures()
    {
        m_simpleGestureMonitor.Update();
        return If(m_simpleGestureMonitor.swipeLeftDetected(), Command.Left)
            | If(m_simpleGestureMonitor.swipeRightDetected(), Command.Right)
            | If(m_simpleGestureMonitor.swipeDownDetected(), Command.Roll)
            | If(m_simpleGestureMonitor.swipeUpDetected(), Command.Jump)
            | If(m_simpleGestureMonitor.tapDetected(), Command.Tap);
    }

    void Note(Command commands, TutorialSystem.ControlType source)
    {
        m_commands |= commands;
        if (commands != Command.None)
            TutorialSystem.instance()?.m_ControlType = source;
    }

    bool Has(Command command) => (m_commands & command) != 0;

    /// <summary>True when the move was a lane change.</summary>
    bool Move()
    {
        if (Has(Command.Left))
            return m_strafeLeftPermitted && SendStrafe(SideDirection.Left);
        if (Has(Command.Right))
            return m_strafeRightPermitted && SendStrafe(SideDirection.Right);
        if (Has(Command.Roll))
            SendRoll();
        else if (Has(Command.Jump))
            SendJump();
        return false;
    }

    bool SendStrafe(SideDirection direction)
    {
        Send("Strafe", direction);
        if (m_bSkorrinInputAllowed)
            SendSkorrinInput();
        return true;
    }

    void SendRoll()
    {
        if (!m_rollPermitted)
            return;
        if (m_bSkorrinInputAllowed)
        {
            SendSkorrinInput();
            return;
        }
        Send("Roll");
        Send("Dive");
    }

    void SendJump()
    {
        if (!m_jumpPermitted || CharacterAnimationControl.Instance?.IsCanJump == false)
            return;
        Send("Jump");
        if (m_bSkorrinInputAllowed)
            SendSkorrinInput();
    }

    void SendTap(Vector2 point)
    {
        Send("Tap", point);
        if (m_bSkorrinInputAllowed)
            EventDispatch.GenerateEvent("SkorrinInputTriggered");
    }

    /// <summary>The key that stands for a tap attacks in the air and starts the dash on the ground.</summary>
    void SendFakeTap()
    {
        SendTap(ScreenCentre);
        if (Kestro.Tracker is { Enabled: true, InternalMotionState.HasActiveState: true, IsFlying: false, IsSpringJumping: false })
            EventDispatch.GenerateEvent("OnDashAutoTrigger");
    }

    void Send(string message)
    {
        Object.Send(message);
        m_labelGestureOutputDebug?.Send(message);
    }

    void Send<T>(string message, T argument)
    {
        Object.Send(message, argument);
        m_labelGestureOutputDebug?.Send(message, argument);
    }
}
