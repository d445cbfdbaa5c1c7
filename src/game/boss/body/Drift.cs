namespace Farlane.Game;

/// <summary>The slow sway of something that hovers.</summary>
struct Drift
{
    Vector3 m_angles;

    /// <summary>0 to 1.</summary>
    public float Strength { get; set; }

    /// <summary>Goes on by a frame and answers the offset.</summary>
    /// <param name="fadeRate">Strength gained or lost in a second.</param>
    /// <param name="speed">Radians a second on each axis.</param>
    public Vector3 Advance(bool isWanted, float fadeRate, Vector3 speed, Vector3 amplitude)
    {
        Strength = Math.Clamp(Strength + Time.Delta * (isWanted ? fadeRate : -fadeRate), 0, 1);
        m_angles += speed * Time.Delta;
        return Strength * amplitude * Vector3.Cos(m_angles);
    }
}
