namespace Farlane.Sdks;

/// <summary>The platform's store. Every request is answered once, on the main thread, in a later frame.</summary>
public interface IPurchasing
{
    /// <summary>Nobody is charged.</summary>
    bool IsTestStore { get; }

    void Initialise(IReadOnlyList<ProductDefinition> products, IPurchasingListener listener);

    /// <summary>Null unless the product is a subscription that is running.</summary>
    SubscriptionInfo? ReadSubscription(StoreProduct product, string? introductoryText);
}
