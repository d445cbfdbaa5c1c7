namespace Farlane.Game;

/// <summary>Counts rings from the road and from capsules until the storage takes them over.</summary>
public sealed class RingPickupMonitor : Component
{
    static RingPickupMonitor? m_instance;

    int m_pickupCount;

    public static RingPickupMonitor? instance() => m_instance;

    public int GetPickupCount() => m_pickupCount;

    public void ResetPickupCount() => m_pickupCount = 0;

    public void PickupRings(int rings, bool isFromPickup)
    {
        m_pickupCount += rings;
        if (rings != 0 && isFromPickup)
            EventDispatch.GenerateEvent("OnRingPickupActivated", rings);
    }

    protected override void Start()
    {
        m_instance = this;
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
    }

    void Event_OnNewGameStarted() => ResetPickupCount();
}
