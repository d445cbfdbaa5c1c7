namespace Farlane.Game;

/// <summary>Tells whatever shows a price that the store or the purse has changed: once in a frame, however many events said so.</summary>
public sealed class StoreChanges : Component
{
    static readonly List<Action> s_listeners = [];

    static bool s_hasChanged;

    bool m_wasBusy;

    /// <summary>For changes that no event tells of.</summary>
    public static void Announce() => s_hasChanged = true;

    public static void Add(Action listener) => s_listeners.Add(listener);

    public static void Remove(Action listener) => s_listeners.Remove(listener);

    protected override void Start()
        => EventDispatch.RegisterInterests(this, "OnStorePurchaseCompleted", "OnFinaliseStoreEntryPurchaseFinished", "OnStoreUpdateStarted",
            "OnStoreUpdateFinished", "ProductStateChangedRefresh", "OnOfferwallReady", "OnRingsAwarded", "OnStarRingsAwarded");

    /// <summary>
    /// Late, so that no picture shows a price that has changed in its frame. The beginning and the end of a payment or a restore show
    /// as a change of being busy.
    /// </summary>
    protected override void LateStep()
    {
        bool isBusy = StoreUtils.IsStoreActive();
        if (!s_hasChanged && isBusy == m_wasBusy)
            return;
        s_hasChanged = false;
        m_wasBusy = isBusy;
        foreach (Action listener in s_listeners.ToArray())
            listener();
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result) => s_hasChanged = true;

    void Event_OnFinaliseStoreEntryPurchaseFinished() => s_hasChanged = true;

    void Event_OnStoreUpdateStarted() => s_hasChanged = true;

    void Event_OnStoreUpdateFinished() => s_hasChanged = true;

    void Event_ProductStateChangedRefresh(string productId) => s_hasChanged = true;

    void Event_OnOfferwallReady() => s_hasChanged = true;

    void Event_OnRingsAwarded(GameAnalytics.VKRAnalyticsParam award) => s_hasChanged = true;

    void Event_OnStarRingsAwarded(GameAnalytics.VKRAnalyticsParam award)
        => s_hasChanged |= award.Reason != GameAnalytics.RingsRecievedReason.CollectedInRun;
}
