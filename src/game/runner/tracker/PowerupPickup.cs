/*
 * Counts a collected power-up, settles its kind and grants the effect with its sound. A random one
 * is turned into one of four concrete kinds first, and that kind is written back to the power-up,
 * so that both the grant and the collection notice work with the result.
 */
namespace Farlane.Game;

/// <summary>What the runner gets from a power-up that he has run into.</summary>
static class PowerupPickup
{
    /// <summary>
    /// Kept between draws; each draw overwrites the same four entries, so the table does not grow.
    /// </summary>
    static readonly OrderedDictionary<TrackEntity.Kind, float> s_weights = new(4);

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

    static TrackEntity.Kind DrawKind()
    {
        // Weights are read anew for every draw, so a changed chance counts from the next random
        // pickup on. The indexer replaces an existing entry, where Add would throw on the second
        // draw.
        s_weights[TrackEntity.Kind.MagnetPowerup] = MagnetMonitor.Instance.SpawnChance;
        s_weights[TrackEntity.Kind.ShieldPowerup] = ShieldMonitor.Instance.SpawnChance;
        s_weights[TrackEntity.Kind.X2Powerup] = X2PickupMonitor.Instance.SpawnChance;
        s_weights[TrackEntity.Kind.Ring] = PowerUpsInventory.Instance.RingPickupChance;
        return s_weights.RandomElementByWeight();
    }

    static void Grant(TrackEntity.Kind kind)
    {
        // A kind without a case gives nothing and plays no sound, though it is still counted and
        // notified. Any kind added to the draw needs a case here.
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
