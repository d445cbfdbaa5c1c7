namespace Farlane.Game;

/// <summary>Stands in: the kinds of power-ups and boosters.</summary>
public static class PowerUps
{
    public enum Type
    {
        Respawn,
        Magnet,
        HeadStart,
        RollBoost,
        IncreasedAttackRange,
        DashLength,
        X2Multiplier,
        DoubleRing,
        SuperHeadStart,
        Shield,
        FreeRevive,
        Booster_SpringBonus,
        Booster_EnemyComboBonus,
        Booster_RingStreakBonus,
        Booster_ScoreMultiplier,
        Booster_GoldenEnemy,
        Zestule,
    }

    public static void DoRingPowerupAction(int ringCount) => RingPickupMonitor.instance()?.PickupRings(ringCount, isFromPickup: true);

    public static int AvailableUpgradesForCharacter(Characters.Type character) => 0;
}
