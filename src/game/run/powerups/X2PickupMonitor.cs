using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The double score. It pays on springs and in the vehicle too, so nothing holds its time.</summary>
public sealed class X2PickupMonitor : TimedPickupMonitor<X2PickupMonitor>
{
    protected override PowerUps.Type Kind => PowerUps.Type.X2Multiplier;

    public void Deactivate() => End();

    protected override void OnBegun()
    {
        PlayerStats.Count(PowerX2Picked_Total, PowerX2Picked_Session, PowerX2Picked_Run);
        EventDispatch.GenerateEvent("OnX2PickupActivated");
    }

    protected override void OnEnded() => EventDispatch.GenerateEvent("OnX2PickupDeactivated");
}
