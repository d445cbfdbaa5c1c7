using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The magnet. Its time stands still while the drone that carries it is put away.</summary>
public sealed class MagnetMonitor : TimedPickupMonitor<MagnetMonitor>
{
    /// <summary>He draws rings and star rings to him: with the magnet, in a dash and in a super head start.</summary>
    public static bool IsRunnerMagnetic
        => Instance?.IsMagnetised == true
            || SpeedBoost.IsDash
            || SpeedBoost.IsHeadstart && HeadstartMonitor.Instance.isSuperHeadstart();

    public bool IsMagnetised => IsOn;

    protected override PowerUps.Type Kind => PowerUps.Type.Magnet;
    protected override bool IsTimerHeld => IsSpringing || SpeedBoost.IsOn;

    public void EndMagnet() => End();

    protected override void Start()
    {
        base.Start();

        // Before the shield hears of the stumble that it takes.
        EventDispatch.RegisterInterest("OnKestroStumble", this, EventDispatch.Priority.High);
    }

    protected override void OnBegun()
    {
        CharacterSkillControl.Api.NotifyOnEnterMagnet();
        PlayerStats.Count(PowerMagnetsPicked_Total, PowerMagnetsPicked_Session, PowerMagnetsPicked_Run);
        EventDispatch.GenerateEvent("OnMagnetPickupActivated");
    }

    protected override void OnEnded()
    {
        CharacterSkillControl.Api.NotifyOnExitMagnet();
        EventDispatch.GenerateEvent("OnMagnetPickupDeactivated");
    }

    protected override void OnSpringChanged() => CharacterSkillControl.Api.NotifyOnPauseStateMagnet(IsSpringing);

    void Event_OnKestroStumble()
    {
        if (!ShieldMonitor.Instance.IsShielded)
            End();
    }
}
