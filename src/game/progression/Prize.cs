namespace Farlane.Game;

/// <summary>An entry of the store, and how many times it is granted.</summary>
public sealed record Prize(StoreContent.StoreEntry Entry, int Grants)
{
    /// <summary>The rings, star rings or power-ups that it comes to.</summary>
    public int Amount => Grants * StoreUtils.GetAwardedQuantity(Entry);

    public bool IsCourier => Entry.m_type == StoreContent.EntryType.Character;

    /// <summary>What stands below its picture: "1,500" for a currency, "x2" for power-ups, nothing for a courier.</summary>
    public string AmountLabel => Entry.m_type switch
    {
        StoreContent.EntryType.Currency => LanguageUtils.FormatNumber(Amount),
        StoreContent.EntryType.PowerUp => $"x{Amount}",
        _ => "",
    };

    /// <summary>For the names in our own tables, which must be in the catalogue.</summary>
    public static Prize Named(string name, int grants = 1)
        => new(StoreContent.GetStoreEntry(name, StoreContent.Identifiers.Name) ?? throw new ContentError($"the prize \"{name}\" is not in the store"), grants);

    public void GrantQuietly(DialogContent_PlayerReward.Reason reason, string source)
        => StorePurchases.RequestReward(
            Entry.m_identifier, Grants, (int)reason, StorePurchases.ShowDialog.No, source, DialogContent_PlayerReward.DialogType.SimpleReward);

    public void GrantAndShow(
        DialogContent_PlayerReward.Reason reason,
        string source,
        DialogContent_PlayerReward.DialogType dialogType = DialogContent_PlayerReward.DialogType.SimpleReward)
    {
        StorePurchases.RequestReward(Entry.m_identifier, Grants, (int)reason, StorePurchases.ShowDialog.Yes, source, dialogType);

        // The store shows no dialog for a courier who is a reward.
        if (IsCourier)
            DialogContent_PlayerReward.Display(reason, Entry, Grants, dialogType);
    }
}
