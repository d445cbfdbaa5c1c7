/*
 * Fixes a product's id and kind; StoreProduct reads both from here.
 */
namespace Farlane.Sdks;

public sealed record ProductDefinition(string Id, ProductKind Kind);
