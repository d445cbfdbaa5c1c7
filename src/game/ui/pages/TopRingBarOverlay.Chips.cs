namespace Farlane.Game;

// Experience flies into the bar, a chip for each point.
public sealed partial class TopRingBarOverlay
{
    const float LongestChipDelay = .3f, ChipRest = .15f;

    /// <summary>How far the chips lie apart at their start, as a share of the window's height.</summary>
    const float ChipScatter = .03f;

    [Authored] SceneObject m_xpParticleTemplate = null!;
    [Authored] ObjectPool m_chipPool = null!;

    /// <summary>Seconds of a flight.</summary>
    [Authored] float m_xpParticleAnimationSpeed = .5f;
    [Authored] Curve m_xpParticleMovementCurve = Curve.Parse("(0,0) (1,1)");

    bool m_waitingForChipAnimation;

    /// <summary>From a place in the window, in pixels.</summary>
    public void AnimateXPChips(int amount, Vector3 sourcePosition)
    {
        if (!IsShowing || amount < 1)
            return;
        m_waitingForChipAnimation = true;
        for (int i = 0; i < amount; i++)
        {
            var scatter = new Vector3(Chance.Between(-1, 1), Chance.Between(-1, 1), 0);
            StartRoutine(FlyChip(sourcePosition + scatter * ChipScatter * Screen.Height));
        }
    }

    IEnumerator FlyChip(Vector3 from)
    {
        yield return Wait.RealSeconds(Chance.Between(0, LongestChipDelay));
        SceneObject chip = m_chipPool.Spawn(m_xpParticleTemplate, from, Quaternion.Identity);
        yield return Wait.RealSeconds(ChipRest);
        for (float flown = 0; flown < m_xpParticleAnimationSpeed; flown += IndependantTimeDelta.Delta)
        {
            chip.Transform.Position = Vector3.Lerp(from, GetXPBarEdge(), m_xpParticleMovementCurve.At(flown / m_xpParticleAnimationSpeed));
            yield return null;
        }
        m_waitingForChipAnimation = false;
        m_chipPool.Despawn(chip);
    }
}
