using System.Text.Json;
using System.Text.Json.Nodes;

namespace Farlane.Game;

/// <summary>
/// "settings.json" in the player's folder: what belongs to this installation and not into the source. People edit it by hand, so
/// the keys of the save lie elsewhere, in <see cref="Secrets"/>. After a slip of the hand the last sound version holds.
/// </summary>
public static class GameSettings
{
    const int SaveSecretBytes = 16;

    static JsonObject? s_values;

    public static byte[] SaveKey => Convert.FromBase64String(Secrets.GetOrMake(Secrets.SaveKey, SaveSecretBytes, IsSaveKey));
    public static string SaveSalt => Secrets.GetOrMake(Secrets.SaveSalt, SaveSecretBytes, isUsable: _ => true);

    internal static MirroredFile Storage { get; } = new("user/settings.json", "user/backup/settings.json");

    static JsonObject Values => s_values ??= Read() ?? [];

    /// <summary>Null when it is missing or no text.</summary>
    public static string? Text(string name) => TextOf(Values[name]);

    /// <summary>A member of an object.</summary>
    public static string? Text(string name, string member) => TextOf((Values[name] as JsonObject)?[member]);

    /// <summary>In Base64. Unless the settings give it, it is made once, of so many random bytes.</summary>
    public static string Secret(string name, int bytes) => Text(name) ?? Secrets.GetOrMake(name, bytes, text => Secrets.IsBase64(text, bytes));

    /// <summary>Written at once. Where that fails, it holds until the game ends.</summary>
    public static void Set(string name, string value)
    {
        Values[name] = value;

        // Read anew, because somebody may have edited the file while the game ran.
        if (Read() is not { } stored)
            return;
        stored[name] = value;
        ProfileWrites.Try(() => Storage.Write(stored.ToJsonString(new JsonSerializerOptions { WriteIndented = true })));
    }

    internal static bool IsSaveKey(string text) => Secrets.IsBase64(text, SaveSecretBytes);

    static string? TextOf(JsonNode? node) => node is JsonValue value && value.TryGetValue(out string? text) ? text : null;

    /// <summary>Null when the file cannot be opened.</summary>
    static JsonObject? Read()
    {
        Secrets.Open();
        try
        {
            return Storage.Read(Parse) ?? [];
        }
        catch (IOException)
        {
            return null;
        }
    }

    static JsonObject Parse(string text)
    {
        try
        {
            var options = new JsonDocumentOptions { AllowTrailingCommas = true, AllowDuplicateProperties = false };
            JsonNode? root = JsonNode.Parse(text.TrimStart('\uFEFF'), documentOptions: options);

            // Texts are decoded only when they are used, and a broken escape would throw then.
            root?.ToJsonString();
            return root as JsonObject ?? throw new FormatException("it is no JSON object");
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new FormatException(fault.Message, fault);
        }
    }
}
