namespace Farlane.Game;

/// <summary>Tells whatever shows a price that the store has changed: once in a frame, however many events said so.</summary>
public sealed class StoreChanges : Component
{
    static readonly List<Action> s_listeners = [];

    bool m_hasChanged;
    bool m_wasBusy;

    public static void Add(Action listener) => s_listeners.Add(listener);

    public static void Remove(Action listener) => s_listeners.Remove(listener);

    protected override void Start()
        => EventDispatch.RegisterInterests(this, "OnStorePurchaseCompleted", "OnFinaliseStoreEntryPurchaseFinished", "OnStoreUpdateStarted",
            "OnStoreUpdateFinished", "ProductStateChangedRefresh", "OnOfferwallReady");

    /// <summary>The beginning and the end of a payment or a restore show as a change of being busy.</summary>
    protected override void Step()
    {
        bool isBusy = StoreUtils.IsStoreActive();
        if (!m_hasChanged && isBusy == m_wasBusy)
            return;
        m_hasChanged = false;
        m_wasBusy = isBusy;
        foreach (Action listener in s_listeners.ToArray())
            listener();
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result) => m_hasChanged = true;

    void Event_OnFinaliseStoreEntryPurchaseFinished() => m_hasChanged = true;

    void Event_OnStoreUpdateStarted() => m_hasChanged = true;

    void Event_OnStoreUpdateFinished() => m_hasChanged = true;

    void Event_ProductStateChangedRefresh(string productId) => m_hasChanged = true;

    void Event_OnOfferwallReady() => m_hasChanged = true;
}
