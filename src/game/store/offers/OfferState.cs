using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>The targeted offers: which of the server's are meant for this player, and when one may be shown.</summary>
public sealed partial class OfferState : MonoSingleton<OfferState>
{
    const float DisplayIntervalTime = 300;

    bool m_offersEnabled;
    bool m_behindAgeGate;
    int m_delayAfterPurchases = 24;
    int m_delayBetweenOffers = 24;

    /// <summary>In seconds; the two above are hours.</summary>
    int m_delayBetweenImpressions = 3600;
    double? m_lastDisplayTime;

    static bool IsDialogOpen => Dialog_TargetedOffer.Instance is { IsHidden: false };

    /// <summary>The server wants offers, and this player is old enough for them.</summary>
    bool AreOffersAllowed => m_offersEnabled && m_hasValidStateFile && !(m_behindAgeGate && AgeRestriction.RestrictionsActive);

    bool AreGatesOpen => AreOffersAllowed && !m_isDownloading && Internet.ConnectionAvailable() && !StoreUtils.IsStoreActive();

    TargettedOffer? CurrentOffer => m_availableOffers.Find(offer => offer.m_storeOfferName == CurrentOfferStoreName);

    public static bool IsAutoDisplay() => false;

    /// <summary>There is an offer to show to a player who asks for one.</summary>
    public static bool CanDisplayAll() => Instance.Exists && Instance.AreGatesOpen && GetValidOffers().Count > 0;

    /// <summary>An offer may also come unasked: the last purchase and the last offer are long enough ago.</summary>
    public static bool CanDisplay() => DialogQueue.IsTimeToAsk && !IsDialogOpen && CanDisplayAll() && Instance.IsDue();

    public static List<TargettedOffer> GetValidOffers() => Instance.m_availableOffers.FindAll(IsAvailableOfferValid);

    /// <summary>Those that the store's pages list, also to players who are shown none unasked.</summary>
    public static List<TargettedOffer> GetShownOffers() => Instance.m_hasValidStateFile ? GetValidOffers() : [];

    public static void RegisterDisplay() => _RegisterDisplay(0);

    /// <summary>Shows an offer when one may come unasked, at most once in five minutes.</summary>
    public static void DisplayInterval() => DialogQueue.Add(DisplayWhenDue);

    /// <summary>Beyond either end comes the active promotion, which the caller then shows; without one it wraps round.</summary>
    public static int ShowNextOffer(int nextIndex, out bool showStarterPack)
    {
        int count = GetValidOffers().Count;
        bool isBeyond = nextIndex < 0 || nextIndex >= count;
        showStarterPack = isBeyond && StorePromoManager.Instance.GetActivePromotion() is not null;
        if (isBeyond)
            nextIndex = nextIndex < 0 ? Math.Max(count - 1, 0) : 0;
        if (!showStarterPack)
            _RegisterDisplay(nextIndex);
        return nextIndex;
    }

    public static void SendAnalyticsEvent(TargettedOffer offer, string Response)
        => GameAnalytics.Instance.TargetedOfferAction(offer.m_analyticsSetID ?? "invalid", offer.m_storeOfferName, Response, $"{TimesOffered}");

    protected override void Start()
    {
        EventDispatch.RegisterInterest("ABTestingReady", this);
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this, EventDispatch.Priority.Highest);
    }

    /// <summary>An offer whose bundle has no price could not be bought.</summary>
    static bool IsAvailableOfferValid(TargettedOffer offer)
        => !PurchasedOffers.Contains(offer.m_offerID)
            && GetStoreEntry(offer.m_storeOfferName) is { m_payment: PaymentMethod.Money, m_osStore.m_playerPrice: not "" } bundle
            && GetStoreEntry(offer.m_storeEffectName) is { m_payment: PaymentMethod.Money }
            && IsItemAvailableToBuy(bundle)
            && offer.PassesConstraints();

    /// <summary>A clock that was set back never holds an offer up.</summary>
    static bool IsWithin(DateTime since, double seconds) => (StoreDates.DeviceNow - since).TotalSeconds is >= 0 and var past && past < seconds;

    /// <summary>The player may have left the main menu while it waited. It comes again when he is back.</summary>
    static void DisplayWhenDue()
    {
        if (MenuStack.GetCurrentPageEnum() != MenuEnums.menu_main || Time.RealNow - Instance.m_lastDisplayTime <= DisplayIntervalTime || !CanDisplay())
            return;
        Instance.m_lastDisplayTime = Time.RealNow;
        RegisterDisplay();
    }

    static void _RegisterDisplay(int index)
    {
        List<TargettedOffer> offers = GetValidOffers();
        if (offers.ElementAtOrDefault(index) is not { } offer)
            return;
        OfferLastShown = StoreDates.DeviceNow;
        TimesOffered++;
        SendAnalyticsEvent(offer, "Display");
        Dialog_TargetedOffer.Display(offer, offers.Count, index);
        AddToListOfShownOffers(offer);
    }

    static int? Switch(ABTesting.Tests test) => ABTesting.GetTestValueAsInt(test) is var value and not -1 ? value : null;

    bool IsDue()
    {
        if (IsWithin(StorePurchases.GetTimestampOfLastMoneyPurchase(), m_delayAfterPurchases * (double)TimeSpan.SecondsPerHour))
            return false;
        if (CurrentOffer is { } current && TimesOffered < current.m_maxTimesToOffer && IsAvailableOfferValid(current))
            return !IsWithin(OfferLastShown, m_delayBetweenImpressions);
        if (IsWithin(OfferLastShown, m_delayBetweenOffers * (double)TimeSpan.SecondsPerHour))
            return false;
        SelectNewCurrentOffer();
        return true;
    }

    /// <summary>Another than the last one, if there is another.</summary>
    void SelectNewCurrentOffer()
    {
        List<TargettedOffer> candidates = GetValidOffers();
        if (candidates.Count > 1 && CurrentOffer is { } current)
            candidates.Remove(current);
        StoreCurrentOffer(candidates[Chance.Below(candidates.Count)]);
    }

    void Event_ABTestingReady()
    {
        m_offersEnabled = Switch(ABTesting.Tests.OFFER_Enable) is { } enable ? enable > 0 : m_offersEnabled;
        m_behindAgeGate = Switch(ABTesting.Tests.OFFER_BehindAgeGate) is { } gate ? gate > 0 : m_behindAgeGate;
        m_delayAfterPurchases = Switch(ABTesting.Tests.OFFER_DelayAfterPurchases) ?? m_delayAfterPurchases;
        m_delayBetweenOffers = Switch(ABTesting.Tests.OFFER_DelayBetweenOffers) ?? m_delayBetweenOffers;
        m_delayBetweenImpressions = Switch(ABTesting.Tests.OFFER_DelayBetweenImpressions) ?? m_delayBetweenImpressions;
    }

    void Event_OnStorePurchaseCompleted(StoreEntry? thisEntry, StorePurchases.Result result)
    {
        if (result != StorePurchases.Result.Success)
        {
            Log.Info("Purchase offer: " + result);
            return;
        }
        foreach (TargettedOffer offer in m_availableOffers.Where(offer => offer.m_storeOfferName == thisEntry?.m_identifier))
            AddTo(PurchasedProperty, offer);
    }
}
