namespace Farlane.Game;

/// <summary>Plain running: the bottom of the stack, to which every other state returns.</summary>
public sealed class MotionSprintState : MotionRunningState
{
    const float FullSpeedShare = 0.95f;

    bool m_dashing;

    public override void Enter()
    {
        m_dashing = false;
        if (Runner.Surface is { } surface)
            Kestro.AudioControl?.StartSprintAudio(surface);
        EventDispatch.GenerateEvent("EnterMotionSprintState");
    }

    public override void Exit()
    {
        Kestro.AudioControl?.StopSprintAudio();
        EventDispatch.GenerateEvent("ExitMotionSprintState");
    }

    public override void Execute()
    {
        if (SpeedBoost.IsDash == m_dashing && !SpeedBoost.IsHeadstart)
            return;
        m_dashing = SpeedBoost.IsOn;
        if (m_dashing)
            Kestro.AnimationControl?.OnDashBegin();
        else
            Kestro.AnimationControl?.OnDashEnd();
    }

    public override InterruptCode OnInterrupt(MotionStateMachine machine, MotionState newState) => InterruptCode.SuspendMe;

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        Physics.ClearJump();
        LightweightTransform ground = FollowLane(tParams);
        if (HasNoFloor(tParams))
            MeetGap(tParams.StateMachine);
        if (Physics.IdealSpeed > 0)
            Kestro.AudioControl?.HasFootsteps = HasFootsteps(Physics.CurrentSpeed / Physics.IdealSpeed);
        return ground;
    }

    public override MotionState? OnJump() => Runner.TrackerOverGap ? null : base.OnJump();

    public override MotionState? OnStumble() => MotionStumbleState.Create();

    static void MeetGap(MotionStateMachine machine)
    {
        if (Runner.gapRespawnIsPermitted())
            LoseFloor(machine);
        else
            machine.ForceState(new MotionFallState());
    }

    /// <summary>Birds make no steps, and some couriers skim the ground once they are at full speed.</summary>
    static bool HasFootsteps(float shareOfIdealSpeed)
    {
        Characters.Type character = CharacterState.Instance?.ActiveCharacter ?? Characters.Type.NoCharacter;
        bool skims = character is Characters.Type.Brannoc or Characters.Type.Kovrin or Characters.Type.Carsip;
        return !CharacterContentManager.IsBird(character) && !(skims && shareOfIdealSpeed > FullSpeedShare);
    }
}
