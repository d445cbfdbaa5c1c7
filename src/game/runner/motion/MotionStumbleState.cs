namespace Farlane.Game;

/// <summary>A short stagger after a small hit. He keeps his speed and can still act.</summary>
public sealed class MotionStumbleState : MotionRunningState
{
    float m_stumbleDuration;

    public static MotionStumbleState Create() => Pool.Take<MotionStumbleState>();

    public override void Reset() => m_stumbleDuration = Handling.StumbleDuration;

    public override void Enter()
    {
        Kestro.AnimationControl?.StartStumbleAnim();
        Kestro.AudioControl?.StartStumbleAnim();
        EventDispatch.GenerateEvent("OnKestroStumble");
    }

    public override void Exit() => Kestro.AnimationControl?.StopStumbleAnim();

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        m_stumbleDuration -= Time.Delta;
        Physics.ClearJump();
        Physics.SkipAcceleration();
        LightweightTransform ground = FollowLane(tParams);
        if (m_stumbleDuration <= 0 || HasNoFloor(tParams))
            EndOnGround(tParams);
        return ground;
    }
}
