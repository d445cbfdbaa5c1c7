/*
 * Holds one purchase and moves it between three shapes: a bare product id, a store receipt and a
 * JSON text. CreateFromSku starts a record without an order, and FromReceipt builds a full one
 * from nested receipt data. Serialize and Deserialize carry the record through text, which
 * TransactionBackup keeps inside its payment files.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Farlane.Game;

/// <summary>The platform's record of one order. Token, signature and receipt are secrets: never log them.</summary>
public sealed class Purchase
{
    /// <summary>
    /// Writing and reading share these options; a change to the naming here would affect purchases
    /// already lying in backup files.
    /// </summary>
    static JsonSerializerOptions Format => JsonSerializerOptions.Web;

    public string? ItemType { get; set; }
    public string? OrderId { get; set; }
    public string? PackageName { get; set; }
    public string? Sku { get; set; }

    /// <summary>In milliseconds since 1970.</summary>
    public long PurchaseTime { get; set; }
    public int PurchaseState { get; set; }
    public string? DeveloperPayload { get; set; }
    public string? Token { get; set; }

    /// <summary>The purchase data to the letter, since the signature covers it.</summary>
    public string? OriginalJson { get; set; }
    public string? Signature { get; set; }
    public string? AppstoreName { get; set; }
    public string? Receipt { get; set; }
    public string? PurchaseLongDate { get; set; }

    /// <summary>The store has charged for it.</summary>
    [JsonIgnore]
    public bool HasOrder => !string.IsNullOrEmpty(OrderId);

    /// <summary>
    /// OrderId stays null, so HasOrder is false for such a record.
    /// </summary>
    public static Purchase CreateFromSku(string sku, string developerPayload = "") => new() { Sku = sku, DeveloperPayload = developerPayload };

    /// <summary>Throws a <see cref="JsonException"/> for a damaged text.</summary>
    public static Purchase Deserialize(string jsonString) => JsonSerializer.Deserialize<Purchase>(jsonString, Format) ?? new Purchase();

    /// <summary>Null when the receipt cannot be read.</summary>
    public static Purchase? FromReceipt(string receipt)
    {
        try
        {
            // The receipt is JSON within JSON: "Payload" is a text that holds an object, and its
            // "json" is again a text with the order's fields. A missing layer becomes an empty
            // text, which the parser refuses with a JsonException, so the result is null and not a
            // half-filled purchase.
            JsonNode? envelope = JsonNode.Parse(receipt);
            JsonNode? payload = JsonNode.Parse(TextOf(envelope, "Payload"));
            JsonNode? data = JsonNode.Parse(TextOf(payload, "json"));
            return new Purchase
            {
                ItemType = TextOf(data, "itemType"),
                OrderId = TextOf(data, "orderId"),
                PackageName = TextOf(data, "packageName"),
                Sku = TextOf(data, "productId"),
                PurchaseTime = (long?)data?["purchaseTime"] ?? 0,
                PurchaseState = (int?)data?["purchaseState"] ?? 0,
                DeveloperPayload = TextOf(data, "developerPayload"),
                Token = TextOf(data, "purchaseToken"),
                OriginalJson = TextOf(payload, "json"),
                Signature = TextOf(payload, "signature"),
                AppstoreName = TextOf(envelope, "Store"),
                Receipt = receipt,
                PurchaseLongDate = "",
            };
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or FormatException)
        {
            return null;
        }
    }

    public string Serialize() => JsonSerializer.Serialize(this, Format);

    public override string ToString() => $"SKU:{Sku};{OrderId}";

    /// <summary>
    /// A missing node, key or null value gives an empty text, but a value of another kind, such as
    /// a number, throws the InvalidOperationException that FromReceipt catches.
    /// </summary>
    static string TextOf(JsonNode? node, string key) => (string?)node?[key] ?? "";
}
