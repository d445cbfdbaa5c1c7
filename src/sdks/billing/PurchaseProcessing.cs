namespace Farlane.Sdks;

public enum PurchaseProcessing
{
    /// <summary>The order is acknowledged at once.</summary>
    Complete,

    /// <summary>The product keeps its receipt until it is confirmed.</summary>
    Pending,
}
