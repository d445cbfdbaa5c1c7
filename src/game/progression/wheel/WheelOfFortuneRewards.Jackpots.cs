namespace Farlane.Game;

// The jackpot: a courier while one of its list is missing, and after that star rings or a bundle of boosters.
public sealed partial class WheelOfFortuneRewards
{
    JackpotRow[] m_jackpotRewards = [];

    /// <summary>The row that stands for a multiple of a normal prize, and for no entry of the store.</summary>
    string BoosterBundleID = "";

    /// <summary>The store entry on offer. It stays until it is won or a new day begins.</summary>
    string m_cachedJackpotID = "";
    Jackpot? m_jackpot;

    /// <summary>In percent.</summary>
    public int JackpotWinChance => m_jackpot?.WinChance ?? 0;

    public static WheelofFortuneAnalytics.PrizeType GetJackpotType()
        => Instance.m_jackpot is { IsBundle: true } ? WheelofFortuneAnalytics.PrizeType.FakeJackpot : WheelofFortuneAnalytics.PrizeType.Jackpot;

    /// <summary>All that could be offered next.</summary>
    public Prize[] GetAllOtherJackpotPrizes() => [.. ValidJackpots().Where(jackpot => jackpot != m_jackpot).Select(jackpot => jackpot.Prize)];

    /// <summary>Offers another jackpot than the one just won, if there is another.</summary>
    public Prize ReplaceJackpot()
    {
        const int MostDraws = 100;

        Jackpot next = DrawJackpot();
        for (int draw = 0; draw < MostDraws && next == m_jackpot; draw++)
            next = DrawJackpot();
        return Offer(next);
    }

    public string SaveJackpot()
    {
        bool isBundle = m_jackpot is { IsBundle: true };
        int amount = m_jackpot?.Prize.Amount ?? 1;
        return $"{m_cachedJackpotID},{amount},{isBundle},{(isBundle ? 0 : JackpotWinChance)},{(isBundle ? JackpotWinChance : 0)}";
    }

    /// <summary>Only the name is taken: amount and chance are always those of today's table.</summary>
    public void LoadJackpot(string? loadedValues) => m_cachedJackpotID = loadedValues?.Split(',')[0] ?? "";

    /// <summary>The next wheel draws its own. One that is on the screen keeps what it offers.</summary>
    public void ForgetJackpot() => m_cachedJackpotID = "";

    void ReadJackpots(TableSection section)
    {
        BoosterBundleID = section.Get<string>("BoosterBundleID");
        m_jackpotRewards = [.. section.Rows.Select(row => new JackpotRow(row))];
        if (m_jackpotRewards.Any(IsBundle) && !m_normalRewards.Any(row => row.IsInBundle))
            throw section.Error("no normal prize may form the bundle");
    }

    Prize RestoreJackpot()
    {
        // Drawn even when it is not needed, so that the same normal prizes follow.
        Jackpot drawn = DrawJackpot();
        return Offer(ValidJackpots().FirstOrDefault(jackpot => jackpot.Prize.Entry.m_identifier == m_cachedJackpotID) ?? drawn);
    }

    Prize Offer(Jackpot jackpot)
    {
        m_jackpot = jackpot;
        m_cachedJackpotID = jackpot.Prize.Entry.m_identifier;
        return jackpot.Prize;
    }

    /// <summary>A roll in the band of a row that is not valid falls through to the next valid one.</summary>
    Jackpot DrawJackpot()
    {
        JackpotRow[] valid = ValidateJackpotRewards();
        JackpotRow chosen = valid[^1];
        int roll = m_rand.Next(Percent);
        foreach (JackpotRow row in m_jackpotRewards)
        {
            if (roll < row.OfferChance && valid.Contains(row))
            {
                chosen = row;
                break;
            }
            roll -= row.OfferChance;
        }
        Jackpot[] forms = FormsOf(chosen);
        return forms[m_rand.Next(forms.Length)];
    }

    JackpotRow[] ValidateJackpotRewards()
    {
        JackpotRow[] missing = Array.FindAll(m_jackpotRewards, row => IsCourier(row) && !CharacterState.CharacterUnlocked(row.Prize.Entry.m_character));
        return missing.Length > 0 ? missing : Array.FindAll(m_jackpotRewards, row => !IsCourier(row));
    }

    IEnumerable<Jackpot> ValidJackpots() => ValidateJackpotRewards().SelectMany(FormsOf);

    Jackpot[] FormsOf(JackpotRow row)
    {
        if (!IsBundle(row))
            return [new Jackpot(row.Prize, row.WinChance, IsBundle: false)];
        return
        [
            .. m_normalRewards
                .Where(normal => normal.IsInBundle)
                .Select(normal => new Jackpot(Prize.Named(normal.Name, normal.Grants * row.Grants), normal.BundleWinChance, IsBundle: true)),
        ];
    }

    bool IsBundle(JackpotRow row) => row.Name == BoosterBundleID;

    bool IsCourier(JackpotRow row) => !IsBundle(row) && row.Prize.IsCourier;

    sealed record Jackpot(Prize Prize, int WinChance, bool IsBundle);

    sealed class JackpotRow(TableRecord row) : Row(row, "jackpotRewardIDs")
    {
        // Both in percent.
        public int OfferChance { get; } = row.Get<int>("chance");
        public int WinChance { get; } = row.Get<int>("winChance");
    }
}
