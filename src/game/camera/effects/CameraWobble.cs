namespace Farlane.Game;

/// <summary>Shakes the lens inside the main camera; the shake dies away by itself.</summary>
public sealed class CameraWobble : MonoSingleton<CameraWobble>
{
    const float Still = .00001f;

    /// <summary>Swings a second, across and up.</summary>
    [Authored] Vector2 m_wobbleFrequency;
    [Authored] Vector2 m_wobbleAmplitude;
    [Authored] float m_smoothTime = 1;

    Vector2 m_frequency, m_amplitude;
    float m_timer, m_intensity, m_velocity;

    public static void WobbleCamera(float intensity) => Instance?.Wobble(intensity);

    public static void WobbleCamera(float intensity, Vector2 frequency, Vector2 amplitude) => Instance?.Wobble(intensity, frequency, amplitude);

    public void Wobble(float intensity) => Wobble(intensity, m_wobbleFrequency, m_wobbleAmplitude);

    public void Wobble(float intensity, Vector2 frequency, Vector2 amplitude)
    {
        Enabled = true;
        (m_intensity, m_timer, m_frequency, m_amplitude) = (intensity, 0, frequency, amplitude);
    }

    public void StopWobble()
    {
        Enabled = false;
        Transform.LocalPosition = Vector3.Zero;
    }

    protected override void LateStep()
    {
        m_timer += Time.Delta;
        m_intensity = Maths.SmoothDamp(m_intensity, 0, ref m_velocity, m_smoothTime);
        if (m_intensity < Still)
            StopWobble();
        else
            Transform.LocalPosition = new Vector3(Vector2.Sin(m_frequency * (m_timer * MathF.Tau)) * m_amplitude * m_intensity, 0);
    }
}
