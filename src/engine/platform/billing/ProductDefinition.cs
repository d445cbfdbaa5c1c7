/*
 * Ties a product's id to its kind; equality goes by value, and the id's case counts.
 */
namespace Farlane.Engine;

public sealed record ProductDefinition(string Id, ProductKind Kind);
