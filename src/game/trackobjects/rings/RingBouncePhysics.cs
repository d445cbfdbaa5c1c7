namespace Farlane.Game;

/// <summary>A lost ring that hops along the road ahead of the runner, a little lower each time.</summary>
public sealed class RingBouncePhysics : RingBounce
{
    const float ExtraGravity = 50, ShareOfRunnersSpeed = 1.2f, FirstHop = 8, HopLoss = .3f;

    readonly Body m_rigidBody;
    float m_currentUpwardImpulse;

    public RingBouncePhysics(SceneObject ring)
    {
        m_rigidBody = ring.Need<Body>();
        ring.Need<CollisionCallback>().CollisionEnter = Hop;
    }

    public override void ResetBounce(Vector3 source, float currentSpeed, Vector3 forward)
    {
        m_rigidBody.Transform.Position = source;
        m_rigidBody.Object.Active = true;
        m_rigidBody.Velocity = Ejection(5, 8) + forward * (currentSpeed * ShareOfRunnersSpeed);
        m_currentUpwardImpulse = FirstHop;
    }

    public override void UpdateBounce() => m_rigidBody.Velocity -= Vector3.UnitY * (ExtraGravity * Time.Delta);

    public override Vector3 GetBouncePosition() => m_rigidBody.Transform.Position;

    public override void Stop() => m_rigidBody.Object.Active = false;

    void Hop(Contact floor)
    {
        m_currentUpwardImpulse = Math.Max(0, m_currentUpwardImpulse - HopLoss);
        m_rigidBody.Push(Vector3.UnitY * m_currentUpwardImpulse);
    }
}
