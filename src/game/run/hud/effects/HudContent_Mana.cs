namespace Farlane.Game;

/// <summary>A spark from each collected ring to the dash meter.</summary>
public sealed class HudContent_Mana : HudContent_TrajectoryParticles
{
    int m_previousItemCount;

    protected override void CheckItemsToRelease()
    {
        int gained = RingStorage.HeldRings - m_previousItemCount;
        m_previousItemCount = RingStorage.HeldRings;
        if (gained > 0 && !SpeedBoost.IsOn)
            m_itemsToRelease = Math.Min(m_poolSize, gained);
    }

    protected override float BuildTrajectory() => 0;

    protected override void ResetPools()
    {
        base.ResetPools();
        m_previousItemCount = RingStorage.HeldRings;
    }
}
