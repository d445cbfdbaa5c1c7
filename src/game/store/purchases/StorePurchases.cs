using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>
/// The one way to buy and to be given things. A request is turned down at once, or it ends in exactly one
/// "OnStorePurchaseCompleted".
/// </summary>
public sealed partial class StorePurchases : MonoSingleton<StorePurchases>
{
    [Authored] AudioClip? m_purchaseCompleteAudio;

    /// <summary>What the player asked for.</summary>
    StoreEntry? m_pendingPurchase;

    /// <summary>The currency bundle that is bought on the way, to cover a shortfall.</summary>
    StoreEntry? m_internalPurchase;

    public enum Result
    {
        Fail,
        Success,

        /// <summary>A video or the offer wall will pay; the goods come later, as a reward.</summary>
        Reward,
    }

    public enum LowCurrencyResponse
    {
        Fail,
        PurchaseCurrencyAndItem,
    }

    public enum ShowDialog
    {
        Yes,
        No,
    }

    public static bool IsPurchaseInProgress() => Instance.Exists && Instance.AwaitedPurchase is not null;

    /// <summary>The entry whose payment is waited for.</summary>
    StoreEntry? AwaitedPurchase => m_internalPurchase ?? m_pendingPurchase;

    public static bool IsPurchasable(string entryID) => GetStoreEntry(entryID) is { } entry && CanTakeRequest(entry) && IsStillSold(entry);

    /// <summary>Null when it is turned down. What costs rings, or nothing, has ended by the time this returns.</summary>
    public static StoreEntry? RequestPurchase(
        string entryID, LowCurrencyResponse lowCurrencyResponse, TransactionBackup.StoreType storeType = TransactionBackup.StoreType.Google)
    {
        if (GetStoreEntry(entryID) is not { } entry || !CanTakeRequest(entry))
            return null;
        if (Instance.IsRestorable(entry))
        {
            DialogStack.ShowDialog("Restore Purchase Available");
            return null;
        }
        if (!IsStillSold(entry))
        {
            EventDispatch.GenerateEvent("OnStoreUpdateFinished");
            return null;
        }
        entry.CurrentStoreType = storeType;
        Instance.StartPurchase(entry, lowCurrencyResponse);
        return entry;
    }

    /// <summary>Goes through a purchase without charging, also while the store is busy; a purchase in progress stays as it is.</summary>
    public static StoreEntry? RequestPurchaseFree(string entryID, LowCurrencyResponse lowCurrencyResponse, Action<StoreEntry>? onPurchaseDuplicated)
    {
        if (GetStoreEntry(entryID) is not { } entry)
        {
            Log.Warning($"EXEXEX: the store has no \"{entryID}\"");
            return null;
        }
        if (OneShot_IsPurchased(entry))
            onPurchaseDuplicated?.Invoke(entry);
        if (IsStillSold(entry))
        {
            Instance.Announce(entry);
            Instance.StartFreePurchase(entry);
        }
        else
            EventDispatch.GenerateEvent("OnStoreUpdateFinished");
        return entry;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this,
            "OnStoreInitialised", "PurchaseStarted", "ProvideContent", "PaymentFailed", "CompletePendingIAP", "CancelPendingIAP",
            "OnCheckRestorePurchase", "OnCheckRestorePurchaseItem", "RewardedVideoNotShown");
        foreach (string name in (string[])["RestorePurchasesComplete", "RestorePurchasesItem", "RestoreSpecificPurchaseComplete"])
            EventDispatch.RegisterInterest(name, this, EventDispatch.Priority.Highest);
        DialogStack.OnDialogClosed += OnDialogClosed;
    }

    protected override void Step()
    {
        UpdatePurchaseBlock();
        UpdateRestorePurchasesComplete();
    }

    static bool CanTakeRequest(StoreEntry entry)
        => !StoreUtils.IsStoreActive() && !Instance.IsBlocked && !entry.Has(StoreEntry.State.Downloading);

    /// <summary>A wallpaper that was bought can be fetched again.</summary>
    static bool IsStillSold(StoreEntry entry)
        => !IsOffTheShelf(entry) && (!OneShot_IsPurchased(entry) || entry.m_type == EntryType.Wallpaper);

    /// <summary>A slow server can answer after the player has started a run; the dialog then waits for the run's end.</summary>
    static void Tell(Action openDialog)
    {
        if (GameState.GetMode() == GameState.Mode.Game || !GameState.IsSettled || MenuTriggers.Instance.IsPreparing)
            DialogQueue.Add(openDialog);
        else
            openDialog();
    }

    void StartPurchase(StoreEntry entry, LowCurrencyResponse lowCurrencyResponse)
    {
        m_pendingPurchase = entry;
        Announce(entry);
        switch (StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: true))
        {
            case PaymentMethod.Rings or PaymentMethod.StarRings:
                StartRingBasedPurchase(entry, lowCurrencyResponse);
                break;
            case PaymentMethod.Money:
                StartMoneyPurchase(entry);
                break;
            case PaymentMethod.Web:
                StartWebPurchase(entry);
                break;
            case PaymentMethod.Free:
                StartFreePurchase(entry);
                break;
            case PaymentMethod.External:
                StartExternalPurchase(entry);
                break;
            default:
                PurchaseComplete(entry, Result.Fail);
                break;
        }
    }

    /// <summary>The entry becomes the pending purchase unless another is under way.</summary>
    void Announce(StoreEntry entry)
    {
        if (AwaitedPurchase is null)
            m_pendingPurchase = entry;
        EventDispatch.GenerateEvent("OnStorePurchaseStarted", entry);
    }

    void StartFreePurchase(StoreEntry entry)
    {
        FinaliseStoreEntryPurchase(entry, 1, NoTransaction, applyCost: false, isConsideredRewardIfCurrency: false, "Free Purchase");
        PurchaseComplete(entry, Result.Success);
    }

    void FailWith(StoreEntry entry, DialogContent_GeneralInfo.Type message)
    {
        PurchaseComplete(entry, Result.Fail);
        Tell(() => DialogContent_GeneralInfo.Display(message));
    }

    /// <summary>A bundle that covers a shortfall has no end of its own: the purchase it was bought for goes on, or fails with it.</summary>
    void PurchaseComplete(StoreEntry thisEntry, Result purchaseResult)
    {
        bool isInternal = thisEntry == m_internalPurchase;
        StoreEntry? asked = isInternal ? m_pendingPurchase : thisEntry;
        if (isInternal || thisEntry == m_pendingPurchase)
            m_pendingPurchase = m_internalPurchase = null;
        if (purchaseResult == Result.Success && isInternal && asked is not null)
        {
            ContinuePurchase(asked);
            return;
        }
        if (purchaseResult == Result.Success && !isInternal)
            Audio.PlayClip(m_purchaseCompleteAudio, loop: false);
        EventDispatch.GenerateEvent("OnStorePurchaseCompleted", asked, purchaseResult);
    }

    /// <summary>While the player was paying, the entry may have come as a gift, or another courier may have been chosen.</summary>
    void ContinuePurchase(StoreEntry entry)
    {
        bool isForAnotherCourier = entry.m_type == EntryType.Upgrade && entry.m_character != Carousel.FrontCharacter;
        if (IsStillSold(entry) && !isForAnotherCourier)
            StartPurchase(entry, LowCurrencyResponse.Fail);
        else
            PurchaseComplete(entry, Result.Fail);
    }
}
