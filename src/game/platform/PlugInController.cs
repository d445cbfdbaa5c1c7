namespace Farlane.Game;

/// <summary>Stands in: where the platform's plug-ins meet the bus, as far as the store needs it.</summary>
public sealed class PlugInController : MonoSingleton<PlugInController>
{
    public void RestorePurchasesCompleted(string succeeded) => EventDispatch.GenerateEvent("RestorePurchasesComplete", succeeded);

    public void RestorePurchasesItem(string productId) => EventDispatch.GenerateEvent("RestorePurchasesItem", productId);

    public void CheckRestorePurchase(bool enable) => EventDispatch.GenerateEvent("OnCheckRestorePurchase", enable);

    public void CheckRestorePurchasesItem(string productId) => EventDispatch.GenerateEvent("OnCheckRestorePurchaseItem", productId);

    protected override void Start() => EventDispatch.RegisterInterest("OnAllAssetsLoaded", this);

    void Event_OnAllAssetsLoaded()
    {
        if (!StoreContent.StoreInitialised)
            EventDispatch.GenerateEvent("ZavoliPlugIns_InitialisedOnGame");
    }
}
