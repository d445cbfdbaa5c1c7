namespace Farlane.Game;

/// <summary>Bonuses for one run: those picked before it, those taken into it, and what each of them pays.</summary>
public sealed class Boosters : MonoSingleton<Boosters>
{
    public const int NumberOfBoosters = 5, BoostersSlots = 3;

    /// <summary>An empty slot; a filled one holds a <see cref="PowerUps.Type"/>.</summary>
    public const int None = -1;

    const PowerUps.Type FirstBooster = PowerUps.Type.Booster_SpringBonus;
    const int GoldenEnemyArraySize = 100;

    static readonly int[] s_activeBoosters = [None, None, None], s_selectedBoosters = [None, None, None];

    readonly bool[] m_goldenEnemies = new bool[GoldenEnemyArraySize];
    readonly int[] m_boosterMultiplier = [1, 1, 1, 1, 1];

    uint m_springBonusScore, m_ringStreakBonusScore;
    float m_enemyComboScoreMultiplier, m_ScoreMultiplier, m_goldenEnemyScoreMultipler;
    int m_goldenEnemyPercentage, m_goldenEnemyCounter;

    public static int[] GetActiveBoosters => s_activeBoosters;
    public static int[] GetSelectedBoosters => s_selectedBoosters;

    public static uint SpringBonusScore => Instance.m_springBonusScore * (uint)GetBoosterMultiplier(PowerUps.Type.Booster_SpringBonus);
    public static uint RingStreakBonusScore => Instance.m_ringStreakBonusScore * (uint)GetBoosterMultiplier(PowerUps.Type.Booster_RingStreakBonus);
    public static float EnemyComboScoreMultiplier => Instance.m_enemyComboScoreMultiplier * GetBoosterMultiplier(PowerUps.Type.Booster_EnemyComboBonus);
    public static float ScoreMultiplier => Instance.m_ScoreMultiplier * GetBoosterMultiplier(PowerUps.Type.Booster_ScoreMultiplier);
    public static float GoldenEnemyScoreMultipler => Instance.m_goldenEnemyScoreMultipler * GetBoosterMultiplier(PowerUps.Type.Booster_GoldenEnemy);

    /// <summary>Each question takes one step of the pattern, while the booster is active.</summary>
    public static bool IsNextEnemyGolden
        => IsBoosterActive(PowerUps.Type.Booster_GoldenEnemy) && Instance.m_goldenEnemies[++Instance.m_goldenEnemyCounter % GoldenEnemyArraySize];

    /// <summary>The server's factor, for days on which a booster pays more.</summary>
    public static int GetBoosterMultiplier(PowerUps.Type booster) => Instance.m_boosterMultiplier[BoosterIndex(booster)];

    public static int BoosterIndex(PowerUps.Type booster) => booster - FirstBooster;

    public static int GetNumberOfActiveBoosters() => BoostersSlots - s_activeBoosters.AsSpan().Count(None);

    public static int GetNumberOfSelectedBoosters() => BoostersSlots - s_selectedBoosters.AsSpan().Count(None);

    public static bool IsBoosterActive(PowerUps.Type booster) => Array.IndexOf(s_activeBoosters, (int)booster) >= 0;

    public static bool IsBoosterSelected(PowerUps.Type booster) => IsBoosterSelectedSlot(booster) != None;

    public static int IsBoosterSelectedSlot(PowerUps.Type booster) => Array.IndexOf(s_selectedBoosters, (int)booster);

    public static int GetEmptySlot() => Array.IndexOf(s_activeBoosters, None);

    public static void SetSelectedBoosterSlot(int slot, PowerUps.Type booster) => Put(s_selectedBoosters, slot, (int)booster);

    public static void ClearSelectedBoosterSlot(int slot) => Put(s_selectedBoosters, slot, None);

    public static void ClearActiveBooster(int slot) => Put(s_activeBoosters, slot, None);

    public static void ClearActiveBoosters() => Array.Fill(s_activeBoosters, None);

    /// <summary>Takes one from the stock into the run and answers its slot, or <see cref="None"/>.</summary>
    public static int TryActivateBooster(PowerUps.Type booster)
    {
        int slot = GetEmptySlot();
        bool isBooster = BoosterIndex(booster) is >= 0 and < NumberOfBoosters;
        if (!isBooster || slot == None || PowerUpsInventory.GetPowerUpCount(booster, Carousel.FrontCharacter) == 0)
            return None;
        PowerUpsInventory.ModifyPowerUpStock(booster, Carousel.FrontCharacter, -1, replaceInsteadOfAdding: false);
        s_activeBoosters[slot] = (int)booster;
        return slot;
    }

    public static int GetMultiplierFromStateFile(PowerUps.Type booster) => FeatureState.GetIntWithDefault(1, "events", $"{booster}_Multiplier");

    /// <summary>Spreads the golden ones over a hundred enemies, in strides that share no divisor with it.</summary>
    public void ResetGoldenEnemies()
    {
        Array.Clear(m_goldenEnemies);
        int place = 3;
        for (int i = 0; i < Math.Min(m_goldenEnemyPercentage, GoldenEnemyArraySize); i++)
        {
            while (m_goldenEnemies[place])
                place = (place + 3) % GoldenEnemyArraySize;
            m_goldenEnemies[place] = true;
            place = (place + 29) % GoldenEnemyArraySize;
        }
    }

    protected override void Start()
    {
        TableSection tuning = Table.Read("boosters")["tuning"];
        m_springBonusScore = tuning.Get<uint>("springBonusScore");
        m_enemyComboScoreMultiplier = tuning.Get<float>("enemyComboScoreMultiplier");
        m_ringStreakBonusScore = tuning.Get<uint>("ringStreakBonusScore");
        m_ScoreMultiplier = tuning.Get<float>("ScoreMultiplier");
        m_goldenEnemyScoreMultipler = tuning.Get<float>("goldenEnemyScoreMultipler");
        m_goldenEnemyPercentage = tuning.Get<int>("goldenEnemyPercentage");
        ResetGoldenEnemies();
        EventDispatch.RegisterInterests(this, "ResetGameState", "FeatureStateReady");
    }

    static void Put(int[] slots, int slot, int booster)
    {
        if (slot is >= 0 and < BoostersSlots)
            slots[slot] = booster;
    }

    void Event_ResetGameState(GameState.Mode mode) => ClearActiveBoosters();

    void Event_FeatureStateReady()
    {
        for (int i = 0; i < NumberOfBoosters; i++)
            m_boosterMultiplier[i] = Math.Max(GetMultiplierFromStateFile(FirstBooster + i), 1);
    }
}
