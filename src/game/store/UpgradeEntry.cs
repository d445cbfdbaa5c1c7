namespace Farlane.Game;

/// <summary>Stands in: an entry of the store's catalogue that upgrades one power-up of one courier. Nobody can buy it yet.</summary>
public sealed record UpgradeEntry(PowerUps.Type m_powerUpType, Characters.Type m_character, int m_powerUpSlots, int m_upgradeInitialLevel)
{
    public bool IsAffordable => false;

    public static IEnumerable<UpgradeEntry> ReadAll()
    {
        Table store = Table.Read("store");
        var initialLevels = store["couriers"].Rows.Where(row => row.Has("startsWith")).Select(InitialLevelOf).ToDictionary();
        foreach (TableRecord row in store["upgrades"].Rows)
            for (Characters.Type courier = 0; courier < Characters.Type.NUMCHARACTERS; courier++)
            {
                var kind = row.Get<PowerUps.Type>("powerUpType");
                yield return new UpgradeEntry(kind, courier, row.Get<int>("powerUpSlots"), initialLevels.GetValueOrDefault((kind, courier)));
            }
    }

    static ((PowerUps.Type, Characters.Type), int) InitialLevelOf(TableRecord courier)
    {
        if (courier["startsWith"].Split(' ') is not [var kind, var level])
            throw courier.Error("startsWith takes a power-up and a level");
        return ((kind.As<PowerUps.Type>(), courier.Get<Characters.Type>("character")), level.As<int>());
    }
}
