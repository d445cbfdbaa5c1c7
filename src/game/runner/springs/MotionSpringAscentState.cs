namespace Farlane.Game;

/// <summary>Straight up. At the apex he asks for the next track, and hangs there until his rings are banked.</summary>
public sealed class MotionSpringAscentState(SpringTV.Type springType, int destination, SpringTV.CreateFlags createFlags) : MotionSpringState
{
    bool m_isAtApex;
    bool m_flaggedFinishedBanking;

    public override void Enter()
    {
        base.Enter();
        Runner.StrafeHelper = null;
        Physics.StartJump(Handling.GetNewSpringJumpCurve(Runner.HeightAboveLowGround));

        // It stops all other sounds, and the banking that the event begins has one of its own.
        Kestro.AudioControl?.PlaySpringSFX();
        EventDispatch.GenerateEvent("OnSpringStart", springType);
        EventDispatch.RegisterInterest("OnBankingFinished", this);
        EventDispatch.GenerateEvent("OnRingBankRequest");
        EventDispatch.GenerateEvent("OnRingsBanking");
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        LightweightTransform now = tParams.CurrentTransform;
        KeepCloudAround(now.Location);
        if (!m_isAtApex)
            return new LightweightTransform(now.Location + Vector3.UnitY * Rise(), now.Orientation);
        if (m_flaggedFinishedBanking)
            tParams.StateMachine.RequestState(new MotionSpringGesturesState());
        return now;
    }

    float Rise()
    {
        float before = Physics.JumpHeight;
        Physics.TargetSpeed = 0;
        Physics.UpdateJump(false);
        m_isAtApex = Physics.JumpHeight < before;
        if (m_isAtApex)
            RequestTrack(springType, destination, createFlags);
        return Physics.JumpHeight - before;
    }

    void Event_OnBankingFinished() => m_flaggedFinishedBanking = true;
}
