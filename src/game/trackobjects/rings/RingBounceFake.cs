namespace Farlane.Game;

/// <summary>A plain throw that knows no floor, for machines without physics to spare.</summary>
public sealed class RingBounceFake : RingBounce
{
    const float Gravity = 15, ForwardSpeed = 32;

    Vector3 m_position, m_velocity;

    public override void ResetBounce(Vector3 source, float currentSpeed, Vector3 forward) => (m_position, m_velocity) = (source, Ejection(7, 10) + forward * ForwardSpeed);

    public override void UpdateBounce()
    {
        m_velocity.Y -= Gravity * Time.Delta;
        m_position += m_velocity * Time.Delta;
    }

    public override Vector3 GetBouncePosition() => m_position;
}
