namespace Farlane.Game;

/// <summary>Down a gap and into the water. His body falls by itself; the tracker keeps its hands off him.</summary>
public sealed class MotionFallState : MotionDeathState
{
    const float KeptSpeedShare = 0.5f;
    const float DropSpeed = 8;
    const float WallBounce = 0.15f;
    const float WaterHeight = -3;
    const float SunkHeight = -9;
    const float LongestFall = 2.5f;
    const float TimeUnderWater = 1;

    readonly Body m_rigidBody = Runner.Need<Body>();

    float m_deathTimer = LongestFall;
    bool m_hasSplashed;

    public override bool IsFalling() => true;

    public override void Enter()
    {
        base.Enter();
        m_rigidBody.IsKinematic = false;
        m_rigidBody.HasGravity = true;
        m_rigidBody.Velocity = Runner.CurrentVelocity * KeptSpeedShare - Vector3.UnitY * DropSpeed;
        Engine.Physics.IgnoreLayers(GameLayers.Runner, GameLayers.GapCollision, false);

        Kestro.AnimationControl?.StartFallAnim();
        EventDispatch.GenerateEvent("OnKestroFall");
        EventDispatch.GenerateEvent("OnKestroDeath");
        DeathControl.Api.NotifyOnCharacterDeath(true);
    }

    public override void Exit()
    {
        StopBody();
        Engine.Physics.IgnoreLayers(GameLayers.Runner, GameLayers.GapCollision);
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        m_deathTimer -= Time.Delta;
        if (!m_rigidBody.IsKinematic)
            Sink(tParams.CurrentTransform.Location.Y);
        if (m_deathTimer <= 0)
        {
            StopBody();
            DoDeath(Runner.GetTrackSegmentForRevive_Simple() is not null, tParams.StateMachine);
        }
        return tParams.CurrentTransform;
    }

    /// <summary>He glances off a face of the gap instead of falling into the rock.</summary>
    public void OnGapWall(Vector3 point)
    {
        Vector3 towardsWall = (point - Runner.Transform.Position) with { Y = 0 };
        Vector3 velocity = m_rigidBody.Velocity;
        if (Vector3.Dot(towardsWall, velocity) > -KestroPhysics.m_collisionRadius * velocity.Length())
            m_rigidBody.Velocity = (velocity * -WallBounce) with { Y = velocity.Y };
    }

    void Sink(float height)
    {
        if (height < WaterHeight && !m_hasSplashed)
        {
            m_hasSplashed = true;
            Kestro.AnimationControl?.PlayEffectSplosh();
            EventDispatch.GenerateEvent("OnSplosh");
        }
        if (height >= SunkHeight)
            return;
        StopBody();
        m_deathTimer = TimeUnderWater;
    }

    void StopBody()
    {
        m_rigidBody.Velocity = Vector3.Zero;
        m_rigidBody.IsKinematic = true;
        m_rigidBody.HasGravity = false;
    }
}
