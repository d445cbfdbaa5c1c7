/*
 * Sorts products by how they are bought; an unset value, being 0, reads as Consumable.
 */
namespace Farlane.Engine;

public enum ProductKind
{
    Consumable,
    NonConsumable,
    Subscription,
}
