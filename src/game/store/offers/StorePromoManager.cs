using static Farlane.Game.PlayerStats;

namespace Farlane.Game;

/// <summary>Runs the store's promotions, one at a time: the starter pack for new players, and days on which ring bundles hold twice as much.</summary>
public sealed class StorePromoManager : MonoSingleton<StorePromoManager>
{
    public const string StarterBundleId = "start_bundle_superkestro";

    const string STARTER_PACK_DIALOG_ID = "s_dialog_starter_pack";
    const string GENERIC_PROMO_DIALOG_ID = "s_dialog_generic_store_promo";
    const int HOURS_PER_DAY_REFRESH = 16;

    [Authored] Sprite? m_starterPackIconSprite;
    [Authored] List<Look> m_storePromoRoots = [];
    [Authored] int m_daysToRunStarter = 3;
    [Authored] int m_starterInitalRunsConstraint = 5;

    /// <summary>The starter pack comes first.</summary>
    List<StorePromo> m_retrievedStorePromos = [];
    StorePromo? m_activeStorePromo;

    /// <summary>Since the main menu came up. The player may have stepped to it from another offer.</summary>
    bool m_wasDialogShown;

    /// <summary>The names are roots of the server's flags.</summary>
    public enum StorePromotionRoots
    {
        Starter_pack,
        X2_rings,
    }

    static int Runs => GetStat(StatNames.NumberOfRuns_Total);

    Look? ActiveLook => m_storePromoRoots.Find(look => IsActive(look.root));

    /// <summary>The server writes "12/31/2099_23.59.59". What is no date is long past.</summary>
    public static DateTime GetDateTimeForLSONProperty(string? propertyValue)
        => StoreDates.Parse(propertyValue?.Replace('_', ' ').Replace('.', ':')) ?? DateTime.MinValue;

    public static StorePromo GetStorePromoItem(StorePromotionRoots root) => new(
        root,
        FeatureState.GetBoolWithDefault(false, $"{root}", "enabled"),
        GetDateTimeForLSONProperty(FeatureState.GetStringWithDefault("", $"{root}", "end_date")),
        FeatureState.GetIntWithDefault(0, $"{root}", "run_constraints"));

    public StorePromo? GetActivePromotion() => m_activeStorePromo;

    public bool IsActive(StorePromotionRoots root) => m_activeStorePromo?.m_promoID == root;

    /// <summary>The starter pack is on sale during its promotion only.</summary>
    public bool Sells(StoreContent.StoreEntry entry) => entry.m_identifier != StarterBundleId || IsActive(StorePromotionRoots.Starter_pack);

    public TimeSpan GetActiveTimeLeft() => GetTimeRemaining(m_activeStorePromo);

    public TimeSpan GetTimeRemaining(StorePromo? promo)
    {
        if (promo is null)
            return TimeSpan.Zero;
        DateTime now = DCTime.GetCurrentTime();
        double days = (promo.m_endDate - now).TotalDays;
        if (promo.m_promoID == StorePromotionRoots.Starter_pack)
            days = Math.Min(days, m_daysToRunStarter - Math.Max(0, (now - GetCurrentStats()[DateNames.StarterPackDate]).TotalDays));
        return TimeSpan.FromSeconds(Math.Round(Math.Max(days, 0) * TimeSpan.SecondsPerDay));
    }

    public Sprite? GetActiveIconSprite() => IsActive(StorePromotionRoots.Starter_pack) ? m_starterPackIconSprite : ActiveLook?.iconSprite;

    public string? GetActiveTitle() => ActiveLook is { } look ? QVLanguage.Strings.GetString(look.titleID) : null;

    public string? GetActiveDesc() => ActiveLook is { } look ? QVLanguage.Strings.GetString(look.descID) : null;

    public void ShowActiveDialog()
    {
        if (m_activeStorePromo is null)
            return;
        m_wasDialogShown = true;
        DialogStack.ShowDialog(IsActive(StorePromotionRoots.Starter_pack) ? STARTER_PACK_DIALOG_ID : GENERIC_PROMO_DIALOG_ID);
    }

    /// <summary>Under a payment no promotion ends or begins: the player gets what the card said.</summary>
    public void SetActivePromotion()
    {
        if (StorePurchases.IsPurchaseInProgress())
            return;
        StorePromo? before = m_activeStorePromo;
        m_activeStorePromo = m_retrievedStorePromos.Find(IsOn);
        DoubleStoreRings.DoubleRingsActive = IsActive(StorePromotionRoots.X2_rings);
        if (m_activeStorePromo != before)
            StoreChanges.Announce();
    }

    public void GetPromotionsFromLSON()
    {
        const string Starter = nameof(StorePromotionRoots.Starter_pack);
        m_daysToRunStarter = FeatureState.GetIntWithDefault(m_daysToRunStarter, Starter, "starter_offer_days");
        m_starterInitalRunsConstraint = FeatureState.GetIntWithDefault(m_starterInitalRunsConstraint, Starter, "starter_offer_inital_runs");
        MendStarterDate();
        m_retrievedStorePromos = [.. m_storePromoRoots.Select(look => look.root).Prepend(StorePromotionRoots.Starter_pack).Select(GetStorePromoItem)];
        SetActivePromotion();
    }

    protected override void Start()
        => EventDispatch.RegisterInterests(this,
            "FeatureStateReady", "MainMenuActive", "OnFinaliseStoreEntryPurchaseFinished", "OnStorePurchaseCompleted", "OnStoreUpdateFinished");

    protected override void Step()
    {
        if (m_activeStorePromo is not null && GetActiveTimeLeft() == TimeSpan.Zero)
            SetActivePromotion();
    }

    /// <summary>A clock that ran ahead at the very first start would put the starter pack on sale for years.</summary>
    static void MendStarterDate()
    {
        if (DCTimeValidation.TrustedTime && GetCurrentStats()[DateNames.StarterPackDate] > DCTime.GetCurrentTime())
            SetDate(DateNames.StarterPackDate, DCTime.GetCurrentTime());
    }

    bool IsOn(StorePromo promo)
    {
        bool isSoldOut = promo.m_promoID == StorePromotionRoots.Starter_pack
            && (StoreContent.OneShot_IsPurchased(StarterBundleId)
                || StoreContent.GetStoreEntry(StarterBundleId) is { } pack && StoreContent.IsOffTheShelf(pack));
        return promo.m_promoEnabled && !isSoldOut && GetTimeRemaining(promo) > TimeSpan.Zero;
    }

    /// <summary>Nothing pops up that could not be paid for, and nothing for a child.</summary>
    void ShowPromo()
    {
        bool canSell = StorePurchases.CanCoverShortfall(StoreContent.PaymentMethod.Rings, 1) && !AgeRestriction.RestrictionsActive;
        if (m_activeStorePromo is null || !canSell || TutorialSystem.IsTeaching || MenuStack.GetCurrentPageEnum() != MenuEnums.menu_main
            || !DialogQueue.IsTimeToAsk)
            return;
        bool isStarter = IsActive(StorePromotionRoots.Starter_pack);
        bool isFirstOffer = isStarter && GetStat(StatNames.StarterPackSeen) == 0;
        bool isNewDay = (DCTime.GetCurrentTime() - GetCurrentStats()[DateNames.StorePromoDay]).TotalHours > HOURS_PER_DAY_REFRESH;
        bool isDue = isFirstOffer
            ? Runs >= m_starterInitalRunsConstraint
            : isNewDay || Runs - GetStat(StatNames.StorePromoRun) >= m_activeStorePromo.m_runsConstraint;
        if (!isDue)
            return;
        SetStat(StatNames.StorePromoRun, Runs);
        if (isFirstOffer || isNewDay)
            SetDate(DateNames.StorePromoDay, DCTime.GetCurrentTime());
        if (isStarter)
            Count(StatNames.StarterPackSeen);
        if (!m_wasDialogShown)
            ShowActiveDialog();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    IEnumerator QueuePopUp()
    {
        // What the menu itself has to tell, such as a best score, comes first.
        do
            yield return null;
        while (StoreUtils.IsStoreActive());
        if (m_activeStorePromo is not null)
            DialogQueue.Add(ShowPromo);
    }

    void Event_FeatureStateReady() => GetPromotionsFromLSON();

    void Event_OnFinaliseStoreEntryPurchaseFinished() => SetActivePromotion();

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result) => SetActivePromotion();

    /// <summary>Another save may have taken the place of this one, and own the pack.</summary>
    void Event_OnStoreUpdateFinished() => SetActivePromotion();

    void Event_MainMenuActive()
    {
        m_wasDialogShown = false;
        SetActivePromotion();
        StopRoutines();
        StartRoutine(QueuePopUp());
    }

    /// <summary>How a promotion other than the starter pack presents itself.</summary>
    public sealed class Look
    {
        [Authored] public StorePromotionRoots root;
        [Authored] public Sprite? iconSprite;
        [Authored] public string titleID = "";
        [Authored] public string descID = "";
    }
}
