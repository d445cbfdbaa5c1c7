/*
 * Describes a running subscription; IPurchasing.ReadSubscription gives null for any other product.
 */
namespace Farlane.Sdks;

public sealed record SubscriptionInfo(DateTime PurchaseDate, DateTime ExpireDate, string IntroductoryPrice);
