namespace Farlane.Game;

/// <summary>For every kind of power-up and every courier: how many the player holds, and how far it is upgraded.</summary>
public sealed partial class PowerUpsInventory : MonoSingleton<PowerUpsInventory>
{
    static readonly Record[][] s_powerUpRecords = [.. PowerUps.Stocked.Select(_ => new Record[Characters.NumCharacters])];
    static readonly OrderedDictionary<int, float> s_ringDropChanceWeightings = [];

    PowerUps.Type[] m_FTUEBoosters = [];
    int m_boosterFTUECount;

    /// <summary>The weight of rings among the things that a pick-up of chance may hold.</summary>
    [Authored] public int RingPickupChance { get; private set; } = 30;

    static IEnumerable<Characters.Type> Couriers => Enumerable.Range(0, Characters.NumCharacters).Select(index => (Characters.Type)index);

    public static int GetPowerUpCount(PowerUps.Type powerUp, Characters.Type character) => RecordOf(powerUp, character).m_count;

    /// <summary>-1 where the store has no such upgrade.</summary>
    public static int GetPowerUpLevel(PowerUps.Type powerUp, Characters.Type character)
        => Math.Min(RecordOf(powerUp, character).m_upgrades, PowerUps.UpgradeSlots(powerUp, character) - 1);

    public static bool IsAtTopLevel(PowerUps.Type powerUp, Characters.Type character)
        => RecordOf(powerUp, character).m_upgrades >= PowerUps.UpgradeSlots(powerUp, character) - 1;

    public static void ModifyPowerUpStock(PowerUps.Type powerUp, Characters.Type character, int modifyValue, bool replaceInsteadOfAdding)
    {
        if (powerUp == PowerUps.Type.Zestule || !PowerUps.CanPowerUpBeCollected(powerUp))
            return;
        Span<Record> records = RecordsOf(powerUp);
        foreach (ref Record record in PowerUps.IsPowerUpForAllCharacters(powerUp) ? records : records.Slice((int)character, 1))
            record.m_count = AsCount(modifyValue + (replaceInsteadOfAdding ? 0L : record.m_count));
        EventDispatch.GenerateEvent("PowerUpCountChanged", powerUp);
    }

    public static void ModifyPowerUpLevel(PowerUps.Type powerUp, Characters.Type character, uint increase)
    {
        if (!PowerUps.Upgradable.Contains(powerUp) || IsAtTopLevel(powerUp, character))
            return;
        ref int level = ref RecordOf(powerUp, character).m_upgrades;
        level = (int)Math.Min(level + increase, PowerUps.UpgradeSlots(powerUp, character) - 1);
        int experience = GetPowerUpXPRewardForLevel(level - 1);
        XpSystem.AwardXp(experience, skipLevelUpSequence: false);
        EventDispatch.GenerateEvent("PowerUpLeveledUp", powerUp);
        GameAnalytics.Instance.CharacterUpgraded($"{powerUp}", $"{character}", $"{level}", $"{experience}");
    }

    public static int GetPowerUpXPRewardForLevel(int level) => XpSystem.GetXPRewardForUpgrade(level);

    public static int GetHighestLevelHintablePowerUp() => PowerUps.Hintable.Max(kind => RecordsOf(kind).Max(record => record.m_upgrades));

    public static List<PowerUps.Type> GetLowestLevelHintablePowerUps(ref int min)
    {
        int lowest = min = PowerUps.Hintable.Min(LowestLevelOf);
        return [.. PowerUps.Hintable.Where(kind => LowestLevelOf(kind) == lowest)];
    }

    public static bool AllHintablePowerupsUpgraded() => PowerUps.Hintable.All(kind => Couriers.All(courier => IsAtTopLevel(kind, courier)));

    public static int TotalNumberOfPowerUpsLeftToUpgrade()
        => Couriers.Where(CharacterState.CharacterUnlocked).Sum(courier => PowerUps.Upgradable.Count(kind => !IsAtTopLevel(kind, courier)));

    public static int GetRingsForRingsPickup() => s_ringDropChanceWeightings.RandomElementByWeight();

    public static void Reset()
    {
        Array.ForEach(s_powerUpRecords, Array.Clear);
        Instance.EnsureFTUEBoostersExist(requiredForFTUE: true);
    }

    /// <summary>Nobody comes to the first run without boosters to try.</summary>
    public void EnsureFTUEBoostersExist(bool requiredForFTUE)
    {
        if (!requiredForFTUE && PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) != 0)
            return;
        foreach (PowerUps.Type booster in m_FTUEBoosters)
            foreach (ref Record record in RecordsOf(booster).AsSpan())
                record.m_count = Math.Max(record.m_count, m_boosterFTUECount);
    }

    protected override void Start()
    {
        Table boosters = Table.Read("boosters");
        m_FTUEBoosters = boosters["first run"].GetList<PowerUps.Type>("FTUEBoosters");
        m_boosterFTUECount = boosters["first run"].Get<int>("boosterFTUECount");
        foreach (TableRecord row in boosters["ring pick-up"].Rows)
            s_ringDropChanceWeightings[row.Get<int>("rings")] = row.Get<uint>("chance");

        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.CharacterState);
    }

    static Record[] RecordsOf(PowerUps.Type kind) => s_powerUpRecords[(int)kind];

    static ref Record RecordOf(PowerUps.Type kind, Characters.Type courier) => ref RecordsOf(kind)[(int)courier];

    static int LowestLevelOf(PowerUps.Type kind) => RecordsOf(kind).Min(record => record.m_upgrades);

    static int AsCount(long number) => (int)Math.Clamp(number, 0, int.MaxValue);

    struct Record(int count, int upgrades)
    {
        public int m_count = count, m_upgrades = upgrades;
    }
}
