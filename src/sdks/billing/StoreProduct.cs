namespace Farlane.Sdks;

/// <summary>A product as the platform's store knows it. The store keeps it up to date.</summary>
public sealed class StoreProduct(ProductDefinition definition)
{
    public string Id => definition.Id;
    public string StoreSpecificId => definition.Id;
    public ProductKind Kind => definition.Kind;
    public bool IsAvailable { get; set; }
    public string Title { get; set; } = "";
    public decimal Price { get; set; }
    public string PriceText { get; set; } = "";
    public string CurrencyCode { get; set; } = "";

    /// <summary>The order id of the account's last purchase of it.</summary>
    public string TransactionId { get; set; } = "";

    /// <summary>Empty unless that order is unacknowledged, or the product is owned. A secret: never log it.</summary>
    public string Receipt { get; set; } = "";
}
