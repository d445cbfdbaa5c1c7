namespace Farlane.Game;

/// <summary>The held rings on their way from the runner into the bank.</summary>
public sealed class HudContent_FlyingRings : HudContent_TrajectoryParticles
{
    const float WidestBulge = 1 / 8f;

    protected override void Wake()
    {
        base.Wake();
        // Before the storage, which empties his hands on the same event.
        EventDispatch.RegisterInterest("OnRingBankRequest", this, EventDispatch.Priority.Highest);
    }

    protected override void CheckItemsToRelease()
    {
    }

    protected override float BuildTrajectory() => Chance.Between(-WidestBulge, WidestBulge);

    void Event_OnRingBankRequest() => m_itemsToRelease = Math.Min(m_poolSize, RingStorage.HeldRings);
}
