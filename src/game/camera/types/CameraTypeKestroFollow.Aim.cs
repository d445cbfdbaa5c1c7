namespace Farlane.Game;

// While an enemy over a gap is marked, the camera steps aside: from straight behind, the runner would hide what he is to strike.
public sealed partial class CameraTypeKestroFollow
{
    // For an upright and for a wide window.
    [Authored] Vector2 m_aimingAside;
    [Authored] Vector2 m_aimingRise;
    [Authored] Vector2 m_aimingApproach;

    [Authored] float m_aimingSmoothing = .1f;

    float m_aimProportion, m_aimVelocity;

    static bool IsAiming => Runner.isJumping() && TargetManager.instance()?.getClosestTarget(Vector2.Zero) is not null;

    void EaseAim() => m_aimProportion = Maths.SmoothDamp(m_aimProportion, IsAiming ? 1 : 0, ref m_aimVelocity, m_aimingSmoothing);

    Vector3 StepAside(in LightweightTransform runner)
    {
        float right = WindowShape.Pick(m_aimingAside), up = WindowShape.Pick(m_aimingRise), forwards = WindowShape.Pick(m_aimingApproach);
        return (runner.Right * right + runner.Up * up + runner.Forwards * forwards) * m_aimProportion;
    }
}
