/*
 * Holds a subscription's dates and introductory price as text; equality compares the dates' ticks
 * and ignores their DateTimeKind.
 */
namespace Farlane.Engine;

public sealed record SubscriptionInfo(DateTime PurchaseDate, DateTime ExpireDate, string IntroductoryPrice);
