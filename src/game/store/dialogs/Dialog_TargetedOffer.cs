/*
 * Presents one targeted offer and leads on to its neighbours. Display stores the offer and its
 * position, opens the dialog and fills it; Trigger_Next works out the next position and leaves the
 * showing to OfferState or, for the promotion, to StorePromoManager. While the dialog is enabled,
 * store changes refill it from the stored offer. A successful purchase of the bundle on show
 * closes it.
 */
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Shows one targeted offer with its former and its present price, and steps through the others.</summary>
public sealed class Dialog_TargetedOffer : DialogRoot
{
    [Authored] Text m_descriptionText = null!;
    [Authored] Text m_costBeforeText = null!;
    [Authored] StoreMonitor m_price = null!;

    /// <summary>For the first two things in the bundle.</summary>
    [Authored] RestorePurchaseItemController[] m_items = [];

    TargettedOffer? m_offer;

    /// <summary>The active promotion counts as one step after the last offer.</summary>
    int currentOfferIndex;

    /// <summary>An offer that is shown once has left the list, so the next one has moved up into its place.</summary>
    bool m_hasNextMovedUp;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static Dialog_TargetedOffer Instance { get; private set; } = null!;

    /// <summary>How many steps the player is going through; 0 once that is over.</summary>
    public static int S_maxItemCount { get; private set; }

    public static void Display(TargettedOffer offer, int maxItemCount, int index = 0)
    {
        // Set before the dialog opens, because the arrows read it when they are enabled. Three
        // offers and an active promotion make 4 steps.
        S_maxItemCount = StorePromoManager.Instance.GetActivePromotion() is null ? maxItemCount : maxItemCount + 1;
        Instance.m_offer = offer;
        Instance.currentOfferIndex = index;
        Instance.m_hasNextMovedUp = offer.m_showOnce;
        DialogStack.ShowDialog("Targeted Offer Dialog");
        Instance.UpdateContent(offer);
    }

    public static void EndStepping() => S_maxItemCount = 0;

    public void Trigger_CompleteIAP()
    {
        OfferState.SendAnalyticsEvent(m_offer!, "Buy");
        // If the purchase gets under way, the dialog stays open and waits for the completion
        // event; if not, it closes at once.
        if (m_price.Entry is { } bundle && StoreEvents.Buy(bundle))
            return;
        Log.Info("Offer: Purchase failed, close()");
        Close();
    }

    public void Trigger_CancelIAP()
    {
        if (m_offer is not null)
            OfferState.SendAnalyticsEvent(m_offer, "Cancel");
    }

    public void Trigger_Next(int nextStep)
    {
        int offers = OfferState.GetValidOffers().Count;
        int steps = StorePromoManager.Instance.GetActivePromotion() is null ? offers : offers + 1;
        // Without any step there is nothing to show, and the remainder below would divide by zero.
        if (steps == 0)
            return;
        // Say A, B and C are offered and A, shown once at index 0, has left the list. B now stands
        // at 0, so a step of 1 becomes 0 and finds B; unchanged, it would skip to C. Steps
        // backwards need no such correction.
        if (m_hasNextMovedUp && nextStep > 0)
            nextStep--;
        m_hasNextMovedUp = false;
        // Adding steps keeps a step back from going negative: from 0 by -1 with 3 steps gives 2,
        // the last one.
        currentOfferIndex = (currentOfferIndex + nextStep + steps) % steps;
        OfferState.ShowNextOffer(currentOfferIndex, out bool showStarterPack);
        if (!showStarterPack)
            return;
        // The promotion does not pass through this dialog's Display, so the count is set here,
        // again before its dialog opens.
        S_maxItemCount = steps;
        StorePromoManager.Instance.ShowActiveDialog();
    }

    public override void OnBack() => Trigger_CancelIAP();

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterest("RestoredPurchaseViaPurchaseRequest", this);
    }

    protected override void OnEnabled() => StoreChanges.Add(FollowSales);

    protected override void OnDisabled() => StoreChanges.Remove(FollowSales);

    void FollowSales()
    {
        if (IsShowing && m_offer is not null)
            UpdateContent(m_offer);
    }

    void UpdateContent(TargettedOffer offer)
    {
        // The offer has to name an existing entry, as the next line reads it unchecked.
        StoreEntry bundle = GetStoreEntry(offer.m_storeOfferName)!;
        List<StoreEntry> contents = bundle.IsBundle ? StoreUtils.BuildBundleChildItemList(bundle) : [bundle];
        m_descriptionText.Content = QVLanguage.Strings.Find(offer.m_descriptionStringID) ?? StoreTexts.Title(bundle);
        // The former price is the base price of a second entry, the one named by
        // m_storeEffectName, and not of the bundle being sold.
        m_costBeforeText.Content = QVLanguage.Strings.Format("STORE_SALE_PRICE_WAS", GetStoreEntry(offer.m_storeEffectName)?.m_osStore.m_basePrice);
        m_price.EntryID = bundle.m_identifier;
        for (int i = 0; i < m_items.Length; i++)
        {
            // Spare rows are hidden, and contents beyond the last row are left out: with two rows,
            // a bundle of three shows its first two.
            m_items[i].Object.Active = i < contents.Count;
            if (i < contents.Count)
                m_items[i].FillEntry(contents[i], StoreTexts.Description(contents[i]));
        }
    }

    void Event_OnStorePurchaseCompleted(StoreEntry? thisEntry, StorePurchases.Result result)
    {
        // The null check matters while the price has no entry, when a success that names none
        // would count as a match.
        if (result == StorePurchases.Result.Success && thisEntry is not null && thisEntry == m_price.Entry)
            Close();
    }

    /// <summary>
    /// Closes whichever offer is on show, as this event names no entry to compare.
    /// </summary>
    void Event_RestoredPurchaseViaPurchaseRequest() => Close();
}
