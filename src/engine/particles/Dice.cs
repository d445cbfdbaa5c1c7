namespace Farlane.Engine;

/// <summary>The chance of one effect. It leaves <see cref="Chance"/> alone, so that what is seen never changes what happens.</summary>
sealed class Dice
{
    uint m_state = 1;

    public void Seed(int seed) => m_state = (uint)seed * 2654435761u | 1;

    /// <summary>In [0, 1).</summary>
    public float Throw()
    {
        m_state ^= m_state << 13;
        m_state ^= m_state >> 17;
        m_state ^= m_state << 5;
        return (m_state >> 8) * (1f / (1 << 24));
    }

    public float Throw(Between between) => float.Lerp(between.Low, between.High, Throw());
}
