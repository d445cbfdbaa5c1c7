using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The shield, which takes one hit.</summary>
public sealed class ShieldMonitor : TimedPickupMonitor<ShieldMonitor>
{
    public bool IsShielded => IsOn;

    protected override PowerUps.Type Kind => PowerUps.Type.Shield;
    protected override bool IsTimerHeld => IsSpringing || SpeedBoost.IsDash;

    public void EndShielding() => End();

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterest("OnKestroStumble", this, EventDispatch.Priority.Low);
    }

    protected override void OnBegun()
    {
        CharacterSkillControl.Api.NotifyOnEnterShield();
        PlayerStats.Count(PowerShieldPicked_Total, PowerShieldPicked_Session, PowerShieldPicked_Run);
        EventDispatch.GenerateEvent("OnShieldPickupActivated");
    }

    protected override void OnEnded()
    {
        CharacterSkillControl.Api.NotifyOnExitShield();
        EventDispatch.GenerateEvent("OnShieldPickupDeactivated");
    }

    protected override void OnSpringChanged() => CharacterSkillControl.Api.NotifyOnPauseStateShield(IsSpringing);

    void Event_OnKestroStumble() => End();
}
