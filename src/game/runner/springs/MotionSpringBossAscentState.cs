namespace Farlane.Game;

/// <summary>Straight up after the boss. Nothing is banked, and no track is asked for yet.</summary>
public sealed class MotionSpringBossAscentState(BossAttack attack) : MotionSpringState
{
    public override void Enter()
    {
        base.Enter();
        Runner.StrafeHelper = null;
        Physics.StartJump(Handling.GetNewSpringJumpCurve(Runner.HeightAboveLowGround));
        Kestro.AudioControl?.PlaySpringSFX();
        EventDispatch.GenerateEvent("OnSpringStart", SpringTV.Type.BossEnd);
        attack.StartBehaviour();
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        LightweightTransform now = tParams.CurrentTransform;
        KeepCloudAround(now.Location);
        float before = Physics.JumpHeight;
        Physics.TargetSpeed = 0;
        Physics.UpdateJump(false);
        if (Physics.JumpHeight < before)
            tParams.StateMachine.RequestState(new MotionSpringBossAttackState());
        return now with { Location = now.Location + Vector3.UnitY * (Physics.JumpHeight - before) };
    }
}
