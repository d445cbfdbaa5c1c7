namespace Farlane.Game;

// In a dash the camera closes in, widens, and shakes once.
public sealed partial class CameraTypeKestroFollow
{
    /// <summary>Radians a second along each axis; they share no beat, so the shake never looks like a swing.</summary>
    static readonly Vector3 s_shakePace = new(83, 107, 61);

    [Authored] float m_dashTransitionSpeed = 2;
    [Authored] Curve m_dashingBackDistanceOverCurvature = Curve.Flat(3);
    [Authored] float m_dashingBackDistanceSmoothing = .15f;
    [Authored] Vector2 m_dashingUpDistance = new(3);
    [Authored] Curve m_dashingFOV = Curve.Flat(0);
    [Authored] float m_dashingShakeDelay;
    [Authored] Vector3 m_dashingShakeAmount;
    [Authored] float m_dashingShakeTime;

    float m_dashAmount, m_dashTime, m_normalFOV;
    float m_dashingBackDistance = 3, m_dashingBackDistanceVelocity;

    static bool IsRushing => (SpeedBoost.IsDash && !DashMonitor.Instance.isDashNearlyFinished() || SpeedBoost.IsHeadstart) && !Runner.isJumping();

    void BlendDash()
    {
        if (Runner.IsSpringJumping)
        {
            (m_dashAmount, m_dashTime) = (0, 0);
            return;
        }
        bool isRushing = IsRushing;
        m_dashAmount = Math.Clamp(m_dashAmount + Time.Delta * (isRushing ? m_dashTransitionSpeed : -m_dashTransitionSpeed), 0, 1);
        m_dashTime = isRushing ? m_dashTime + Time.Delta : 0;
    }

    void ShowDash()
    {
        Properties.FOV = m_dashTime > 0 ? m_normalFOV + m_dashingFOV.At(m_dashTime) : float.Lerp(Properties.FOV, m_normalFOV, 1 - m_dashAmount);
        float shaken = m_dashTime - m_dashingShakeDelay;
        if (shaken <= 0 || shaken >= m_dashingShakeTime || Time.Delta == 0)
            return;
        Vector3 shake = Vector3.Sin(s_shakePace * shaken) * m_dashingShakeAmount * (1 - shaken / m_dashingShakeTime);
        Transform.Position += Vector3.Transform(shake, Transform.Rotation);
    }
}
