/*
 * Sorts products; IPurchasing.ReadSubscription answers null for all but a running Subscription.
 */
namespace Farlane.Sdks;

public enum ProductKind
{
    Consumable,
    NonConsumable,
    Subscription,
}
