namespace Farlane.Game;

/// <summary>
/// What was bought with money, order by order. The list travels with the save. Where one save takes another's place, the one that stays
/// gets what only the other had paid for, so nobody loses a purchase by the choice.
/// </summary>
static class PaidGoods
{
    internal const string Property = "PaidGoods";

    public static string[] List => PropertyStore.ActiveProperties.GetList(Property);

    public static bool Has(string orderId) => List.Any(goods => goods.StartsWith($"{orderId}="));

    /// <summary>Call it within the save that hands the goods over.</summary>
    public static void Note(string orderId, string productId) => Add([$"{orderId}={productId}"]);

    /// <param name="others">The list of the save that is given up.</param>
    public static void TakeOver(IEnumerable<string> others)
    {
        string[] missing = [.. others.Except(List)];
        if (missing.Length == 0)
            return;
        Add(missing);
        IEnumerable<string> products = missing.Select(goods => goods.Split('=')[^1]);
        StorePurchases.Owe(products
            .Select(product => StoreContent.GetStoreEntry(product, StoreContent.Identifiers.OsStore))
            .OfType<StoreContent.StoreEntry>()
            .Where(entry => !StoreContent.OneShot_IsPurchased(entry))
            .Select(entry => entry.m_identifier));
    }

    static void Add(IEnumerable<string> goods) => PropertyStore.Store(Property, string.Join(',', List.Concat(goods)));
}
