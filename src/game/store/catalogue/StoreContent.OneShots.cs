namespace Farlane.Game;

// One-shots are sold once; the save lists those that the player owns.
public sealed partial class StoreContent
{
    public const string SaveProperty_OneShots = "One Shot Purchases";
    const string SaveProperty_OneShotsPowerUpTag = "Purchased";

    static List<string> s_oneShotsPurchased = [];

    public static bool IsPurchased(string id) => IsPurchased(GetStoreEntry(id));

    public static bool IsPurchased(StoreEntry? entry) => entry?.Has(StoreEntry.State.Purchased) == true;

    public static bool OneShot_IsPurchased(string itemID) => s_oneShotsPurchased.Contains(itemID);

    /// <summary>Also brings the entry's state and payment method up to date.</summary>
    public static bool OneShot_IsPurchased(StoreEntry? entry)
    {
        if (entry is not { IsOneShot: true })
            return false;
        bool isOwned = OneShot_IsPurchased(OneShot_Identifier(entry));
        entry.Set(StoreEntry.State.Purchased, isOwned);
        entry.m_payment = isOwned ? PaymentMethod.Free : entry.m_paymentBack;
        return isOwned;
    }

    public static void OneShot_MarkPurchased(StoreEntry entry)
    {
        if (!entry.IsOneShot)
            return;
        string id = OneShot_Identifier(entry);
        if (!OneShot_IsPurchased(id))
            s_oneShotsPurchased.Add(id);
        entry.Set(StoreEntry.State.Purchased, true);
        OneShot_SaveData();
    }

    /// <summary>All the entries that sell the same thing count as one.</summary>
    public static string OneShot_Identifier(StoreEntry entry) => entry.m_type switch
    {
        EntryType.PowerUp or EntryType.Upgrade => SaveProperty_OneShotsPowerUpTag + entry.m_powerUpType,
        EntryType.Character => CharacterContentManager.GetStoreID(entry.m_character),
        _ => entry.m_identifier,
    };

    /// <summary>Whoever owns one of these two has it in stock. Call it when the stock has been loaded, which would undo it.</summary>
    public static void OneShot_Restock()
    {
        foreach (PowerUps.Type kind in (PowerUps.Type[])[PowerUps.Type.FreeRevive, PowerUps.Type.DoubleRing])
            if (OneShot_IsPurchased(SaveProperty_OneShotsPowerUpTag + kind))
                PowerUpsInventory.ModifyPowerUpStock(kind, Carousel.FrontCharacter, 1, replaceInsteadOfAdding: true);
    }

    static void OneShot_SaveData() => PropertyStore.Store(SaveProperty_OneShots, string.Join(',', s_oneShotsPurchased));

    static void OneShot_LoadData(ActiveProperties properties) => s_oneShotsPurchased = [.. properties.GetList(SaveProperty_OneShots)];
}
