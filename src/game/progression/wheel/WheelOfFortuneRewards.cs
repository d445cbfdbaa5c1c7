namespace Farlane.Game;

/// <summary>What stands on the wheel, drawn from the day's seed, and which segment a spin wins, left to chance.</summary>
public sealed partial class WheelOfFortuneRewards : MonoSingleton<WheelOfFortuneRewards>
{
    public const int Segments = 8;
    public const int JackpotSegment = 0;

    /// <summary>Moves on after a visit with spins, so that the next visit finds another wheel.</summary>
    public const string DeltaSeedProperty = "WheelOfFortuneDeltaSeed";

    const int Percent = 100;
    const int NormalSegments = Segments - 1;
    const int FreshWeighting = 14;

    /// <summary>In percent. The jackpot's is only where the remainders of sharing gather.</summary>
    readonly int[] m_chanceToAwardPrize = new int[Segments];

    NormalRow[] m_normalRewards = [];
    Random m_rand = new(0);

    public static void ReplaceReward(string rewardToReplace, string newReward)
    {
        foreach (Row row in Instance.m_normalRewards.Concat<Row>(Instance.m_jackpotRewards))
            if (row.Name.Equals(rewardToReplace, StringComparison.OrdinalIgnoreCase))
                row.Name = newReward;
    }

    /// <summary>The jackpot and seven normal prizes. They are the same all day, until a visit with a spin.</summary>
    public Prize[] FillWheel()
    {
        SetRandomSeed();
        var wheel = new List<Prize> { RestoreJackpot() };
        while (wheel.Count < Segments)
            wheel.Add(RegulatedPrizeSelector(wheel.Skip(1)));
        return [.. wheel];
    }

    /// <summary>A normal prize that is on the wheel least often.</summary>
    public Prize RegulatedPrizeSelector(IEnumerable<Prize> onWheel)
    {
        Prize[] rarest =
        [
            .. m_normalRewards
                .Select(row => row.Prize)
                .GroupBy(prize => onWheel.Count(shown => shown == prize))
                .MinBy(group => group.Key)!,
        ];
        return rarest[m_rand.Next(rarest.Length)];
    }

    public int PickWinningPrize()
    {
        if (Chance.Below(Percent) < JackpotWinChance)
            return JackpotSegment;
        int segment = 0;
        for (int roll = Chance.Below(Percent); roll >= m_chanceToAwardPrize[segment]; segment++)
            roll -= m_chanceToAwardPrize[segment];
        if (segment == JackpotSegment)
            segment = m_rand.Next(1, Segments);
        ShareOutWeighting(segment);
        return segment;
    }

    public void ResetWeightings()
    {
        Array.Fill(m_chanceToAwardPrize, FreshWeighting);
        m_chanceToAwardPrize[JackpotSegment] = Percent - NormalSegments * FreshWeighting;
    }

    public string SavePrizeWeightingsAsString() => string.Join(',', m_chanceToAwardPrize);

    /// <summary>Anything but eight numbers that add up to 100 gives fresh weightings.</summary>
    public void LoadPrizeWeightings(string? savedWeights)
    {
        int[] weights = [.. (savedWeights ?? "").Split(',').Select(text => byte.TryParse(text, out byte weight) ? weight : Percent + 1)];
        if (weights.Length == Segments && weights.Sum() == Percent)
            weights.CopyTo(m_chanceToAwardPrize, 0);
        else
            ResetWeightings();
    }

    protected override void Wake()
    {
        base.Wake();
        Table table = Table.Read("wheel");
        m_normalRewards = [.. table["normal prizes"].Rows.Select(row => new NormalRow(row))];
        ReadJackpots(table["jackpots"]);
        ResetWeightings();
        EventDispatch.RegisterInterests(this, "OnAllAssetsLoaded");
    }

    // Not when it wakes: those who replace its prizes are not listening yet.
    void Event_OnAllAssetsLoaded() => EventDispatch.GenerateEvent("OnWOFInitialised");

    void SetRandomSeed()
    {
        int day = unchecked((int)DCTime.GetTimeRegionNow().Date.Ticks);
        m_rand = new Random(unchecked(day + PropertyStore.ActiveProperties.GetInt(DeltaSeedProperty)));
    }

    /// <summary>The winner gives half of its weighting to the other normal segments, so that it seldom wins twice in a row.</summary>
    void ShareOutWeighting(int winner)
    {
        int given = (m_chanceToAwardPrize[winner] + 1) / 2;
        int share = Math.DivRem(given, NormalSegments - 1, out int remainder);
        m_chanceToAwardPrize[winner] -= given;
        m_chanceToAwardPrize[JackpotSegment] += remainder;

        int paidBack = m_chanceToAwardPrize[JackpotSegment] >= NormalSegments ? 1 : 0;
        m_chanceToAwardPrize[JackpotSegment] -= paidBack * NormalSegments;
        for (int segment = 1; segment < Segments; segment++)
            m_chanceToAwardPrize[segment] += paidBack + (segment == winner ? 0 : share);
    }

    abstract class Row(TableRecord row, string nameColumn)
    {
        public string Name { get; set; } = row.Get<string>(nameColumn);
        public int Grants { get; } = row.Get<int>("quantity");
        public Prize Prize => Prize.Named(Name, Grants);
    }

    sealed class NormalRow(TableRecord row) : Row(row, "normalRewardIDs")
    {
        /// <summary>It may be the jackpot, many times over.</summary>
        public bool IsInBundle { get; } = row.Says("bundle", "yes");
        public int BundleWinChance { get; } = row.Get<int>("bundleWinChance");
    }
}
