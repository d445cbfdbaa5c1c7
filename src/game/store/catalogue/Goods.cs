using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>
/// What an entry brings at one moment, with what a pack holds. Whatever is paid for and handed over later is written down so, because by
/// then a sale may have ended.
/// </summary>
/// <param name="PowerUps">Of a pack: at least so many of each kind that it holds.</param>
public sealed record Goods(StoreEntry Entry, int Rings, int Stars, int PowerUps, Goods[] Contents)
{
    /// <summary>A pack that holds nothing, or only the mark that it was bought.</summary>
    public bool IsEmptyPack => Entry.IsBundle && Contents.All(item => item is { Entry.m_type: EntryType.Meta, Contents.Length: 0 });

    /// <summary>What buying it would bring right now: rings are doubled while that promotion runs.</summary>
    public static Goods Of(StoreEntry entry) => Of(entry, holders: []);

    /// <summary>
    /// Reads what <see cref="ToString"/> has written. A name or a product's id alone stands for what that brings now; null when the store
    /// does not have it.
    /// </summary>
    public static Goods? Parse(string text)
    {
        string[] items = text.Split('/');
        return ParseOne(items[0]) is { } goods
            ? goods with { Contents = [.. goods.Contents, .. items.Skip(1).Select(ParseOne).OfType<Goods>()] }
            : null;
    }

    /// <summary>How many they add to what the save keeps under that name.</summary>
    public int CountOf(string savedName) => Contents.Sum(item => item.CountOf(savedName)) + savedName switch
    {
        SaveGameTools.BankedRings => Rings,
        SaveGameTools.StarRings => Stars,
        _ => Entry.m_type == EntryType.PowerUp && savedName == $"{Entry.m_powerUpType}" ? PowerUps : 0,
    };

    /// <summary>"pack_rings:10000:0:1". The contents of a pack follow it, each after a slash.</summary>
    public override string ToString()
        => string.Join('/', Contents.Select(item => $"{item}").Prepend($"{Entry.m_identifier}:{Rings}:{Stars}:{PowerUps}"));

    /// <summary>Replacements of the server may put packs into each other. A pack is left out where it would hold itself, or nothing.</summary>
    static Goods Of(StoreEntry entry, StoreEntry[] holders)
    {
        int times = DoubleStoreRings.IsToBeDoubled(entry) ? 2 : 1;
        bool isCurrency = entry.m_type == EntryType.Currency;
        StoreEntry[] packs = [.. holders, entry];
        Goods[] contents =
        [
            .. ContentsOf(entry).Where(item => !packs.Contains(item)).Select(item => Of(item, packs)).Where(goods => !goods.IsEmptyPack),
        ];
        return new Goods(
            entry,
            isCurrency ? times * entry.m_awards.m_playerRings : 0,
            isCurrency ? times * entry.m_awards.m_playerStars : 0,
            contents.Length > 0 ? contents.Min(item => item.PowerUps) : entry.m_powerUpCount,
            contents);
    }

    /// <summary>The Star pass brings its first reward at once.</summary>
    static IEnumerable<StoreEntry> ContentsOf(StoreEntry entry)
        => entry.Has(StoreEntry.State.Subscription) && DailySubscription.Instance.storeMonitorRegular.Entry is { } firstReward
            ? [firstReward]
            : entry.m_metaItemIds.Select(name => GetStoreEntry(name)).OfType<StoreEntry>();

    static Goods? ParseOne(string text)
    {
        if (text.Split(':') is not [var name, var ringText, var starText, var countText])
            return StoreUtils.FindByNameOrProduct(text) is { } known ? Of(known) : null;
        return GetStoreEntryNoAsserts(name, Identifiers.Name, allowOveride: false) is { } entry
            && int.TryParse(ringText, out int rings)
            && int.TryParse(starText, out int stars)
            && int.TryParse(countText, out int count)
            ? new Goods(entry, rings, stars, count, [])
            : null;
    }
}
