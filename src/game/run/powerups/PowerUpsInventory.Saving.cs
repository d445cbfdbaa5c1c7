namespace Farlane.Game;

// Each kind is one property: count and level of the first courier, of the second, and so on, with commas between.
public sealed partial class PowerUpsInventory
{
    // Each says that the save has been through one change of its form.
    internal const string addPowerupsFromAllCharactersFlag = "AddPowerupsFromAllCharactersFlag";
    internal const string averageDashPowerupsFlag = "AverageDashPowerupsFlag";
    internal const string powerupsXPAwardedFlag = "PowerupsXPAwardedFlag";

    const string FormerDashUpgrade = "DashIncrease";
    const double FormerTopLevel = 6;

    public static string GetSaveProperty(PowerUps.Type powerup)
        => string.Join(',', RecordsOf(powerup).Select(record => $"{record.m_count},{record.m_upgrades}"));

    /// <summary>After a reset: the next load must not add up the shared stocks again.</summary>
    public static void SetFlags() => PropertyStore.Store(addPowerupsFromAllCharactersFlag, true);

    void Event_OnGameDataSaveRequest()
    {
        foreach (PowerUps.Type kind in PowerUps.Stocked)
            PropertyStore.Store($"{kind}", GetSaveProperty(kind));
    }

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        foreach (PowerUps.Type kind in PowerUps.Stocked)
            s_powerUpRecords[(int)kind] = Parse(activeProperties.GetString($"{kind}"), CharacterState.CharacterUnlocked);

        ShareStocks(addUp: IsDue(addPowerupsFromAllCharactersFlag));
        if (IsDue(averageDashPowerupsFlag) && activeProperties.GetString(FormerDashUpgrade) is { Length: > 0 } former)
            ConvertDashUpgrade(Parse(former, _ => true));
        if (IsDue(powerupsXPAwardedFlag))
            StretchLevels();
        ClampLevels();
        StoreContent.OneShot_Restock();
        EnsureFTUEBoostersExist(requiredForFTUE: false);
    }

    /// <summary>True once in the life of a save.</summary>
    static bool IsDue(string flag)
    {
        bool isDone = PropertyStore.ActiveProperties.GetBool(flag);
        PropertyStore.Store(flag, true);
        return !isDone;
    }

    /// <summary>The text itself tells how many couriers it knows. The oldest saves hold a single pair for all.</summary>
    static Record[] Parse(string? text, Func<Characters.Type, bool> sharesSinglePair)
    {
        Record[] saved =
        [
            .. (text ?? "").Split(',')
                .Select(number => int.TryParse(number, out int value) ? AsCount(value) : 0)
                .Chunk(2)
                .Select(pair => new Record(pair[0], pair.ElementAtOrDefault(1))),
        ];
        if (saved is [Record single])
            return [.. Couriers.Select(courier => sharesSinglePair(courier) ? single : default)];
        return [.. Couriers.Select(courier => saved.ElementAtOrDefault((int)courier))];
    }

    /// <summary>Once every courier had a stock of their own; since then only those who joined later lack theirs.</summary>
    static void ShareStocks(bool addUp)
    {
        foreach (Record[] records in PowerUps.Stocked.Where(PowerUps.IsPowerUpForAllCharacters).Select(RecordsOf))
        {
            int shared = addUp ? AsCount(records.Sum(record => (long)record.m_count)) : records.Max(record => record.m_count);
            foreach (ref Record record in records.AsSpan())
                record.m_count = shared;
        }
    }

    /// <summary>Two upgrades of the dash became one, and the double score took the free place.</summary>
    static void ConvertDashUpgrade(Record[] former)
    {
        foreach (Characters.Type courier in Couriers)
        {
            int formerLevel = former[(int)courier].m_upgrades;
            ref int length = ref RecordOf(PowerUps.Type.DashLength, courier).m_upgrades;
            length = (formerLevel + length) / 2;
            RecordOf(PowerUps.Type.X2Multiplier, courier).m_upgrades = formerLevel;
        }
    }

    /// <summary>Upgrades had fewer levels and gave no experience.</summary>
    static void StretchLevels()
    {
        int experience = 0;
        foreach (PowerUps.Type kind in PowerUps.Upgradable)
            foreach (Characters.Type courier in Couriers)
            {
                double share = Math.Clamp(GetPowerUpLevel(kind, courier) / FormerTopLevel, 0, 1);
                int stretched = (int)Math.Round(share * PowerUps.UpgradeSlots(kind, courier));
                RecordOf(kind, courier).m_upgrades = stretched;
                for (int level = PowerUps.MinimumUpgradeValue(kind, courier); level < stretched; level++)
                    experience += GetPowerUpXPRewardForLevel(level);
            }
        if (experience > 0)
            XpSystem.AwardXp(experience, skipLevelUpSequence: true);
    }

    static void ClampLevels()
    {
        foreach (PowerUps.Type kind in PowerUps.Upgradable)
            foreach (Characters.Type courier in Couriers)
            {
                ref int level = ref RecordOf(kind, courier).m_upgrades;
                level = Math.Clamp(level, PowerUps.MinimumUpgradeValue(kind, courier), PowerUps.UpgradeSlots(kind, courier));
            }
    }
}
