using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// Bringing back what the player's store account has bought before. The platform reports on the main thread.
public sealed partial class StorePurchases
{
    const string RestorePreference = "RestorePurchase";

    readonly List<StoreEntry> m_restoredPurchases = [];

    /// <summary>Products that the platform has reported as owned and that are not restored yet.</summary>
    readonly HashSet<string> m_checkRestoredPurchases = [];
    bool m_isRestoring;
    bool m_isRestoreSilent;

    // Results wait for the next step.
    string? m_restorePurchaseResult;
    StoreEntry? m_restoreSpecificPurchaseResult;

    enum RestoreCheck
    {
        Unset,
        Pending,
        Finished,
    }

    /// <summary>Belongs to the device, not to the save.</summary>
    static RestoreCheck Check
    {
        get => (RestoreCheck)Preferences.Number(RestorePreference);
        set => Preferences.Set(RestorePreference, (int)value);
    }

    public static bool IsRestoreInProgress() => Instance.Exists && Instance.m_isRestoring;

    public static bool AvailableRestorePurchase() => Check == RestoreCheck.Pending;

    public static void RestorePurchases() => Instance.StartPurchaseRestore(isSilent: false);

    public static void RestorePurchasesWithoutDialog() => Instance.StartPurchaseRestore(isSilent: true);

    /// <summary>Only asks what could be restored.</summary>
    public static void CheckRestorePurchases()
    {
        if (!StoreUtils.IsStoreActive())
            IapManager.Instance.RestorePurchases(onlyCheck: true);
    }

    public static void RejectRestorePurchase()
    {
        if (!StoreUtils.IsStoreActive())
            Instance.OnFinishRestorePurchase();
    }

    /// <summary>A device restores by itself at its first start.</summary>
    public static void DoRestorePurchaseCheck() => Instance.StartRoutine(DoRestorePurchase());

    static IEnumerator DoRestorePurchase()
    {
        // A pack that is on its way, as from a save that was given up, would come a second time.
        while (StoreUtils.IsStoreActive() || IsHandingOver)
            yield return null;
        if (Check != RestoreCheck.Finished)
            RestorePurchasesWithoutDialog();
    }

    bool IsRestorable(StoreEntry entry) => m_checkRestoredPurchases.Contains(entry.GetSkuId()) && AvailableRestorePurchase();

    void StartPurchaseRestore(bool isSilent)
    {
        if (StoreUtils.IsStoreActive())
            return;
        m_restoredPurchases.Clear();
        m_isRestoring = true;
        m_isRestoreSilent = isSilent;
        EventDispatch.GenerateEvent("OnRestorePurchaseStarted");
        IapManager.Instance.RestorePurchases(onlyCheck: false);
    }

    void ProvideRestoredPurchase(string productId, string? transactionID, int quantity, string source)
    {
        if (GetStoreEntry(productId, Identifiers.OsStore) is not { } entry || !StoreUtils.IsStorePurchaseRequired(entry))
            return;
        m_restoredPurchases.Add(entry);
        FinaliseStoreEntryPurchase(entry, quantity, transactionID, applyCost: false, isConsideredRewardIfCurrency: false, source);
        if (m_isRestoring)
            return;
        PurchaseComplete(entry, Result.Success);
        EventDispatch.GenerateEvent("RestoreSpecificPurchaseComplete", entry);
    }

    void UpdateRestorePurchasesComplete()
    {
        if (m_restorePurchaseResult is { } result)
        {
            m_restorePurchaseResult = null;
            EndFullRestore(result.Equals("true", StringComparison.OrdinalIgnoreCase));
        }
        else if (m_restoreSpecificPurchaseResult is { } entry)
        {
            m_restoreSpecificPurchaseResult = null;
            m_restoredPurchases.Remove(entry);
            Dialog_RestorePurchase.Display([entry]);
        }
    }

    /// <summary>The store is free again before anybody is told, so that pages which refresh show it so.</summary>
    void EndFullRestore(bool hasSucceeded)
    {
        List<StoreEntry> restored = [.. m_restoredPurchases];
        m_restoredPurchases.Clear();
        m_isRestoring = false;

        // A first start without a connection must not cost the player what he owns: the next start tries again.
        if (hasSucceeded || !m_isRestoreSilent)
            OnFinishRestorePurchase();
        if (m_isRestoreSilent)
            EventDispatch.GenerateEvent("OnHiddenRestorePurchase", restored);
        else if (hasSucceeded && restored.Count > 0)
            Tell(() => Dialog_RestorePurchase.Display(restored));
        else
        {
            Tell(() => DialogContent_GeneralInfo.Display(
                hasSucceeded ? DialogContent_GeneralInfo.Type.RestorePurchaseNothing : DialogContent_GeneralInfo.Type.RestorePurchaseFailed));
            return;
        }
        FestiveEventManager.RestorePurchases(restored);
    }

    void OnFinishRestorePurchase()
    {
        Check = RestoreCheck.Finished;
        m_checkRestoredPurchases.Clear();
    }

    void Event_RestorePurchasesItem(string productId)
    {
        if (GetStoreEntry(productId, Identifiers.OsStore) is { } entry && !m_restoredPurchases.Contains(entry))
            m_restoredPurchases.Add(entry);
    }

    void Event_RestorePurchasesComplete(string succeeded) => m_restorePurchaseResult = succeeded;

    void Event_RestoreSpecificPurchaseComplete(StoreEntry entry) => m_restoreSpecificPurchaseResult = entry;

    void Event_OnCheckRestorePurchase(bool enable) => Check = enable ? RestoreCheck.Pending : RestoreCheck.Finished;

    void Event_OnCheckRestorePurchaseItem(string productId)
    {
        if (productId != "")
            m_checkRestoredPurchases.Add(productId);
    }
}
