namespace Farlane.Game;

/// <summary>
/// What was bought with money, order by order, as the cards promised it. The list travels with the save. Where one save takes another's
/// place, the one that stays gets what only the other had paid for, so nobody loses a purchase by the choice.
/// </summary>
static class PaidGoods
{
    internal const string Property = "PaidGoods";

    public static string[] List => PropertyStore.ActiveProperties.GetList(Property);

    public static bool Has(string orderId) => List.Any(order => IdOf(order) == orderId);

    /// <summary>Null for an order that is not in the list.</summary>
    public static Goods? Find(string? orderId) => Array.Find(List, order => IdOf(order) == orderId) is { } found ? GoodsOf(found) : null;

    /// <summary>Call it within the save that hands the goods over.</summary>
    public static void Note(string orderId, Goods? goods) => Add([$"{orderId}={goods}"]);

    /// <param name="others">The list of the save that is given up.</param>
    public static void TakeOver(IEnumerable<string> others)
    {
        string[] missing = [.. Missing(List, others)];
        if (missing.Length == 0)
            return;
        Add(missing);
        StorePurchases.Owe(missing.Select(GoodsOf).OfType<Goods>().Where(goods => !StoreContent.OneShot_IsPurchased(goods.Entry)));
    }

    /// <summary>What one save would get when it takes another's place. Both are given as their values by name.</summary>
    public static Goods[] FindGain(Func<string, string?> save, Func<string, string?> replaced)
    {
        string[] ownedOnce = ListOf(save, StoreContent.SaveProperty_OneShots);
        return
        [
            .. Missing(ListOf(save, Property), ListOf(replaced, Property))
                .Select(GoodsOf)
                .OfType<Goods>()
                .Where(goods => !goods.Entry.IsOneShot || !ownedOnce.Contains(StoreContent.OneShot_Identifier(goods.Entry))),
        ];
    }

    static IEnumerable<string> Missing(string[] own, IEnumerable<string> others) => others.ExceptBy(own.Select(IdOf), IdOf);

    static string[] ListOf(Func<string, string?> save, string property) => save(property)?.Split(',') ?? [];

    static string IdOf(string order) => order.Split('=')[0];

    static Goods? GoodsOf(string order) => Goods.Parse(order.Split('=')[^1]);

    static void Add(IEnumerable<string> goods) => PropertyStore.Store(Property, string.Join(',', List.Concat(goods)));
}
