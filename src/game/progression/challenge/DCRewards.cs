namespace Farlane.Game;

/// <summary>What the daily challenge pays: a known prize on each of four days, and a drawn one on the fifth.</summary>
public sealed class DCRewards : MonoSingleton<DCRewards>
{
    Row[] m_dailyRewards = [];

    /// <summary>The last stands for the next courier, and is paid itself only to a player who has them all.</summary>
    Row[] m_finalRewards = [];
    float[] m_finalRewardChance = [];
    Characters.Type[] m_characterOrder = [];

    public static Prize GetDailyReward(int index) => Instance.m_dailyRewards[index].Prize;

    public static Prize GetFinalDayReward() => GetFinalDayReward(Instance.DrawFinalIndex());

    public static Prize GetFinalDayReward(int index)
        => index < Instance.m_finalRewards.Length - 1 ? Instance.m_finalRewards[index].Prize : Instance.GetLastRewardOnFinalDay();

    public static void ReplaceReward(string rewardToReplace, string newReward)
    {
        foreach (Row row in Instance.m_dailyRewards.Concat(Instance.m_finalRewards))
            if (row.Name.Equals(rewardToReplace, StringComparison.OrdinalIgnoreCase))
                row.Name = newReward;
    }

    protected override void Wake()
    {
        base.Wake();
        Table table = Table.Read("daily_challenge");
        IReadOnlyList<TableRecord> finalRows = table["fifth day"].Rows;
        m_dailyRewards = [.. table["days"].Rows.Select(row => new Row(row.Get<string>("dailyRewardIDs"), row.Get<int>("dailyRewardQuantity")))];
        m_finalRewards = [.. finalRows.Select(row => new Row(row.Get<string>("finalRewardID"), row.Get<int>("finalRewardQuantity")))];
        m_finalRewardChance = [.. finalRows.Select(row => row.Get<float>("finalRewardChance"))];
        m_characterOrder = table["couriers"].GetList<Characters.Type>("characterOrder");
        if (m_dailyRewards.Length != DCs.Days - 1)
            throw table["days"].Error("four days are needed");
    }

    int DrawFinalIndex()
    {
        float draw = Chance.Share * m_finalRewardChance.Sum();
        int index = 0;
        while (index < m_finalRewardChance.Length - 1 && draw >= m_finalRewardChance[index])
            draw -= m_finalRewardChance[index++];
        return index;
    }

    Prize GetLastRewardOnFinalDay()
    {
        foreach (Characters.Type courier in m_characterOrder)
            if (!CharacterState.CharacterUnlocked(courier) && StoreContent.GetStoreEntryForCharacter(courier) is { } entry)
                return new Prize(entry, 1);
        return m_finalRewards[^1].Prize;
    }

    sealed class Row(string name, int grants)
    {
        public string Name { get; set; } = name;
        public Prize Prize => Prize.Named(Name, grants);
    }
}
