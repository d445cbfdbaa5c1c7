namespace Farlane.Game;

/// <summary>Lets a button buy the entry that its <see cref="MakePurchaseProperties"/> name.</summary>
public sealed class StoreTriggers : Component
{
    /// <summary>Without a caller, its own object is meant.</summary>
    public void Trigger_MakePurchase(SceneObject? callerObject = null)
    {
        if (StoreContent.GetStoreEntry((callerObject ?? Object).Get<MakePurchaseProperties>()?.OfferID) is { } entry)
            StoreEvents.Buy(entry);
    }
}
