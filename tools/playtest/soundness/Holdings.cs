namespace Farlane.Playtest;

/// <summary>All that the player owns and could miss, at one moment.</summary>
sealed class Holdings
{
    static readonly (string Name, Func<long> Count)[] s_items = [.. Items()];

    readonly long[] m_counts;

    Holdings(long[] counts) => m_counts = counts;

    public static Holdings Now() => new([.. s_items.Select(item => item.Count())]);

    /// <summary>What <see cref="ToString"/> has written.</summary>
    public static Holdings Parse(string text) => new([.. text.Split(',').Select(long.Parse)]);

    public override string ToString() => string.Join(',', m_counts);

    /// <summary>Only what differs.</summary>
    public IEnumerable<Change> Since(Holdings before)
        => s_items.Select((item, i) => new Change(item.Name, before.m_counts[i], m_counts[i])).Where(change => change.Before != change.After);

    static IEnumerable<(string, Func<long>)> Items()
    {
        yield return (Change.Rings, () => RingStorage.TotalBankedRings + RingStorage.OwedRings);
        yield return (Change.StarRings, () => RingStorage.TotalStarRings);
        yield return (Change.Tickets, () => FestiveEventManager.Instance.TicketController.TicketsCount);
        yield return ("no adverts", () => PaidUser.RemovedAds ? 1 : 0);
        yield return ("things sold once", () => PropertyStore.ActiveProperties.GetList(StoreContent.SaveProperty_OneShots).Length);
        foreach (PowerUps.Type kind in PowerUps.Stocked.Where(PowerUps.IsPowerUpForAllCharacters))
            yield return ($"{Change.Stock}{kind}", () => PowerUpsInventory.GetPowerUpCount(kind, Characters.Type.Kestro));
        foreach (Characters.Type courier in Enumerable.Range(0, Characters.NumCharacters).Select(index => (Characters.Type)index))
        {
            yield return ($"{courier}", () => CharacterState.CharacterUnlocked(courier) ? 1 : 0);
            foreach (PowerUps.Type kind in PowerUps.Upgradable)
                yield return ($"{Change.Level}{kind} of {courier}", () => PowerUpsInventory.GetPowerUpLevel(kind, courier));
        }
    }

    public sealed record Change(string Name, long Before, long After)
    {
        public const string Rings = "rings", StarRings = "star rings", Tickets = "tickets", Stock = "stock of ", Level = "level of ";

        public long Amount => After - Before;

        public override string ToString() => $"{Name} {Before} -> {After}";
    }
}
