namespace Farlane.Sdks;

public enum PurchaseFailure
{
    Cancelled,
    Declined,
    Unavailable,

    /// <summary>The account has paid for it before; the product carries that receipt.</summary>
    DuplicateTransaction,
    Unknown,
}
