namespace Farlane.Game;

/// <summary>What the runner gets from a power-up that he has run into.</summary>
static class PowerupPickup
{
    public static void Take(Powerup powerup)
    {
        PlayerStats.IncreaseStat(PlayerStats.StatNames.PowerupsPicked_Total, 1);
        PlayerStats.IncreaseStat(PlayerStats.StatNames.PowerupsPicked_Session, 1);
        PlayerStats.IncreaseStat(PlayerStats.StatNames.PowerupsPicked_Run, 1);
        if (powerup.PowerupType == TrackEntity.Kind.RandomPowerup)
            powerup.PowerupType = DrawKind();
        Grant(powerup.PowerupType);
        powerup.notifyCollection();
    }

    static TrackEntity.Kind DrawKind() => new OrderedDictionary<TrackEntity.Kind, float>
    {
        [TrackEntity.Kind.MagnetPowerup] = MagnetMonitor.Instance?.SpawnChance ?? 0,
        [TrackEntity.Kind.ShieldPowerup] = ShieldMonitor.Instance?.SpawnChance ?? 0,
        [TrackEntity.Kind.X2Powerup] = X2PickupMonitor.Instance?.SpawnChance ?? 0,
        [TrackEntity.Kind.Ring] = PowerUpsInventory.Instance.RingPickupChance,
    }.RandomElementByWeight();

    static void Grant(TrackEntity.Kind kind)
    {
        switch (kind)
        {
            case TrackEntity.Kind.Ring:
                PowerUps.DoRingPowerupAction(PowerUpsInventory.GetRingsForRingsPickup());
                Kestro.AudioControl?.PlayPowerUpRingsPickupSFX();
                break;
            case TrackEntity.Kind.MagnetPowerup:
                MagnetMonitor.Instance?.Activate();
                Kestro.AudioControl?.PlayPowerUpMagnetPickupSFX();
                break;
            case TrackEntity.Kind.ShieldPowerup:
                ShieldMonitor.Instance?.Activate();
                Kestro.AudioControl?.PlayPowerUpShieldPickupSFX();
                break;
            case TrackEntity.Kind.X2Powerup:
                X2PickupMonitor.Instance?.Activate();
                Kestro.AudioControl?.PlayPowerUpX2PickupSFX();
                break;
        }
    }
}
