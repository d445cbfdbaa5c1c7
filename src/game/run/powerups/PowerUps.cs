namespace Farlane.Game;

/// <summary>The kinds of power-ups and boosters, and what each may do.</summary>
public static class PowerUps
{
    /// <summary>Those that the inventory keeps: all but the power pill.</summary>
    public const int NumberOfPowerUps = (int)Type.Zestule;
    public const int DefaultUpgradeSlots = 13;

    static Dictionary<(Type, Characters.Type), StoreContent.StoreEntry>? s_upgrades;

    /// <summary>The names are keys of the save.</summary>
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

    public static IEnumerable<Type> Stocked => Enum.GetValues<Type>().Take(NumberOfPowerUps);
    public static IEnumerable<Type> Upgradable => Stocked.Where(CanPowerUpBeUpgraded);
    public static IEnumerable<Type> Hintable => Stocked.Where(CanPowerUpBeHinted);

    /// <summary>Those for which the store sells upgrades.</summary>
    public static int NumberOfUpgradables => Hintable.Count();

    static Dictionary<(Type, Characters.Type), StoreContent.StoreEntry> Upgrades
        => s_upgrades ??= StoreContent.StockList
            .Where(entry => entry is { m_type: StoreContent.EntryType.Upgrade, m_upgradeToMax: false })
            .ToDictionary(entry => (entry.m_powerUpType, entry.m_character));

    /// <summary>The store's entry; null where it has none.</summary>
    public static StoreContent.StoreEntry? UpgradeOf(Type powerup, Characters.Type character) => Upgrades.GetValueOrDefault((powerup, character));

    public static IEnumerable<StoreContent.StoreEntry> UpgradesOf(Characters.Type character)
        => Upgradable.Select(kind => UpgradeOf(kind, character)).OfType<StoreContent.StoreEntry>();

    public static bool CanPowerUpBeCollected(Type powerUp) => powerUp is not (Type.RollBoost or Type.IncreasedAttackRange or Type.DashLength);

    public static bool CanPowerUpBeHinted(Type powerUp)
        => powerUp is Type.Magnet or Type.HeadStart or Type.DashLength or Type.X2Multiplier or Type.Shield or Type.Zestule;

    public static bool CanPowerUpBeUpgraded(Type powerUp) => CanPowerUpBeHinted(powerUp) || powerUp is Type.RollBoost or Type.IncreasedAttackRange;

    public static bool IsPowerUpForAllCharacters(Type powerUp) => powerUp == Type.HeadStart || !CanPowerUpBeUpgraded(powerUp);

    /// <summary>One more than the top level; 0 where the store has no such upgrade.</summary>
    public static int UpgradeSlots(Type powerup, Characters.Type character) => UpgradeOf(powerup, character)?.m_powerUpSlots ?? 0;

    /// <summary>The level with which the courier comes.</summary>
    public static int MinimumUpgradeValue(Type powerup, Characters.Type character)
        => UpgradeOf(powerup, character)?.m_upgradeInitialLevel ?? 0;

    public static int MaxNumberOfUpgradeLevels() => Upgrades.Values.Max(entry => entry.m_powerUpSlots);

    /// <summary>How many of the courier's upgrades the player could buy now.</summary>
    public static int AvailableUpgradesForCharacter(Characters.Type character)
        => UpgradesOf(character).Count(entry => StoreUtils.IsAffordable(entry, character));

    public static void DoRingPowerupAction(int ringCount) => RingPickupMonitor.instance()?.PickupRings(ringCount, isFromPickup: true);
}
