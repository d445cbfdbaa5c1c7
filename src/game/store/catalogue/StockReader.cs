using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Turns the store's table into entries, in the order of its rows.</summary>
static class StockReader
{
    /// <summary>In place of a courier: the row stands once for each of them.</summary>
    const string EachCourier = "each";

    public static List<StoreEntry> Read(Table table)
    {
        TableRecord[] rows = [.. table.Sections.SelectMany(section => section.Rows)];
        List<StoreEntry> stock = [.. rows.SelectMany(ReadEntries)];
        foreach (TableRecord courier in rows.Where(row => row.Has("startsWith")))
            SetInitialLevel(courier, stock);
        return stock;
    }

    static IEnumerable<StoreEntry> ReadEntries(TableRecord row)
    {
        string name = row.Get<string>("identifier");
        if (Optional(row, "character", "") != EachCourier)
            return [ReadEntry(row, name, Optional(row, "character", Characters.Type.Kestro))];
        return Characters.All.Select(courier => ReadEntry(row, name.Replace(EachCourier, $"{courier}"), courier));
    }

    static StoreEntry ReadEntry(TableRecord row, string name, Characters.Type courier)
    {
        var entry = new StoreEntry
        {
            m_identifier = FormatIdentifier(name),
            m_type = row.Get<EntryType>("type"),
            m_character = courier,
            m_image = row.Get<string>("image"),
            m_title = TextId(row, "title"),
            m_title_alternative = TextId(row, "title_alternative"),
            m_description = TextId(row, "description"),
            m_buttonText = TextId(row, "buttonText"),
            m_purchasedString = TextId(row, "purchasedString"),
            m_offerSellText = TextId(row, "offerSellText"),
            m_ageGateFeature = Optional(row, "ageGateFeature", AgeRestriction.RestrictedFeature.None),
            m_state = List<StoreEntry.State>(row, "state").Aggregate(default(StoreEntry.State), (all, one) => all | one),
            m_supportedPlatforms = Optional(row, "supportedPlatforms", StoreEntry.SupportedPlatforms.google),
        };
        entry.m_group = entry.m_type == EntryType.Event ? Group.None : row.Get<Group>("group");
        ReadPayment(row, entry);
        ReadGoods(row, entry);
        entry.ResetPlayerValues();
        return entry;
    }

    static void ReadPayment(TableRecord row, StoreEntry entry)
    {
        entry.m_payment = entry.m_paymentBack = entry.m_basePayment = row.Get<PaymentMethod>("payment");
        entry.m_externalPlugIn = Optional(row, "externalPlugIn", entry.m_externalPlugIn);
        entry.m_appLink = Optional(row, "appLink", "");
        entry.m_webLink = Optional(row, "webLink", "");
        entry.m_cost.m_baseCost = List<int>(row, "cost");
        entry.m_cost.m_payment = List<PaymentMethod>(row, "levelPayment");
        entry.m_cost.m_allowVideoPayment = [.. List<int>(row, "allowVideoPayment").Select(flag => flag != 0)];
        entry.m_cost.Resize(Math.Max(entry.m_cost.GetSize(), 1));
        if (entry.m_payment != PaymentMethod.Money)
            return;
        string sku = row.Get<string>("sku");
        if (!TransactionBackup.IsSafeName(sku) || sku.Any(char.IsUpper))
            throw row.Error("a sku has small letters, digits, dots and underscores only");
        entry.m_osStore.AndroidSku = entry.m_osStore.MacSku = sku;
    }

    static void ReadGoods(TableRecord row, StoreEntry entry)
    {
        entry.m_awards.m_baseRings = Optional(row, "baseRings", 0);
        entry.m_awards.m_baseStars = Optional(row, "baseStars", 0);
        entry.m_rewardReason = Optional(row, "rewardReason", entry.m_rewardReason);
        entry.m_powerUpType = Optional(row, "powerUpType", entry.m_powerUpType);
        entry.m_powerUpCount = Optional(row, "powerUpCount", entry.m_powerUpCount);
        entry.m_powerUpSlots = Optional(row, "powerUpSlots", entry.m_powerUpSlots);
        entry.m_upgradeToMax = Optional(row, "upgradeToMax", false);
        entry.m_wallpaperResources = [.. List<string>(row, "wallpaperResources").Select(name => name.ToLowerInvariant())];
        entry.m_metaCount = Optional(row, "metaCount", 0);
        entry.m_metaItemIds = [.. List<string>(row, "metaItemIds")];
        string[] hiding = List<string>(row, "forceHide");
        entry.m_ForceHideParentIfPurchased = [.. entry.m_metaItemIds.Select(name => hiding.Contains(name))];
    }

    static void SetInitialLevel(TableRecord courier, List<StoreEntry> stock)
    {
        if (courier["startsWith"].Split(' ') is not [var kind, var level])
            throw courier.Error("startsWith takes a power-up and a level");
        string name = FormatIdentifier($"{courier["character"].Text} {kind.Text}");
        StoreEntry upgrade = stock.Find(entry => entry.m_identifier == name) ?? throw courier.Error($"there is no upgrade {name}");
        upgrade.m_upgradeInitialLevel = level.As<int>();
    }

    static T Optional<T>(TableRecord row, string column, T missing) => row.Has(column) ? row.Get<T>(column) : missing;

    static T[] List<T>(TableRecord row, string column) => row.Has(column) ? row.GetList<T>(column) : [];

    static string TextId(TableRecord row, string column) => QVStrings.PrepareIdentifier(Optional(row, column, ""))!;
}
