/*
 * Reads and writes the offer history in the active properties: the ids shown and purchased, and
 * the current offer with its last showing and count. IsDue and the validity check in the rest of
 * the class rest on these values.
 */
namespace Farlane.Game;

// What the save remembers of the offers.
public sealed partial class OfferState
{
    const string ShownProperty = "TargetedOffersShown";
    const string PurchasedProperty = "TargetedOffersPurchased";
    const string LastTimeProperty = "TOffer_LastOfferTime";
    const string CurrentOfferProperty = "TOffer_CurrentOffer";
    const string TimesOfferedProperty = "TOffer_NumTimesOffered";

    static string[] PurchasedOffers => PropertyStore.ActiveProperties.GetList(PurchasedProperty);

    /// <summary>
    /// A bundle's store name, not an offer id; CurrentOffer matches it against m_storeOfferName.
    /// </summary>
    static string? CurrentOfferStoreName => PropertyStore.ActiveProperties.GetString(CurrentOfferProperty);

    static DateTime OfferLastShown
    {
        get => StoreDates.Load(LastTimeProperty) ?? StoreDates.LongAgo;
        set => StoreDates.Store(LastTimeProperty, value);
    }

    /// <summary>Since the current offer was chosen.</summary>
    static int TimesOffered
    {
        get => PropertyStore.ActiveProperties.GetInt(TimesOfferedProperty);
        set => PropertyStore.Store(TimesOfferedProperty, value);
    }

    public static bool PlayerHasSeenOfferBefore(string offerId) => PropertyStore.ActiveProperties.GetList(ShownProperty).Contains(offerId);

    /// <summary>
    /// Offers bought before can pass the validity check again afterwards.
    /// </summary>
    public static void ClearPurchasedList()
    {
        PropertyStore.Store(PurchasedProperty, "");
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static void AddToListOfShownOffers(TargettedOffer offer)
    {
        if (offer.m_showOnce)
            AddTo(ShownProperty, offer);
    }

    /// <summary>
    /// The union keeps an id from being listed twice: "a,b" with b added stays "a,b".
    /// </summary>
    static void AddTo(string property, TargettedOffer offer)
        => PropertyStore.Store(property, string.Join(',', PropertyStore.ActiveProperties.GetList(property).Union([offer.m_offerID])));

    static void StoreCurrentOffer(TargettedOffer offer)
    {
        PropertyStore.Store(CurrentOfferProperty, offer.m_storeOfferName);
        PropertyStore.Store("TOffer_CurrentOfferID", offer.m_offerID);
        // The count belongs to the chosen offer; without the reset a new one would inherit
        // showings and reach its m_maxTimesToOffer early.
        TimesOffered = 0;
    }
}
