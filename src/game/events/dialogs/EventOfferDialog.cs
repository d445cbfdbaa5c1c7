/*
 * Sets two prices when it opens, that of the entry on offer and that of the prize without
 * overrides, both looked up by the identifiers that the controller filled in just before.
 */
using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>Sells an event's prize for less, and shows what it costs otherwise.</summary>
public class EventOfferDialog : EventDialog
{
    [Authored] PriceTag m_newPrice = null!;
    [Authored] PriceTag m_oldPrice = null!;

    public string m_bodyText => BodyOneText;
    public string m_discountAmount => QVLanguage.Strings.Format("DIALOG_EVENT_DISCOUNT", DiscountAmountText);
    public string? m_oldStoreEntryID => OldOfferStoreEntryID;
    public string? m_newStoreEntryID => NewOfferStoreEntryID;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_newPrice.Show(EntryItself(m_newStoreEntryID));
        StoreContent.StoreEntry? old = EntryItself(m_oldStoreEntryID);
        m_oldPrice.Show(old);
        // The old price is hidden when its entry is missing or its price text is empty, so that no
        // blank stands beside the new one.
        m_oldPrice.Object.Active = old is not null && PriceTag.PriceOf(old, StoreUtils.EntryType.Player) != "";
    }

    static StoreContent.StoreEntry? EntryItself(string? identifier)
        => StoreContent.GetStoreEntryNoAsserts(identifier, StoreContent.Identifiers.Name, allowOveride: false);
}
