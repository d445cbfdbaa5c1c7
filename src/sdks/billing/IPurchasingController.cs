namespace Farlane.Sdks;

public interface IPurchasingController
{
    /// <summary>In the order of registration.</summary>
    IReadOnlyList<StoreProduct> Products { get; }

    void Buy(StoreProduct product);

    /// <summary>Acknowledges the product's order. An order that is never acknowledged is refunded in the end.</summary>
    void Confirm(StoreProduct product);
}
