namespace Farlane.Game;

/// <summary>
/// One share of how an hour looks: its light, its sky or its water. The one that is awake is what the world shows, and is blended
/// to those in the templates below world/light. Colours are picked colours.
/// </summary>
public abstract class LookOfHour<T> : Component where T : LookOfHour<T>
{
    [Authored] Curve m_blendCurve = Curve.Parse("(0,0,0,0) (1,1,0,0)");

    float m_blendCounter, m_blendSeconds;
    float m_blended = 1;

    /// <summary>What it is blended to; null before the first blend.</summary>
    public T? Target { get; private set; }

    /// <summary>Goes on from what is shown now. With no time it is there at once.</summary>
    public void BlendTo(T target, float seconds)
    {
        Target = target;
        m_blendSeconds = seconds;
        m_blendCounter = m_blended = 0;
        if (seconds <= 0)
            MoveTo(1);
    }

    /// <summary>Goes a share of the way to another look.</summary>
    protected abstract void Approach(T other, float share);

    protected override void Step()
    {
        if (m_blended >= 1)
            return;
        m_blendCounter += Time.Delta;
        MoveTo(m_blendCounter < m_blendSeconds ? m_blendCurve.At(m_blendCounter / m_blendSeconds) : 1);
    }

    /// <summary>Hands a colour to all shaders, as light.</summary>
    protected static void Shine(string name, Colour picked, float beside = 0)
        => Material.Everywhere.Set(name, (Vector4)(picked * picked) with { W = beside });

    void MoveTo(float blended)
    {
        Approach(Target!, (blended - m_blended) / (1 - m_blended));
        m_blended = blended;
    }
}
