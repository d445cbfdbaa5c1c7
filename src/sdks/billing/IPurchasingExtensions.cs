namespace Farlane.Sdks;

public interface IPurchasingExtensions
{
    /// <summary>The store's details of each product, by its store-specific id.</summary>
    IReadOnlyDictionary<string, string> ProductTexts { get; }

    /// <summary>Every one-shot and running subscription of the account comes through the listener's ProcessPurchase first.</summary>
    void Restore(Action<bool> finished);
}
