namespace Farlane.Game;

/// <summary>Runs on top of a wall for as long as there is one under his feet, and stumbles off its end.</summary>
public sealed class MotionWallRunState : MotionState
{
    const float ProbeAbove = 3;
    const float ProbeBelow = 1;
    const float Clearance = 0.1f;

    bool m_runningOnWall = true;

    public override InterruptCode OnInterrupt(MotionStateMachine machine, MotionState newState) => InterruptCode.SuspendMe;

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        Physics.ClearJump();
        LightweightTransform ground = FollowLane(tParams);
        if (Probe(ground.Location, ground.Up, out Hit wall))
            return new LightweightTransform(wall.Point + ground.Up * Clearance, ground.Orientation);
        if (Probe(ground.Location - ground.Forwards * KestroPhysics.m_collisionDiameter, ground.Up, out _))
            return ground;

        if (!m_runningOnWall)
            EndOnGround(tParams, QueuedMove.Stumble);
        m_runningOnWall = false;
        return ground;
    }

    static bool Probe(Vector3 place, Vector3 up, out Hit hit) =>
        Engine.Physics.Cast(new Ray(place + up * ProbeAbove, -up), ProbeAbove + ProbeBelow, 1u << GameLayers.WallRun, out hit);
}
