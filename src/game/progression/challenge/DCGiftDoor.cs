namespace Farlane.Game;

/// <summary>The lid over a secret prize, which lifts now and then.</summary>
public sealed class DCGiftDoor : Component
{
    [Authored] Vector3 m_defaultScale;

    // All in seconds.
    [Authored] float m_openCloseSpeed = 1;
    [Authored] float m_minimumTimeToOpen = 1;
    [Authored] float m_maximumTimeToOpen = 5;
    [Authored] float m_minimumTimeOpen = 1;
    [Authored] float m_maximumTimeOpen = 3;
    [Authored] float m_initialTimeOffset;

    protected override void OnEnabled() => StartRoutine(OpenAndClose());

    protected override void OnDisabled()
    {
        StopRoutines();
        Transform.LocalScale = m_defaultScale;
    }

    static float EaseOutExpo(float value) => 1 - MathF.Pow(2, -10 * value);

    IEnumerator OpenAndClose()
    {
        for (float offset = m_initialTimeOffset; ; offset = 0)
        {
            yield return Wait.RealSeconds(Chance.Between(m_minimumTimeToOpen, m_maximumTimeToOpen) - offset);
            yield return RealTime.Animate(m_openCloseSpeed, t => Cover(1 - t));
            yield return Wait.RealSeconds(Chance.Between(m_minimumTimeOpen, m_maximumTimeOpen));
            yield return RealTime.Animate(m_openCloseSpeed, Cover);
        }
    }

    void Cover(float share) => Transform.LocalScale = m_defaultScale with { Y = m_defaultScale.Y * EaseOutExpo(share) };
}
