namespace Farlane.Game;

/// <summary>Stands in: the platform's record of a purchase.</summary>
public sealed record Purchase(
    string OrderId, string PackageName, string Sku, long PurchaseTime, int PurchaseState,
    string Token, string Receipt, string Signature, string ItemType, string PurchaseLongDate);
